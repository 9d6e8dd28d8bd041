/*
 * Decides what an owner sees of a registered car and may do with it. The audit status selects an
 * entry of one table, which gives the stamp and the way to end the registration. Whether an
 * extension is offered is worked out apart from that table, and compares days as text, which only
 * works while both sides have the same year-month-day form.
 */
import { dayOf } from '@platform/dates'
import { removeCar, removeCarApplication, type CarRecord } from '@estate/common/api/car/car'

interface Status {
  /** Path of the picture that names it. */
  stamp: string
  /** The car may park, or might until it expired. */
  hasValidity?: boolean
  /** How its owner ends it. */
  removal: { name: string; question: string; done: string; remove: typeof removeCar }
}

/**
 * Used as it stands for 3 and 9; 4 keeps the texts but swaps the request for removeCar.
 */
const deletion = {
  name: '删除',
  question: '是否确认删除车辆',
  done: '删除车辆成功',
  remove: removeCarApplication,
}

/**
 * Property keys are text, so an auditStatus of 2 and one of '2' find the same entry.
 */
const statuses: Record<string, Status> = {
  1: {
    stamp: 'common/icon_car_processing.png',
    removal: {
      name: '撤销认证',
      question: '是否确认撤销车辆认证',
      done: '撤销认证成功',
      remove: removeCarApplication,
    },
  },
  2: {
    stamp: 'common/icon_car_registerd.png',
    hasValidity: true,
    removal: {
      name: '注销车辆',
      question: '是否确认注销该车辆',
      done: '注销车辆成功',
      remove: removeCar,
    },
  },
  3: { stamp: 'common/icon_car_outdata.png', hasValidity: true, removal: deletion },
  4: { stamp: 'common/icon_car_waitpay.png', removal: { ...deletion, remove: removeCar } },
  9: { stamp: 'common/icon_car_refused.png', removal: deletion },
}

/**
 * A status without an entry, such as 7, is treated as 4, so callers get a stamp and a removal in
 * any case.
 */
export const statusOf = ({ auditStatus }: CarRecord) => statuses[auditStatus] ?? statuses[4]!

export const isRefused = ({ auditStatus }: CarRecord) => Number(auditStatus) === 9

/** Not on the last day any more. */
export const isExtendable = (car: CarRecord, today = dayOf(Date.now())) =>
  !isRefused(car) && !!car.registerId && Number(car.payState) === 0 && today < dayOf(car.expTime)

/**
 * Turns 2026-05-10 into 2026.05.10, which leaves the hyphen free to separate the two ends in
 * validityText.
 */
const dotted = (time?: string) => dayOf(time).replace(/-/g, '.')

export const validityText = ({ effTime, expTime }: CarRecord) => `${dotted(effTime)}-${dotted(expTime)}`
