import { plenty } from './plenty'
import type { State } from '../orders/work-order-flow'

/** Site inspections, of which the host tells staff; the workbench doesn't list them. */
export const inspectionRows: { no: string; task: string; state: State; hours: number; isLong?: boolean }[] = [
  { no: 'X20260506000001', task: '设备房周巡检', state: 'processing', hours: 3 },
  { no: 'X20260506000002', task: '公共区域日巡检', state: 'toGrab', hours: 1 },
  { no: 'X20260506000003', task: '消防设施月巡检', state: 'toAssign', hours: 2 },
  { no: 'X20260506000004', task: '配电设施月巡检', state: 'toAssign', hours: 4 },
  { no: 'X20260506000005', task: '全区设施季度巡检', state: 'processing', hours: 5, isLong: true },
  { no: 'X20260506000006', task: '设备房日巡检', state: 'done', hours: 30 },
  ...plenty(index => ({
    no: `X20260401${String(index + 1).padStart(6, '0')}`,
    task: '设备房日巡检',
    state: 'done' as const,
    hours: 50 + index * 24,
  })),
]

/** What the project asks for at a point: 1 = required, 2 = not. */
export const inspectionDemands = {
  scanQrCode: 1,
  normalTakeDesc: 2,
  normalTakePhoto: 2,
  normalTakeVideo: 2,
  expTakeDesc: 1,
  expTakePhoto: 2,
  expTakeVideo: 2,
}
