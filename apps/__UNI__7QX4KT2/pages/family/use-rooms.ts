import type { RequestResult } from '@platform/http'
import { usePage } from '@platform/page'
import { asOnePage, createPager } from '@platform/pager'
import { toast } from '@platform/toast'
import { addRoom } from '@home/api/family'
import { getRoomList } from '@home/api/space'
import { saveName } from '@home/components/cus-popup-dialog/ask'
import { mainStore } from '@home/store/main'
import { makeChange } from '@home/utils/make-change'

const mostRooms = 20

/** The rooms of the family in the page's query. */
export function useRooms() {
  const page = usePage({ show: () => void list.reload() })
  const { spaceId = '' } = page.query
  const list = createPager(() => asOnePage(getRoomList({ spaceId })))

  /** Makes a change that the home screen has to learn of. False: it was refused, and the user knows. */
  async function change(request: Promise<RequestResult>) {
    const isDone = await makeChange(page, request)
    mainStore().getRefresh(true)
    return isDone
  }

  async function add() {
    if (list.rows.value.length >= mostRooms) return toast('当前家庭房间数量已满，无法添加')
    const save = async (roomName: string) => {
      const isDone = await change(addRoom({ spaceId, roomName, sortOrder: list.rows.value.length + 1 }))
      // Listed also if the new list, which alone tells its id, can't be had. A late answer may find it there.
      const isListed = list.rows.value.some(room => room.roomName === roomName)
      if (isDone && !isListed) list.rows.value.push({ roomId: '', roomName })
      return isDone
    }
    await saveName('', save, { title: '添加房间' })
    await list.reload()
  }

  return { page, list, change, add }
}
