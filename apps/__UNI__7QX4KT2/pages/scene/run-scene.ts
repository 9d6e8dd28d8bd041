import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import { runGroupControl, type GroupControlLastStatus, type GroupControlScene } from '@home/api/group-control'
import { executeScene, setSceneState } from '@home/api/scene'
import { globalData } from '@home/config/environment'
import { searchGateways } from '@home/store/coap'
import { mainStore } from '@home/store/main'
import type { SceneRecord } from '@home/store/scene-types'
import { coapRequest, gatewayAddress } from '@home/utils/coap/coap'
import { tellResult } from '@home/utils/make-change'
import { groupRun } from './group-run'

/** Runs a one-tap scene and tells how it went. True: the cloud has run it. */
export async function runScene(scene: SceneRecord) {
  if (globalData.lanEnv) {
    await runOnGateway(scene)
    return false
  }
  const answer = await executeScene({ id: scene.id ?? '' })
  toast(answer.success ? '执行成功' : failureText(answer), answer.success ? { duration: 500 } : {})
  return answer.success
}

/** Over the home network only a gateway's own scenes run. One that is not known yet is searched for the next tap. */
async function runOnGateway({ id, toldId = id, sendType, gatewayUuid }: SceneRecord) {
  if (sendType !== 'local') return toast('局域网环境下不支持云端场景')
  if (!gatewayUuid) return
  const gateway = mainStore().localNetdeviceList[gatewayUuid]
  if (!gateway?.host) return searchGateways()
  const { isSuccess } = await coapRequest('PUT', `${gatewayAddress(gateway.host)}/iot/sceneExec`, {
    method: 'sceneExec',
    params: { sceneId: toldId },
  })
  if (!isSuccess) toast('网络异常，请稍后再试')
}

/** Enables a disabled automation, or disables it, and tells so. True: it was done. */
export async function toggleAutomation({ id = '', state, isActive }: SceneRecord) {
  if (isActive === 0) {
    toast('场景失效')
    return false
  }
  return tellResult(
    await setSceneState({ sceneId: id, state: state ? 0 : 1 }),
    state ? '禁用成功' : '启用成功',
  )
}

/** Sets a value on all members of a group control, and tells how it went. True: it was done. */
export async function runGroup<Type extends keyof GroupControlLastStatus>(
  group: GroupControlScene,
  type: Type,
  value: GroupControlLastStatus[Type],
) {
  return tellResult(await runGroupControl(groupRun(group, type, value)), '执行成功')
}
