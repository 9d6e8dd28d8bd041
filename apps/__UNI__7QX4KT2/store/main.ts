import { defineStore } from 'pinia'
import { copy } from '@platform/json'
import { logError } from '@platform/log'
import { storage } from '@platform/storage'
import { getProductCommonConfig, getUserBaseInfo } from '../api/account'
import { defaultCategoryCodeList, type ProductCatalogueEntry } from '../config/catalogue'
import { canManage } from '../config/roles'
import { shared } from '../utils/methods'
import { accessStore } from './access'
import type { SceneRecord } from './scene-types'
import type {
  ControlAssociationRecord,
  CurrentDeviceDetail,
  DataPoint,
  FamilyRole,
  GroupRecord,
  LanDeviceEntry,
  OnlineState,
  RoomRecord,
  SpaceDeviceDetailVO,
  SpaceDeviceItem,
  SpaceRecord,
  UserInfo,
  VirtualGroupDetail,
} from './types'

/** A record that may still be empty: `{}` stands for "none". */
export type MaybeEmpty<T> = Partial<T>

export const emptySceneData: SceneRecord = {
  sceneInfoId: '',
  spaceId: '',
  name: '',
  backgroundUrl: '',
  sceneType: '',
  andStatus: false,
  triggerList: [],
  actionList: [],
}

const isEmpty = (record?: object | null) => !record || Object.keys(record).length === 0

const initialState = () => ({
  /** What a page's header takes from the top of the screen, in units of which the screen is 750 wide. */
  statusBarHeight: 0,
  rpxCoefficient: 1,
  safeAreaHeight: 200,
  userInfo: {} as MaybeEmpty<UserInfo>,
  curFamilyData: {} as MaybeEmpty<SpaceRecord>,
  curRoleData: {} as MaybeEmpty<FamilyRole>,
  sceneData: copy(emptySceneData),
  deviceDetail: {} as MaybeEmpty<CurrentDeviceDetail>,
  localdeviceDetail: {} as Record<string, CurrentDeviceDetail>,
  localGroupdeviceDetail: {} as Record<string, VirtualGroupDetail>,
  curAllDeviceData: [] as SpaceDeviceItem[],
  /** The family in which each device and group was listed last, by their ids. */
  deviceFamilies: {} as Record<string, string>,
  allFamilyData: [] as SpaceRecord[],
  allRoomData: [] as RoomRecord[],
  sceneListData: [] as SceneRecord[],
  localNetdeviceList: {} as Record<string, LanDeviceEntry>,
  virtualGroupDetail: {} as MaybeEmpty<VirtualGroupDetail>,
  toRefresh: true,
  currTabActive: '0' as string | number,
  currControlAssociation: {} as MaybeEmpty<ControlAssociationRecord>,
  pageOption: { path: '', query: {} } as { path?: string; target?: string; query: Record<string, unknown> },
  currSceneSwitchData: {} as MaybeEmpty<DataPoint>,
  isUnshareSpace: 0,
  systemMang: 0,
  categoryCodeList: copy(defaultCategoryCodeList) as ProductCatalogueEntry[],
})

/** Adds the fields that pages read most to the cloud's answer for a device. */
function toCurrentDeviceDetail(answer: SpaceDeviceDetailVO): CurrentDeviceDetail {
  const { deviceDetail } = answer
  const { backlight, categoryCode, subdeviceList, deviceName, deviceId, productId } = deviceDetail
  const { parentDeviceId, parentProductId } = deviceDetail
  return {
    ...answer,
    deviceDetail: { ...deviceDetail, deviceType: String(deviceDetail.deviceType) as never },
    dplist: [...(deviceDetail.dpDetailBO ?? [])],
    backlight,
    categoryCode,
    subdeviceList,
    deviceName,
    deviceId,
    productId,
    parentDeviceId,
    parentProductId,
  }
}

function toVirtualGroupDetail(group: GroupRecord): VirtualGroupDetail {
  return copy({
    categoryCode: group.categoryCode ?? '',
    deviceId: group.deviceId ?? '',
    deviceName: group.deviceName ?? '',
    gatewayUuid: group.gatewayUuid ?? '',
    virtualDeviceId: group.virtualDeviceId ?? '',
    pictureUrl: group.pictureUrl ?? '',
    backLight: {},
    dplist: [...(group.objectModelList ?? [])],
    deviceDetail: group,
  })
}

/** Turns every entry of a map into another. */
const mapEntries = <From, To>(map: Record<string, From>, turn: (entry: From) => To) =>
  Object.fromEntries(Object.entries(map).map(([id, entry]) => [id, turn(entry)]))

const withoutNull = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== null && value !== undefined))

type SavedState = Partial<ReturnType<typeof initialState>> & { authorization?: string }

/** An answer to the token before may be about another user. */
async function askForUser(): ReturnType<typeof getUserBaseInfo> {
  const { authorization } = accessStore()
  const answer = await getUserBaseInfo()
  return authorization === accessStore().authorization ? answer : askForUser()
}
const requestUser = shared(askForUser)

/** The home app's shared state. Pages read its fields and change them only through its actions. */
export const mainStore = defineStore('main', {
  state: initialState,
  getters: {
    authorization: () => accessStore().authorization,
    /** The user may add, rename, set up and remove what belongs to the current family. */
    canManage: state => canManage(state.curRoleData),
  },
  actions: {
    updateAuthorization(token?: string) {
      accessStore().updateAuthorization(token)
    },
    setStatusBarHeight(value: number) {
      this.statusBarHeight = Number(value)
    },
    setSafeAreaHeight(value: number) {
      this.safeAreaHeight = Number(value)
    },
    setRpxCoefficient(value: number) {
      this.rpxCoefficient = Number(value)
    },
    setisUnshareSpace() {
      this.isUnshareSpace++
    },
    /** Nothing of the last user is left to another one. */
    async getUserInfo() {
      const { success, data } = await requestUser()
      if (!success || !data) return
      const { userId } = this.userInfo
      if (userId && String(userId) !== String(data.userId)) {
        this.forgetUser()
        this.setisUnshareSpace()
      }
      this.userInfo = data
      accessStore().isUserKnown = true
    },
    /** Asks the cloud, if it hasn't told in this run. */
    async isUserKnown() {
      if (!accessStore().isUserKnown) await this.getUserInfo()
      return accessStore().isUserKnown
    },
    async getCategoryCode() {
      const { success, data } = await getProductCommonConfig()
      if (success && data?.length) this.categoryCodeList = data
    },
    /** Neither the rooms, devices and scenes of one family nor the user's rights in it stand in for another's. */
    setCurFamilyData(family: MaybeEmpty<SpaceRecord>) {
      if (family.spaceId !== this.curFamilyData.spaceId) {
        this.allRoomData = []
        this.curAllDeviceData = []
        this.sceneListData = []
        this.curRoleData = {}
      }
      this.curFamilyData = { ...family }
    },
    getCurRoleData(role?: MaybeEmpty<FamilyRole>) {
      if (!isEmpty(role)) this.curRoleData = copy(role!)
    },
    getAllDeviceList(list?: SpaceDeviceItem[]) {
      if (!list) return
      this.curAllDeviceData = copy(list)
      this.rememberFamily(this.curFamilyData.spaceId, list)
    },
    rememberFamily(spaceId: string | undefined, list: Pick<SpaceDeviceItem, 'deviceId'>[]) {
      if (!spaceId) return
      const places = Object.fromEntries(list.map(({ deviceId }) => [deviceId, spaceId]))
      this.deviceFamilies = { ...this.deviceFamilies, ...places }
    },
    /** The saved name of a device or group shows wherever it stands, also if nothing can be loaded again. */
    renameItem(deviceId: string, deviceName: string) {
      const renamed = <Item extends { deviceId?: string }>(item: Item) =>
        item.deviceId === deviceId ? { ...item, deviceName } : item
      this.curAllDeviceData = this.curAllDeviceData.map(renamed)
      this.virtualGroupDetail = renamed(this.virtualGroupDetail)
      const group = this.localGroupdeviceDetail[deviceId]
      if (group) group.deviceName = deviceName
    },
    getAllFamilyData(list?: SpaceRecord[]) {
      if (list) this.allFamilyData = copy(list)
    },
    getRoomListData(list?: RoomRecord[]) {
      if (list?.length) this.allRoomData = copy(list)
    },
    getSceneListData(list: SceneRecord[]) {
      this.sceneListData = copy(list)
    },
    /** The scene that is being built, whole; what the record lacks is empty. */
    getCurSceneData(scene: MaybeEmpty<SceneRecord>) {
      this.sceneData = copy({ ...emptySceneData, ...withoutNull(scene) })
    },
    /** Makes a device the open one and remembers it; an empty record only closes the open one. */
    getCurDeviceDetail(answer?: MaybeEmpty<SpaceDeviceDetailVO>) {
      if (!answer) return
      if (!answer.deviceDetail) {
        this.deviceDetail = {}
        return
      }
      const detail = toCurrentDeviceDetail(answer as SpaceDeviceDetailVO)
      this.deviceDetail = copy(detail)
      this.localdeviceDetail[detail.deviceId] = copy(detail)
    },
    getSaveDeviceDetail(answer?: MaybeEmpty<SpaceDeviceDetailVO>) {
      if (!answer?.deviceDetail) return
      const detail = toCurrentDeviceDetail(answer as SpaceDeviceDetailVO)
      this.localdeviceDetail[detail.deviceId] = copy(detail)
    },
    getUpdateLocalDevState(deviceId: string, state: OnlineState) {
      const kept = this.localdeviceDetail[deviceId]
      if (kept) kept.deviceDetail.state = state
    },
    getCurVirtualGroupDeviceDetail(group: GroupRecord = {}, groupId?: string) {
      if (isEmpty(group)) return
      try {
        this.virtualGroupDetail = toVirtualGroupDetail(group)
        if (groupId) this.localGroupdeviceDetail[groupId] = toVirtualGroupDetail(group)
      } catch (error) {
        logError('The group record is unusable', error)
        this.virtualGroupDetail = {}
      }
    },
    getCurVirtualGroupDeviceDetail_Lan(record: { deviceDetail?: GroupRecord }, groupId?: string) {
      this.getCurVirtualGroupDeviceDetail(record.deviceDetail, groupId)
    },
    /** Remembers a group without touching the one whose page is open. */
    saveGroupDetail(group: GroupRecord, groupId: string) {
      this.localGroupdeviceDetail[groupId] = toVirtualGroupDetail(group)
    },
    getRefresh(flag: boolean) {
      this.toRefresh = flag
      storage.set('toRefresh', flag)
    },
    getCurrTabActive(roomId: string | number) {
      this.currTabActive = roomId
    },
    setCurrControlAssociation(record: MaybeEmpty<ControlAssociationRecord>) {
      this.currControlAssociation = record
    },
    setPageOption(option: { target: string; query: Record<string, unknown> }) {
      this.pageOption = { ...option }
    },
    setCurrSceneSwitch(dataPoint: MaybeEmpty<DataPoint>) {
      this.currSceneSwitchData = { ...dataPoint }
    },
    getSystemMang() {
      this.systemMang++
    },
    getLocalCurDeviceDetail(deviceId?: string) {
      if (deviceId) this.deviceDetail = copy(this.localdeviceDetail[deviceId] ?? {})
    },
    getLocalGroupCurDeviceDetail(groupId?: string) {
      if (groupId) this.virtualGroupDetail = copy(this.localGroupdeviceDetail[groupId] ?? {})
    },
    getLocalSearchDeviceList(answer: { host: string; port: number; payload?: { data?: { uuid?: string } } }) {
      const data = answer.payload?.data
      if (!data?.uuid) return
      this.localNetdeviceList[data.uuid] = copy({
        host: answer.host,
        port: answer.port,
        ...data,
        uuid: data.uuid,
      })
    },
    /**
     * Saves the state for the next launch. A browser keeps only a few million characters: of the kept devices and
     * groups only the cloud's answers are saved. What could be misused stays out: the ids that unlink the user's other
     * logins, and the last page's query, which may hold a scanned login code.
     */
    async setStorageLoaction() {
      const keeping = accessStore().keep()
      const { localdeviceDetail, localGroupdeviceDetail } = this
      storage.set('storageLocation', {
        ...this.$state,
        userInfo: { ...this.userInfo, qqOpenid: undefined, wxOpenid: undefined },
        pageOption: undefined,
        localdeviceDetail: mapEntries(
          localdeviceDetail,
          ({ roomId, roomName, deviceDetail }): SpaceDeviceDetailVO => ({ roomId, roomName, deviceDetail }),
        ),
        localGroupdeviceDetail: mapEntries(localGroupdeviceDetail, ({ deviceDetail }) => ({ deviceDetail })),
      })
      await keeping
    },
    /** Takes up the state of the last run; one that can't be used leaves the application as new. */
    getStorageLoaction() {
      // Versions before the protected store left the token there.
      storage.adopt('mainStore')
      storage.remove('mainStore')
      storage.adopt('storageLocation')
      try {
        const { authorization, ...saved } = withoutNull(storage.get('storageLocation') ?? {}) as SavedState
        const { localdeviceDetail = {}, localGroupdeviceDetail = {} } = saved
        const restored = {
          ...saved,
          localdeviceDetail: mapEntries(localdeviceDetail, toCurrentDeviceDetail),
          localGroupdeviceDetail: mapEntries(localGroupdeviceDetail, ({ deviceDetail }) =>
            toVirtualGroupDetail(deviceDetail),
          ),
        }
        this.$patch(state => Object.assign(state, restored))
        if (!authorization) return
        storage.set('storageLocation', saved)
        accessStore().authorization = authorization
        accessStore().keep().catch(logError)
      } catch (error) {
        logError('The saved state is unusable', error)
      }
    },
    /** What belongs to the application itself stays. */
    forgetUser() {
      const { systemMang, isUnshareSpace, categoryCodeList, statusBarHeight, rpxCoefficient } = this
      this.$patch(state =>
        Object.assign(state, initialState(), {
          systemMang,
          isUnshareSpace,
          categoryCodeList,
          statusBarHeight,
          rpxCoefficient,
          currTabActive: 0,
        }),
      )
      storage.set('toRefresh', true)
      storage.remove('storageLocation')
    },
    /** Forgets the user and their access. */
    setInitMainStore() {
      this.forgetUser()
      accessStore().$reset()
      return accessStore().keep()
    },
  },
})
