import type { ZigbeeProgressAnswer } from '@home/api/scene'
import type { SceneRecord } from '@home/store/scene-types'
import { bodyOf } from '../items'

/** An action on its way to its device: 0 waits, 1 has arrived, 2 has failed. */
export type ProgressRow = ReturnType<typeof progressRows>[number]

export const progressRows = ({ actionList }: SceneRecord) =>
  actionList.map(action => ({ ...bodyOf(action), loading: 0 }))

/** Marks the actions whose data points the answer tells of. */
export function markRows(rows: ProgressRow[], { successList = [], failedList = [] }: ZigbeeProgressAnswer) {
  const results = new Map<string, number>()
  for (const { did, dpids = [], result } of [...successList, ...failedList]) {
    for (const dpid of dpids.flat(Infinity)) {
      const key = `${did} ${dpid}`
      if (!results.has(key)) results.set(key, result ? 1 : 2)
    }
  }
  return rows.map(row => ({
    ...row,
    loading: results.get(`${row.deviceId} ${row.dpidKey}`) ?? row.loading,
  }))
}
