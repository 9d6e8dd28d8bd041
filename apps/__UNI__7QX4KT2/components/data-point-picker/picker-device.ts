import { failureText, type RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { dataOf } from '@home/api/call'
import { getDeviceModel, getDpSpec } from '@home/api/scene-devices'
import { getKeySceneBindings, type KeySceneBinding } from '@home/api/scene-keys'
import type { DeviceWriteAction } from '@home/store/scene-types'
import type { DpValue } from '@home/store/types'
import { hasSceneKeys, type DeviceFeature, type PickType, type SceneDeviceModel } from './features'
import { pickDpValue } from './pick-dp-value'
import {
  describeDpChoice,
  encodeDpValue,
  getDpUiConfig,
  normalizeDpSpec,
  type DpSpec,
  type DpUiConfig,
} from './values'

/** A device whose features can be chosen. */
export interface PickerDevice extends SceneDeviceModel {
  /** The scenes of its keys. */
  bindings: KeySceneBinding[]
  /** Asked once for each feature. */
  specs: Map<string, DpSpec>
}

function tell(page: Page, answer: RequestResult) {
  if (!page.isGone) toast(failureText(answer))
}

/** Nothing when the device's features can't be had; the user is told so. */
export async function loadPickerDevice(
  page: Page,
  deviceId: string,
  type: PickType,
): Promise<PickerDevice | undefined> {
  const answer = await getDeviceModel({ deviceId, type })
  if (!answer.success) return void tell(page, answer)
  const { categoryCode, productId, modelList } = answer.data
  const bindings = hasSceneKeys(categoryCode) ? await dataOf(getKeySceneBindings({ deviceId })) : []
  return { categoryCode, productId, modelList, bindings: bindings ?? [], specs: new Map() }
}

/** How to choose the value of a feature. When the cloud can't tell, the user is told so. */
export async function loadDpUiConfig(
  page: Page,
  device: PickerDevice,
  feature: DeviceFeature,
  stored?: DpValue,
): Promise<DpUiConfig | undefined> {
  const { productId, specs } = device
  const { showId, dpId } = feature
  if (feature.functionType === 'events') specs.set(showId, normalizeDpSpec())
  if (!specs.has(showId)) {
    const answer = await getDpSpec({ productId, dpid: dpId })
    if (!answer.success) return void tell(page, answer)
    specs.set(showId, normalizeDpSpec(answer.data))
  }
  return getDpUiConfig(device, feature, specs.get(showId)!, stored)
}

/**
 * Lets the user change the value of an action that a scene already has. Nothing when it stays as it is.
 *
 *     const changed = await changeActionValue(page, item.deviceWriteAction)
 */
export async function changeActionValue(
  page: Page,
  action: DeviceWriteAction,
): Promise<DeviceWriteAction | undefined> {
  const question = await page.loading(async () => {
    const device = await loadPickerDevice(page, action.deviceId, 2)
    const feature = device?.modelList.find(({ dpId }) => dpId === action.dpidKey)
    if (device && !feature) toast('暂无可用点位')
    const ui = feature && (await loadDpUiConfig(page, device!, feature, action.dpidValue))
    return ui && { ui, categoryCode: device!.categoryCode }
  })
  if (!question || page.isGone) return undefined
  const dpidValue = await pickDpValue(question.ui)
  if (dpidValue === undefined) return undefined
  const ui = { ...question.ui, dpidValue }
  return {
    ...action,
    dpidValue: encodeDpValue(ui, question.categoryCode),
    actionDescribe: describeDpChoice(ui),
  }
}
