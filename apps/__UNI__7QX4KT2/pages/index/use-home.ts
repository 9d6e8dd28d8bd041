import { computed, ref, shallowRef, watch } from 'vue'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { failureText } from '@platform/http'
import { usePage } from '@platform/page'
import { storage } from '@platform/storage'
import { toast } from '@platform/toast'
import { dataOf } from '@home/api/call'
import { getDetailLists, getDeviceStates, getNewIcons } from '@home/api/device'
import { getSceneList } from '@home/api/scene'
import { getDeviceAndGroupList, getRoomList } from '@home/api/space'
import { globalData } from '@home/config/environment'
import { accessStore } from '@home/store/access'
import { currentAmong, loadFamilies, loadRole } from '@home/store/family'
import { mainStore } from '@home/store/main'
import type { OnlineState, RoomRecord, SpaceDeviceItem, SpaceRecord } from '@home/store/types'
import { emitterThirdSdkInitEvent } from '@home/utils/host-events'
import { pictureUpdate } from '@home/utils/local-image'
import { sleep } from '@home/utils/methods'
import { MqttModule } from '@home/utils/mqtt/mqtt_module'
import { applyStates, isDevice, renameCards, updateCards, withRoom } from './device-cards'
import { useHomeLan } from './home-lan'

/** Pages that the user comes back from may still be marking what they changed. */
const returnPause = 300
/** New icons can wait until the home is on the screen. */
const iconDelay = 5000
const changePause = 1000
/** The new cards are on the screen before the work behind them begins. */
const drawingTime = 50
/** Records that are stored without letting the screen have its turn. */
const atOnce = 20

const everywhere = { roomId: '0', roomName: '所有设备' }

/** The current family with its rooms and the devices of the selected one, kept up to date. */
export function useHome() {
  const store = mainStore()
  /** The family whose rooms and cards are on the screen. */
  let shownFamily = store.curFamilyData.spaceId
  const familyRooms = shallowRef<RoomRecord[]>(shownFamily ? [everywhere, ...store.allRoomData] : [])
  const cards = shallowRef<SpaceDeviceItem[]>([])
  const listState = ref<'waiting' | 'listed' | 'failed'>('waiting')
  const isLanMode = ref(globalData.lanEnv)

  const rooms = computed(() => (isLanMode.value ? [everywhere] : familyRooms.value))
  const selectedRoom = computed(() => (isLanMode.value ? '0' : String(store.currTabActive || '0')))

  const page = usePage({
    load() {
      host.device.lockOrientation('portrait-primary')
      showKept()
      page.after(iconDelay, fetchIcons)
    },
    show() {
      // The user's first family was made meanwhile.
      const isNewHome = !store.curFamilyData.spaceId && store.allFamilyData.length > 0
      if (isNewHome) listState.value = 'waiting'
      if (listState.value !== 'waiting') page.after(returnPause, update)
      else update()
    },
    async pullDown() {
      await reload()
      toast(failure)
    },
  })
  /** An answer counts as long as its family and room are the selected ones. */
  const listing = page.latest()
  const familyLoading = page.latest()
  /** Why the newest list of devices couldn't be had. */
  let failure = ''

  const lan = useHomeLan((deviceId, state) => {
    setState(deviceId, state)
    store.getUpdateLocalDevState(deviceId, state)
  })

  function show(list: SpaceDeviceItem[]) {
    cards.value = updateCards(cards.value, list)
  }

  /** What the last run knew, until the cloud has answered. */
  function showKept() {
    const isHere = ({ roomId }: SpaceDeviceItem) =>
      selectedRoom.value === '0' || roomId === selectedRoom.value
    show(store.curAllDeviceData.filter(isHere))
  }

  /** Nothing of one family stays, or comes late, under the name of another. */
  function clear() {
    shownFamily = store.curFamilyData.spaceId
    listing.forget()
    familyLoading.forget()
    familyRooms.value = shownFamily ? [everywhere] : []
    cards.value = []
    listState.value = 'waiting'
  }

  function setState(deviceId: string, state: OnlineState) {
    const card = cards.value.find(shown => shown.deviceId === deviceId)
    if (card) card.state = state
  }

  function update() {
    void load()
    if (globalData.lanEnv) void showLan()
  }

  function reload() {
    if (listState.value === 'failed') listState.value = 'waiting'
    store.getRefresh(true)
    return load()
  }

  async function load() {
    if (!store.toRefresh) return refreshStates()
    store.getRefresh(false)
    const { families, isAnswered } = globalData.lanEnv
      ? { families: store.allFamilyData, isAnswered: true }
      : await loadFamilies()
    const family = currentAmong(families)
    // Whatever is missing is asked for when the page shows again.
    if (!isAnswered || !family) store.getRefresh(true)
    if (family) return loadFamily(family)
    store.setCurFamilyData({})
    clear()
    listState.value = isAnswered && !globalData.lanEnv ? 'listed' : 'failed'
    if (!globalData.lanEnv) follow()
  }

  async function refreshStates() {
    const asked = cards.value
    const ids = asked.filter(isDevice).map(({ deviceId }) => deviceId)
    const answer = ids.length && (await dataOf(getDeviceStates(ids)))
    if (!answer || !answer.length || cards.value !== asked) return
    applyStates(asked, new Map(answer.map(({ deviceId, state }) => [deviceId, state])))
  }

  async function loadFamily(family: SpaceRecord) {
    const { spaceId } = family
    const isOther = spaceId !== shownFamily
    store.setCurFamilyData(family)
    if (globalData.lanEnv) return
    if (isOther) {
      store.getCurrTabActive('0')
      clear()
    }
    const isLatest = familyLoading()
    const [, roomList, isRoleKnown] = await Promise.all([
      loadCards(isOther),
      dataOf(getRoomList({ spaceId })),
      loadRole(),
    ])
    if (!isLatest() || globalData.lanEnv) return
    if (!roomList || !isRoleKnown) store.getRefresh(true)
    store.getRoomListData(roomList)
    if (roomList) familyRooms.value = [everywhere, ...roomList]
    else if (isOther) familyRooms.value = []
    const isRoomGone = roomList && !rooms.value.some(({ roomId }) => roomId === selectedRoom.value)
    if (isRoomGone) await selectRoom('0')
    await sleep(drawingTime)
    if (!isLatest() || globalData.lanEnv) return
    follow()
    if (selectedRoom.value === '0') void keepDetails(spaceId)
  }

  /** Hears of the whole family's devices, whichever room is on screen. */
  function follow() {
    const devices = (store.curAllDeviceData.length ? store.curAllDeviceData : cards.value).filter(isDevice)
    MqttModule.getInstance().connectAndSubscribeMqtt(devices)
    if (devices.some(({ productId }) => productId?.includes('IPC00'))) emitterThirdSdkInitEvent()
  }

  /** The list of the selected room. If it can't be had, the cards stay unless they are another's. */
  async function loadCards(isOther: boolean) {
    const isLatest = listing()
    const { spaceId = '' } = store.curFamilyData
    const roomId = selectedRoom.value
    const answer = await getDeviceAndGroupList({ spaceId, roomId: roomId === '0' ? null : roomId })
    if (!isLatest() || globalData.lanEnv) return
    const { success, data } = answer
    failure = success ? '' : failureText(answer)
    listState.value = success ? 'listed' : 'failed'
    if (!success) store.getRefresh(true)
    else store.getAllDeviceList(roomId === '0' ? data : withRoom(store.curAllDeviceData, roomId, data))
    if (success || isOther) show(success ? data : [])
  }

  /** Remembers every device and group for LAN mode and for the group page. */
  async function keepDetails(spaceId: string) {
    const isCurrent = () => store.curFamilyData.spaceId === spaceId
    void keepScenes(spaceId)
    const ids = store.curAllDeviceData.map(({ deviceId }) => deviceId)
    const lists = ids.length && (await dataOf(getDetailLists({ ids })))
    if (!lists || !isCurrent()) return
    lists.groupControlVOList.forEach(group => store.saveGroupDetail(group, group.deviceId ?? ''))
    for (const [index, detail] of lists.spaceDeviceDetailVOList.entries()) {
      store.getSaveDeviceDetail(detail)
      if (index % atOnce === atOnce - 1) await sleep(0)
    }
  }

  async function keepScenes(spaceId: string) {
    const known = store.sceneListData
    const scenes = await getSceneList(spaceId)
    // What stands in its place by now is newer.
    if (scenes && store.sceneListData === known) store.getSceneListData(scenes)
  }

  async function selectRoom(roomId: string) {
    const isSelected = roomId === selectedRoom.value
    if (isSelected && (await host.device.networkType()) === 'none') return
    store.getCurrTabActive(roomId)
    if (globalData.lanEnv) return showLanCards()
    listState.value = 'waiting'
    if (!isSelected) showKept()
    await loadNewCards(true)
  }

  /** Also hears of the devices that were not known before. */
  async function loadNewCards(isOther: boolean) {
    const known = new Set(store.curAllDeviceData.map(({ deviceId }) => deviceId))
    await loadCards(isOther)
    if (cards.value.some(({ deviceId }) => !known.has(deviceId))) follow()
  }

  function showLanCards() {
    const state = ({ deviceId }: SpaceDeviceItem) =>
      store.localdeviceDetail[deviceId]?.deviceDetail.state ?? 'offline'
    show(store.curAllDeviceData.map(device => ({ ...device, state: state(device) })))
    // Without a family from an earlier run nobody knows what there is.
    listState.value = store.curFamilyData.spaceId ? 'listed' : 'failed'
  }

  function showLan() {
    showLanCards()
    return lan.follow()
  }

  async function fetchIcons() {
    const timestamp = storage.get<number>('imagetimeCache') ?? 0
    await pictureUpdate(await dataOf(getNewIcons({ timestamp })))
  }

  page.on(bus, 'lanNetWorkUpdate', (isLan: boolean) => {
    isLanMode.value = isLan
    if (isLan) {
      for (const { deviceId } of store.curAllDeviceData) store.getUpdateLocalDevState(deviceId, 'offline')
      void showLan()
      return
    }
    void reload()
  })
  page.on(
    bus,
    'receiveMqttDeviceOnlineOrOfflineEmit',
    (presence: { deviceId: string; method: OnlineState }) => setState(presence.deviceId, presence.method),
  )
  page.on(bus, 'receiveMqttConnectEmit', () => store.curFamilyData.spaceId && void loadNewCards(false))
  let endPause = () => {}
  page.on(bus, 'receiveMqttDeviceListChangeEmit', () => {
    endPause()
    endPause = page.after(changePause, () => void reload())
  })
  watch(
    () => store.curAllDeviceData,
    devices => renameCards(cards.value, devices),
  )
  watch(() => store.isUnshareSpace, load)
  watch(
    () => store.curFamilyData.spaceId,
    spaceId => {
      if (spaceId === shownFamily) return
      clear()
      // After the logout there is nothing to load.
      if (spaceId || store.userInfo.userId) update()
    },
  )
  // The start may not have waited for the user to be known.
  watch(
    () => accessStore().isUserKnown,
    isKnown => isKnown && store.toRefresh && void (shownFamily ? loadFamilies() : load()),
  )

  return {
    families: computed(() => store.allFamilyData),
    rooms,
    cards,
    listState,
    isLanMode,
    selectedRoom,
    selectRoom,
    chooseFamily: loadFamily,
    reload,
  }
}
