import type { ControlAssociationRecord } from '../store/types'
import { call, callList } from './call'

/** A switching property of a device. */
export interface ControlProperty {
  propertyDpid: number
  property: string
  type?: string
  /** The user's own label. */
  propertyAnotherName?: string
}

/** The same on a device that could be coupled. */
export interface CandidateProperty extends Omit<ControlProperty, 'type'> {
  propertyName?: string
  propertyType?: string
}

export interface MultiControlMember {
  deviceId: string
  deviceName: string
  pictureUrl?: string
  propertyDpid: number
  property: string
  propertyName?: string
}

/** Properties that follow each other. A property without a group has an empty record. */
export interface MultiControlGroupRecord {
  multiControlGroupInfoId?: string
  name?: string
  /** The coupling is in force. */
  switchFlag?: boolean
  pictureUrl?: string
  multiControlGroupRelationVOList: MultiControlMember[]
}

export interface CandidateDevice {
  deviceId: string
  deviceName: string
  /** 1 in a group already, 2 not to be offered. */
  state: number
}

type PropertyOfDevice = Pick<
  ControlAssociationRecord,
  'deviceId' | 'propertyDpid' | 'property' | 'propertyType' | 'propertyName'
>

const root = '/device/v1/multi/control/group'

export const getControlProperties = callList<ControlProperty, { deviceId: string }>(
  `POST ${root}/get/all/properties/by/device-id`,
)

export const getControlGroup = call<MultiControlGroupRecord, PropertyOfDevice>(
  `POST ${root}/get/by/property`,
  { empty: { multiControlGroupRelationVOList: [] } },
)

export const updateControlGroup = call<
  unknown,
  { multiControlGroupInfoId: string; name?: string; switchFlag?: boolean; deviceId: string }
>(`POST ${root}/update`)

export const removeControlMember = call<
  unknown,
  { multiControlGroupInfoId: string; deviceId: string; propertyDpid: number; property: string }
>(`POST ${root}/delete/property`)

export const getMultiControlGroupDevices = callList<
  CandidateDevice,
  { spaceId?: string; roomId: string | null; deviceId: string; propertyDpid?: number; property?: string }
>(`POST ${root}/get/device`)

export const getCandidateProperties = callList<
  CandidateProperty,
  { deviceId: string; currentDeviceId?: string; currentPropertyDpid?: number; currentProperty?: string }
>(`POST ${root}/get/property/by/device-id`)

/** Makes the group if the current property has none yet. */
export const addControlMembers = call<
  unknown,
  {
    multiControlGroupInfoId?: string
    name?: string
    currentProperty: Partial<PropertyOfDevice>
    addPropertyList: PropertyOfDevice[]
  }
>(`POST ${root}/add/property`)
