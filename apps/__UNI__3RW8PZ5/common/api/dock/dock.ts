import { call, callList } from '../call'

/** The signed-in user in the present project. */
export const getOwnPerson = call<{ personId: string }>('GET /pmd/person')

/** Nothing where the project has no owner service. */
export const getOwnerService = call<{ isExpire?: boolean } | undefined>(
  'GET /pmd/menu/getProjectServiceAuthority/YZ',
)

/** True = somebody of the family has opened the video intercom for the user. */
export const getIntercomPrompt = call<boolean>('GET /pmd/projectHouseTrtcAudit/openPrompt')

/** Whether the project has an intercom service. */
export const getIntercomStatus = call<boolean>('GET /pmd/project/intercom/status')

export const getPersonPermissions = call<unknown, { personId: string; houseId: string }>(
  'GET /pmd/person/getPersonPermissions/:personId',
)

export interface Menu {
  menuId: number
  name: string
  children?: Menu[]
}

export const getMenuTree = callList<Menu>('GET /pmd/menu/newTreeAllMenuByTypeAndRoleId')

export interface EstateClimate {
  haveEnvironmentalMonitor?: boolean
  /** How healthy the air is, in words. */
  value?: string
}

export const getEstateClimate = call<EstateClimate>('GET /pmd/device/environmental', { empty: {} })

export interface Weather {
  weather?: string
  detail?: string
  temperature?: string
  windDirect?: string
  humidity?: string
}

export const getWeather = call<Weather, { cityCode: string }>('GET /weather/query')
