import { deleteHouseRelation } from '@estate/common/api/house/house'
import { makeEstateResult } from '@estate/common/api/request'

/** Takes a person out of a house. A successful answer can say that they are still there. */
export async function endRelation(relaId: string, name: '迁出' | '移除') {
  const answer = await deleteHouseRelation({ relaId })
  return answer.success && answer.data === false ? makeEstateResult(`${name}失败`) : answer
}
