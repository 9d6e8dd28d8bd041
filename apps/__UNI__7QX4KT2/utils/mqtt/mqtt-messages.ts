import { bus } from '@platform/bus'
import { tryParseJson } from '@platform/json'
import { open } from '@platform/navigation'
import { handOver } from '@home/config/storage-keys'
import { switchToHome } from '@home/router/router'
import { dropFamily } from '@home/store/family'
import { mainStore } from '@home/store/main'

export interface MqttMessage {
  /** JSON text. */
  payload: string
  /** The topic. */
  top: string
}

type Body = Record<string, any>
type Handler = (body: Body, top: string) => void

/** Ids come as texts and as numbers. */
const isSame = (id: unknown, other: unknown) => !!id && String(id) === String(other)

const passOn =
  (event: string): Handler =>
  (payload, top) =>
    bus.emit(event, { payload, top })

/** Somebody has removed the user from a family. */
function leaveFamily({ userId, spaceId }: Body) {
  const store = mainStore()
  if (!isSame(userId, store.userInfo.userId)) return
  if (!dropFamily(String(spaceId))) return
  store.setisUnshareSpace()
  switchToHome()
}

/** The user has become the owner of a family. */
function welcomeOwner({ userId, spaceName }: Body) {
  if (!isSame(userId, mainStore().userInfo.userId)) return
  handOver.set('globalDialogStorage', {
    title: `${spaceName}家庭 已转移给您`,
    desc: `您已成为"${spaceName}"创建者`,
    isOnceComfirmBtn: true,
  })
  mainStore().getRefresh(true)
  open('/pages/global-page/global-dialog')
}

/** How a topic begins and ends → what its messages do. */
const byTopic: [start: string, end: string, handler: Handler][] = [
  ['/smart-home-space/', '/unshare/space', leaveFamily],
  ['/smart-home-space/', '/transfer/space', welcomeOwner],
  ['/smart-home-space/', '/task/result', passOn('receiveMqttOtaTaskResultEmit')],
  ['/smart-home-device/', '/device/doordell/call', passOn('receiveMqttDoordellCallEmit')],
  ['/smart-home-device/', 'central/control/screen/notify', passOn('receiveMqttControlEmit')],
  ['/smart-home-event/', 'ezviz/online', passOn('receiveMqttEzvizOnlineOrOffline')],
  ['/smart-home-event/', 'ezviz/offline', passOn('receiveMqttEzvizOnlineOrOffline')],
]

const tellPresence: Handler = ({ deviceId, params, timestamp, method }) =>
  bus.emit('receiveMqttDeviceOnlineOrOfflineEmit', { deviceId: String(deviceId), params, timestamp, method })

/** What the messages of every other topic do, by their method. */
const byMethod = new Map<unknown, Handler>([
  [
    'report',
    ({ did, params, time }) => {
      if (isSame(did, mainStore().deviceDetail.deviceId))
        bus.emit('receiveMqttDeviceReportEmit', { did: String(did), params, time })
    },
  ],
  ['online', tellPresence],
  ['offline', tellPresence],
  [
    'deviceListChange',
    ({ spaceId, extra }) => {
      if (!isSame(spaceId, mainStore().curFamilyData.spaceId)) return
      const { action = '', id = '' } = extra ?? {}
      bus.emit('receiveMqttDeviceListChangeEmit', { spaceId: String(spaceId), action, id })
    },
  ],
])

/** Turns one message of the broker into what it means here; an unknown or unreadable one means nothing. */
export function dispatchMessage({ payload, top }: MqttMessage) {
  const body = tryParseJson<Body>(payload)
  if (typeof body !== 'object' || !body) return
  const rule = byTopic.find(([start, end]) => top.startsWith(start) && top.endsWith(end))
  const handler = rule?.[2] ?? byMethod.get(body.method)
  handler?.(body, top)
}
