import { changeJson } from '@platform/change-json'
import { tryParseJson } from '@platform/json'

/** Where a family lives, as it is stored. Only the line is shown; the rest goes along as it came. */
export interface AddressRecord {
  latitude?: number
  longitude?: number
  /** The address in one line. */
  adds?: string
  [field: string]: unknown
}

/** The address of a new family until the user types another. */
export const firstAddress: AddressRecord = {
  type: 'gcj02',
  altitude: 0,
  latitude: 39.909187,
  longitude: 116.397455,
  speed: 0,
  accuracy: 51,
  address: {
    country: '中国',
    province: '省',
    city: '北京市',
    district: '东城区',
    street: '长安街',
    streetNum: '北侧',
    poiName: '天安门',
    cityCode: '110000',
  },
  errMsg: 'getLocation:ok',
  adds: '北京市东城区长安街北侧天安门',
}

function recordOf(text?: string) {
  const record = tryParseJson<AddressRecord>(text)
  return typeof record === 'object' && !Array.isArray(record) ? record : undefined
}

/** The record in a stored text; one that is none has no fields. */
export const readAddress = (text?: string) => recordOf(text) ?? {}

/** The stored text with other values in some fields. */
export const changeAddress = (text: string | undefined, changes: AddressRecord) =>
  changeJson(recordOf(text) ? text! : '{}', changes)
