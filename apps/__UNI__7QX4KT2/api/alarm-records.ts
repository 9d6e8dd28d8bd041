import type { PageQuery } from '@platform/pager'
import { call } from './call'

/** What a device has sensed or warned of, by day; equal days have equal time stamps. */
export interface AlarmDay {
  date: string
  timestamp: string | number
  dataList: { alarmInfo: string; time: string }[]
}

export const getAlarmRecords = call<{ total: number; subdata: AlarmDay[] }, PageQuery & { deviceId: string }>(
  'GET /device/v1/device/alarm/record/page',
  { empty: { total: 0, subdata: [{ dataList: [] }] } },
)
