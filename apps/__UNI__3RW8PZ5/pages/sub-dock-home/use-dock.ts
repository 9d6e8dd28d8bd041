import { failureText, type RequestResult } from '@platform/http'
import { usePage } from '@platform/page'
import { plainText } from '@platform/plain-text'
import { toast } from '@platform/toast'
import { computed, reactive, ref, toRefs } from 'vue'
import {
  getEstateClimate,
  getIntercomPrompt,
  getIntercomStatus,
  getMenuTree,
  getOwnerService,
  getOwnPerson,
  getPersonPermissions,
  getWeather,
  type EstateClimate,
  type Weather,
} from '@estate/common/api/dock/dock'
import { getHousePage } from '@estate/common/api/house/house'
import type { DoorStation } from '@estate/common/api/intercom/intercom'
import { getUnreadNotice } from '@estate/common/api/notice/notice'
import { getProjectsByHouse } from '@estate/common/api/project/project'
import { useCommonDevice } from '@estate/hooks/use-common-device'
import { useMainStore } from '@estate/store/main'
import { useMenuStore } from './dock-order'
import { ownerMenus } from './menus'
import { enterOwnProject } from './enter-project'
import { loadDoorStations } from './stations'

/** "ready", or what keeps the owner from their start page. */
export type DockState =
  'loading' | 'failed' | 'ready' | 'noProject' | 'expired' | 'noService' | 'noHouse' | 'inReview'

const minute = 60_000

/** What is known of the present project. */
const nothingKnown = () => ({
  state: 'loading' as DockState,
  noticeText: '',
  weather: {} as Weather,
  climate: {} as EstateClimate,
  /** Nothing until the answer is there. */
  hasIntercom: undefined as boolean | undefined,
  isOwner: false,
  stations: [] as DoorStation[],
})

/**
 * The owner's start page: project → service → houses → menus and the rest, asked anew at every show. Answers to an
 * earlier show count for nothing.
 */
export function useDock() {
  const store = useMainStore()
  const menus = useMenuStore()
  const common = useCommonDevice()
  const page = usePage({ show: () => void resolveDockProject() })
  const beginRun = page.latest()
  const comeBack = () => void resolveDockProject()
  addEventListener('online', comeBack)
  page.ending(() => removeEventListener('online', comeBack))

  const known = reactive(nothingKnown())
  let knownProject = ''
  const showIntercomPrompt = ref(false)

  /** Nothing of another project stays on screen. */
  function forgetOtherProject() {
    if (knownProject !== store.projectId) Object.assign(known, nothingKnown())
    knownProject = store.projectId
    menus.setUserId(store.telephone)
    menus.setCommunityId(store.projectId)
    common.commonDeviceQuery()
  }

  /** What the owner already sees of the project outlasts a failure. */
  function fail(answer: RequestResult) {
    toast(failureText(answer))
    if (known.state !== 'ready') known.state = 'failed'
  }

  async function resolveDockProject() {
    const isLatest = beginRun()
    if (known.state === 'failed') known.state = 'loading'
    forgetOtherProject()
    const projects = await getProjectsByHouse()
    if (!isLatest()) return
    if (!projects.success) return fail(projects)
    if (!enterOwnProject(projects.data)) return (known.state = 'noProject')
    forgetOtherProject()
    await loadDockHome(isLatest)
  }

  async function loadDockHome(isLatest: () => boolean) {
    const [person, service] = await Promise.all([getOwnPerson(), getOwnerService()])
    if (!isLatest()) return
    if (person.data?.personId) store.updatePersonId(String(person.data.personId))
    if (!service.success) return fail(service)
    if (!service.data) return (known.state = 'noService')
    if (service.data.isExpire) return (known.state = 'expired')
    climate.start()
    weather.start()
    void loadPrompt(isLatest)
    void loadIntercomStatus(isLatest)
    await loadHousehold(isLatest)
  }

  const climate = page.poll(async isLatest => {
    const { success, data } = await getEstateClimate()
    if (isLatest() && success) known.climate = data
  }, 10 * minute)

  const weather = page.poll(async isLatest => {
    const { data } = await getWeather({ cityCode: store.cityCode })
    if (isLatest()) known.weather = data ?? {}
  }, 30 * minute)

  async function loadPrompt(isLatest: () => boolean) {
    const answer = await getIntercomPrompt()
    if (!isLatest()) return
    if (answer.success) showIntercomPrompt.value = !!answer.data
    else toast(failureText(answer))
  }

  async function loadIntercomStatus(isLatest: () => boolean) {
    const answer = await getIntercomStatus()
    if (isLatest() && answer.success) known.hasIntercom = !!answer.data
    return answer
  }

  const askHouses = (status: '1' | '2') => getHousePage({ size: '20', current: '1', status })

  async function loadHousehold(isLatest: () => boolean) {
    const [permission, approved] = await Promise.all([
      getPersonPermissions({ personId: store.personId, houseId: '' }),
      askHouses('2'),
    ])
    const houses = approved.data?.records ?? []
    const pending = approved.success && !houses.length ? await askHouses('1') : approved
    if (!isLatest()) return
    if (!pending.success) return fail(pending)
    if (!houses.length) return (known.state = pending.data?.records.length ? 'inReview' : 'noHouse')

    known.isOwner = houses.some(({ householdType }) => String(householdType) === '1')
    known.state = 'ready'
    if (!permission.data) void loadDoorMonitors(isLatest)
    void loadMenus(isLatest)
    void loadNotice(isLatest)
  }

  async function loadDoorMonitors(isLatest: () => boolean) {
    const { data } = await loadDoorStations()
    if (isLatest()) known.stations = data ?? []
  }

  async function loadMenus(isLatest: () => boolean) {
    const { success, data } = await getMenuTree()
    if (!isLatest()) return
    if (success) menus.initUserMenuData(store.telephone, store.projectId, ownerMenus(data))
    // Without those of an earlier start there is nothing to open.
    else if (!menus.currentMenus.length) known.state = 'failed'
  }

  async function loadNotice(isLatest: () => boolean) {
    const { success, data } = await getUnreadNotice()
    if (isLatest() && success) known.noticeText = plainText(data?.content, ',')
  }

  return {
    ...toRefs(known),
    showIntercomPrompt,
    reload: resolveDockProject,
    /** Those that the user has opened, as far as the project still has them. */
    doorMonitors: computed(() =>
      common.commonDeviceList.value.filter(device => known.stations.some(({ sn }) => sn === device.sn)),
    ),
    countDoorMonitor: common.commonDeviceAdd,
    /** Why the intercom can't be opened, if so. An answer that hasn't come is asked for again. */
    async intercomProblem() {
      if (known.hasIntercom === undefined) {
        const answer = await page.loading(loadIntercomStatus(() => !page.isGone))
        if (!answer.success) return failureText(answer)
      }
      return known.hasIntercom ? '' : '本小区暂无开通对讲服务'
    },
  }
}
