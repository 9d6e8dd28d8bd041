import { isHost } from './matters/visits'
import { isAtHome, ownsHouse } from './people/relations'
import { Refusal, type Call } from './services'

/** Paths of the services for staff alone. */
const forStaff = new RegExp(
  [
    '/(app|workflow|admin/dept)/',
    '/pmd/(app/patrol|app/inspectTask|inspect|patrol|urgedPayment|projectDeviceInfo|car-billing)/',
    '/pmd/app/work/(\\w+(New|Pro)|\\w*Staff\\w*|wyPay|history|feeList|deptList|postTypeList)$',
    '/pmd/billingInfo/(urged|list-on-promotion)',
    // Residents ask whether somebody has the plate of the car that they register.
    '/pmd/(?!car/staff/:plateNumber)([\\w-]+/)?staff(/|$)',
    '/pmd/car/(fetchList|passAudit|rejectAudit|getCarVo|entryExit)',
    '/pmd/projectParCarRegister/delay$',
    '/pmd/house/(person/page|onePerson|saveApp|serviceProprietor|couldCopy|listByType|isToReview)',
    '/pmd/person/(car|telephone|isHousehold|updateIsHousehold)',
    '/pmd/device/get(DeviceStand|FacilitySpace)',
    '/pmd/projectHouse\\w+/(page|approve|pay|refund|reject)$',
    '/pmd/projectItemAudit/(pass|reject)Audit',
  ]
    .map(path => `^${path}`)
    .join('|'),
)

type Rule = (call: Call, id: string) => boolean

const isOfHousehold: Rule = (call, id) =>
  id === call.user.id ||
  call.estate.relations.some(({ personId, houseId }) => personId === id && ownsHouse(call, houseId))

/** Paths, a field of their requests, and whether what it names concerns a resident; what nobody has is no secret. */
const own: [paths: RegExp, field: string, rule: Rule][] = [
  [
    /person\/list|getFamilyCount|isExistCredential|getBillBy|houseTrtc|complain\/request/,
    'houseId',
    isAtHome,
  ],
  [/visitor\/register/, 'visitHouseId', isAtHome],
  [
    /visitor/,
    'visitId',
    (call, id) => call.estate.visits.every(row => row.visitId !== id || isHost(call, row)),
  ],
  [/face|Park-region|getPersonBilling/, 'personId', isOfHousehold],
  [/pmd\/user\/:/, 'userId', ({ user }, id) => id === user.userId],
  [
    /complain/,
    'complaintId',
    ({ estate, user }, id) =>
      estate.complaints.every(row => row.complaintId !== id || row.personId === user.id),
  ],
  [
    /getCarBilling|delayCheck/,
    'plateNumber',
    ({ estate, user }, id) => estate.cars.every(row => row.plateNumber !== id || row.personId === user.id),
  ],
]

/** Staff may do what their orders offer, residents what concerns their homes. */
export function checkRights(path: string, call: Call) {
  if (call.user.post) return
  const values: Record<string, unknown> = { ...call.query, ...call.body, ...call.params }
  const isForeign = own.some(
    ([paths, field, rule]) => paths.test(path) && values[field] && !rule(call, String(values[field])),
  )
  if (isForeign || forStaff.test(path)) throw new Refusal('您没有操作权限')
}
