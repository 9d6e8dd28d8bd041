/*
 * Holds the rules by which staff audit car applications: which kind an application is, what it
 * costs and what is sent when it passes or is refused. The kind comes first, as an extension, a
 * shared place and an ordinary first registration get their amounts in different ways. billOf
 * proposes the amounts, and passed combines that bill with the staff's decision. The rest
 * describes the same applications as rows, a list and a refusal for the shared record pages.
 */
import { dayOf } from '@platform/dates'
import { getCarApplications, refuseCarApplication, type CarApplication } from '@estate/common/api/car/car'
import type { BillingRule } from '@estate/common/api/car/parking'
import { isFilled } from '@estate/components/form/checks'
import { parkRows } from '@estate/components/parking/park-rows'
import type { Refusal, RecordList } from '@estate/components/record/record-pages'
import type { Row } from '@estate/components/record/rows'
import { navigateToPage } from '@estate/router/router'
import { calculateParkingFee, countExtensionMonths, isFree, rentOf } from '@estate/components/parking/fee'

/**
 * The conversion lets a status of 1 and one of '1' both count as pending.
 */
export const isPending = ({ auditStatus }: CarApplication) => String(auditStatus) === '1'
/**
 * Whatever isn't 1 is an extension, and so is an application without a registerType.
 */
export const isExtension = ({ registerType }: CarApplication) => String(registerType) !== '1'

/** Another car stands on the place already, and its rule holds for both. */
const isShared = (car: CarApplication) => !isExtension(car) && !!car.ruleId && car.relType !== '0'

/** The staff chooses the rule of a first registration. */
export const choosesRule = (car: CarApplication) => isPending(car) && !isExtension(car) && !isShared(car)

/**
 * A status other than these three has no stamp and gives undefined.
 */
export const auditStamp = ({ auditStatus }: CarApplication) =>
  ({
    1: 'common/icon_wait_check.png',
    2: 'common/icon_label_pass_green.png',
    9: 'common/icon_label_un_pass_red.png',
  })[auditStatus]

/**
 * The amounts proposed for an application, before the staff has its say.
 */
interface Bill {
  /**
   * A number where it comes from a rent, text where a fee was calculated or the default 0.00
   * stands in.
   */
  receivable: string | number
  /** Empty = the staff has to say. */
  payment: string
  /** The place's first car has set the amounts. */
  isFixed: boolean
}

/**
 * A duration that was asked for goes first. If it is missing, empty or 0, the months are counted
 * from the two dates. billOf and passed both use this, so the rent and extendMonth agree.
 */
const months = ({ duration, effTime, expTime }: CarApplication) =>
  Number(duration || countExtensionMonths(effTime, expTime))

/** What an application costs, with the rule that was chosen for it. */
export function billOf(car: CarApplication, rule?: BillingRule): Bill {
  if (isExtension(car)) {
    // An extension keeps its own monthly rent, and a rule passed in is ignored. One month at 150.1
    // gives a receivable of 150.1 and a payment of "150.1"; a rent of 0 leaves the payment empty.
    const rent = rentOf(months(car), car.monthlyRent)
    return { receivable: rent, payment: rent ? String(rent) : '', isFixed: false }
  }
  const { firstPayableAmount, firstActAmount } = car
  // The amounts are those of the place's first car, not calculated anew. With 80 and 60 the bill
  // is fixed; if either is missing, 0.00 fills the gap and the bill stays open. A free car is
  // never fixed.
  if (isShared(car))
    return {
      receivable: firstPayableAmount || '0.00',
      payment: String(firstActAmount || '0.00'),
      isFixed: !isFree(car) && isFilled(firstPayableAmount) && isFilled(firstActAmount),
    }
  // Until a rule is chosen both amounts are empty. Afterwards the payment starts out equal to the
  // fee: 310.00 for 15 January to 15 February at 300 a month.
  const fee = rule ? calculateParkingFee(car.effTime, car.expTime, rule.monthlyRent) : ''
  return { receivable: fee, payment: fee, isFixed: false }
}

/**
 * What the staff decided. The payment stands beside the bill because it may differ from the one
 * proposed there.
 */
interface Decision {
  rule: Pick<CarApplication, 'ruleId' | 'ruleName' | 'ruleType'>
  laneIds: string[]
  bill: Bill
  payment: string
  byBill: boolean
}

/** The lanes that are open to the car already. */
export const laneNames = ({ entryExitLanes = [] }: Pick<CarApplication, 'entryExitLanes'>) =>
  entryExitLanes.map(({ laneName }) => laneName).join(';')

/** An application as it is passed. A free car has no amounts. */
export function passed(car: CarApplication, { rule, laneIds, bill, payment, byBill }: Decision) {
  // The application's own amounts are taken out first. Otherwise the old ones would go along with
  // a free car, for which no new ones are written over them.
  const { receivable: _receivable, payment: _payment, paymentMode: _mode, ...rest } = car
  // Only these three fields are picked, so that a whole billing rule can be handed over without
  // its other fields, such as monthlyRent, ending up in the request.
  const { ruleId, ruleName, ruleType } = rule
  // Later entries win, so the chosen rule replaces the one that the application came with. A
  // condition that doesn't hold spreads nothing, which leaves its fields out altogether instead of
  // sending them empty.
  return {
    ...rest,
    ...{ ruleId, ruleName, ruleType },
    laneList: laneIds.join(','),
    ...(car.entryExitLanes?.length && { laneName: laneNames(car) }),
    hasFree: isFree(rule),
    ...(isShared(car) && { multipleCarsInOneParkingSspace: true, hasFirstActAmount: bill.isFixed }),
    ...(isExtension(car) && { extendMonth: months(car) }),
    ...(!isFree(rule) && { receivable: bill.receivable, payment, paymentMode: byBill ? 1 : 0 }),
  }
}

type CarRow = Row<CarApplication>
/**
 * Marks rows that don't concern every application; their functions give false where they don't
 * apply, as the extension rows do for a first registration.
 */
const optional = { isOptional: true }

const person: CarRow[] = [
  ['姓名', ({ personName }) => personName],
  ['手机号', ({ telephone }) => telephone],
]

/** What was asked for. */
export const applicationRows: CarRow[] = [
  ...person,
  ...parkRows,
  ['车位号', ({ relType, placeName }) => (relType === '0' ? '' : placeName)],
  ['原有效期', car => isExtension(car) && (dayOf(car.effTime) || '-'), optional],
  ['新有效期', car => isExtension(car) && (dayOf(car.expTime) || '-'), optional],
  ['延长时间', car => isExtension(car) && `${car.duration ?? '-'}个月`, optional],
  ['有效期', car => !isExtension(car) && `${dayOf(car.effTime)} ~ ${dayOf(car.expTime)}`, optional],
]

/** What was decided. */
export const decisionRows: CarRow[] = [
  ['可通行车道', laneNames],
  ['计费方式', ({ ruleName }) => ruleName],
  ['应收金额', car => !isFree(car) && (car.receivable || '0.00'), optional],
  ['实收金额', car => !isFree(car) && (car.payment || '0.00'), optional],
  ['缴费方式', car => !isFree(car) && (Number(car.paymentMode) === 1 ? '生成账单' : '现场缴费'), optional],
  [
    '未通过原因',
    ({ auditStatus, auditRemark }) => String(auditStatus) === '9' && (auditRemark || '-'),
    optional,
  ],
]

/**
 * The status of the open tab is sent as the auditStatus to look for.
 */
export const carAuditList: RecordList<CarApplication> = {
  tabs: [
    { name: '待审核', status: '1' },
    { name: '已完成', status: '2' },
  ],
  load: ({ status, current, size }) => getCarApplications({ auditStatus: status, current, size }),
  title: ({ plateNumber }) => plateNumber,
  stamp: auditStamp,
  rows: [...person, ['申请类型', car => (isExtension(car) ? '延期' : '登记')]],
  // The detail page receives the application itself as JSON text, not just its id.
  open: car => navigateToPage('p-car-audit-detail', { data: JSON.stringify(car) }),
}

/**
 * The texts and the request for refusing an application, and the list to which it belongs.
 */
export const carRefusal: Refusal = {
  maxLength: 100,
  missing: '拒绝原因不能为空',
  question: { title: '确定完成？', content: '完成后将返回车辆审核列表' },
  send: ({ preRegId = '' }, auditRemark) => refuseCarApplication({ preRegId, auditRemark }),
  list: 'p-car-audit-list',
}
