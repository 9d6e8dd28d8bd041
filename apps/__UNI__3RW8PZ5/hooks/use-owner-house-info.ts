import { reactive, ref } from 'vue'
import { usePage } from '@platform/page'
import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import { getDecorationApplyView } from '../common/api/decoration/decoration'
import { getHousePage } from '../common/api/house/house'
import { ask } from '../components/ask'
import DvBottomSingleDialog from '../components/dv-bottom-single-dialog/dv-bottom-single-dialog.vue'
import { houseText } from '../utils/text'

interface Options {
  /** Offer the houses of the user's approved relations. */
  queryPassHouseList?: boolean
  /** Offer the houses that are open to a decoration application. */
  queryDecorationHouseList?: boolean
  /** Of the relations, only those as owner. */
  onlyOwnerHouse?: boolean
}

export interface HouseChoice {
  name: string
  id: string
}

/** The houses that an owner's form offers, and the chosen one. Loads with its page. */
export function useOwnerHouseInfo(options: Options) {
  const wanted = { ...options }
  const passHouseList = ref<HouseChoice[]>([])
  const currentSelectHouseInfo = reactive({ name: '', id: '', index: 0 })
  let preferredId = ''
  let preferredName = ''
  /** Why there is no house to choose, once that is known. */
  let noHouseText = ''

  function select(index: number) {
    const { name, id } = passHouseList.value[index] ?? { name: '', id: '' }
    Object.assign(currentSelectHouseInfo, { name, id, index })
  }

  function selectDefault() {
    const index = passHouseList.value.findIndex(
      ({ name, id }) =>
        (preferredId && String(id) === preferredId) || (preferredName && name === preferredName),
    )
    select(Math.max(0, index))
  }

  function offer(houses: HouseChoice[], reason = '') {
    noHouseText = reason || '暂无可选择的房屋'
    passHouseList.value = houses
    selectDefault()
  }

  async function loadRelations() {
    const answer = await getHousePage({ current: 1, size: 30, status: 2 })
    const { success, data } = answer
    if (!success) return toast(failureText(answer))
    if (!wanted.queryPassHouseList) return
    offer(
      data.records
        .filter(({ householdType }) => !wanted.onlyOwnerHouse || String(householdType) === '1')
        .map(relation => ({ name: houseText(relation), id: relation.houseId })),
    )
  }

  async function loadDecorationHouses() {
    const answer = await getDecorationApplyView()
    const { success, data, errMsg } = answer
    if (!success) return toast(failureText(answer))
    if (!wanted.queryDecorationHouseList) return
    const houses = data.houseList.map(house => ({ name: house.blockHouseName, id: house.houseId }))
    offer(houses, errMsg)
  }

  /** One question at a time: a later answer would choose a house anew. */
  let underWay: Promise<unknown> | undefined
  const load = () => (underWay ??= askForHouses().finally(() => (underWay = undefined)))

  function askForHouses() {
    noHouseText = ''
    return Promise.all([
      wanted.queryPassHouseList && loadRelations(),
      wanted.queryDecorationHouseList && loadDecorationHouses(),
    ])
  }
  const page = usePage({ load: () => void load() })

  return {
    passHouseList,
    currentSelectHouseInfo,
    /** A form is checked once its houses have come. False: the user has left meanwhile. */
    async areHousesKnown() {
      if (underWay) await page.loading(underWay)
      return !page.isGone
    },
    async onShowPassHouseListDialog() {
      // The list may not have come at the start.
      if (!passHouseList.value.length) await page.loading(load())
      if (page.isGone) return
      if (!passHouseList.value.length) return toast(noHouseText)
      const index = await ask(DvBottomSingleDialog, {
        currentIndex: currentSelectHouseInfo.index,
        dataList: passHouseList.value,
      })
      if (index !== undefined && passHouseList.value[index]) select(index)
    },
    /** Counts for the loaded list and for every later one. */
    selectDefaultHouseId(id: string | number) {
      preferredId = String(id)
      if (passHouseList.value.length) selectDefault()
    },
    /** Counts from the next list on. */
    selectDefaultHouseName(name: string) {
      preferredName = name
    },
    /** False: answers that are still under way don't count. */
    setQueryHouse(isWanted: boolean) {
      wanted.queryPassHouseList = isWanted
      wanted.queryDecorationHouseList = isWanted
    },
  }
}
