import type { FirmwareRecord, UpdateProgress } from '@home/api/firmware'

export type TypeNames = Map<number | undefined, string>

export const firmwareTypeNames: TypeNames = new Map([
  [1, '网关固件'],
  [2, '网关zigbee模组'],
  [3, '子设备固件'],
  [4, '子设备mcu模组'],
  [undefined, '固件'],
])

/** Updates that wait or run. */
const steps = new Map<unknown, { text: string; percent: number }>([
  [-1, { text: '排队中...', percent: 1 }],
  [0, { text: '更新中...', percent: 50 }],
])
/** The user may start these; 2 has failed before. */
const offered = new Set<unknown>([-2, 2])
const hasState = ({ state }: FirmwareRecord) => state !== undefined && String(state) !== ''

export const isOffered = (record: FirmwareRecord) => offered.has(record.state)
export const isActive = (record: FirmwareRecord) => steps.has(record.state)

/** What the page says of one part's firmware. */
export function describeFirmware(record: FirmwareRecord, names: TypeNames) {
  const name = names.get(record.efirmwareType) ?? ''
  return {
    title: hasState(record)
      ? `发现${name}可更新项：V${record.latestVersion ?? ''}`
      : `当前${name}版本V:${record.currentVersion ?? ''}`,
    isOffered: isOffered(record),
    step: steps.get(record.state),
    description: isOffered(record) || isActive(record) ? record.latestVersionDescription : undefined,
  }
}

export type Answer = Record<string, UpdateProgress>

/** The list with what the cloud says of the updates that it was asked for. */
export const withProgress = (list: FirmwareRecord[], answer: Answer): FirmwareRecord[] =>
  list.map(record => {
    const progress = answer[record.taskExecutionRecordId ?? '']
    if (!progress) return record
    const { state, failureReason } = progress
    return { ...record, state, failureReason: state === 2 || state === 3 ? failureReason : '' }
  })

/** What to tell the user of the first update that has ended; nothing while none has. */
export function updateResult(answer: Answer, deviceId: string): { title: string; desc: string } | undefined {
  const ended = Object.values(answer).find(
    progress => [1, 2, 3].includes(progress.state) && progress.deviceId === deviceId,
  )
  if (!ended) return undefined
  const title = ended.state === 1 ? '升级成功' : '升级失败'
  return { title, desc: (ended.state !== 1 && ended.failureReason) || title }
}
