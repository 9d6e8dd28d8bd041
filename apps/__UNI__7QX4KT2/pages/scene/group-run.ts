import type { GroupControlScene, GroupControlSceneRun, GroupControlLastStatus } from '@home/api/group-control'

/** The data points that each kind of run writes, by the beginning of their name. */
const written: Record<keyof GroupControlLastStatus, string> = {
  switchOpenStatus: '',
  lightingOpenStatus: 'switch_led_',
  lightingBrightness: 'bright_value_',
  lightingColor: 'temp_value',
  curtainOpenedStatus: 'control',
  curtainPercentage: 'percent_control',
}

/** What to send so that a group control sets a value on all its members. */
export const groupRun = <Type extends keyof GroupControlLastStatus>(
  { id = '', groupActions }: GroupControlScene,
  type: Type,
  keyValue: GroupControlLastStatus[Type],
): GroupControlSceneRun => ({
  id,
  type,
  keyValue,
  deviceList: groupActions.flatMap(({ deviceId, properties }) =>
    properties
      .filter(({ propertiesName }) => (propertiesName ?? '').startsWith(written[type]))
      .map(({ dpidKey }) => ({ deviceId, keyId: dpidKey })),
  ),
})

/** What the last run set; nothing of a kind that never ran. */
export const lastStatus = ({ lastStatus }: GroupControlScene): Partial<GroupControlLastStatus> =>
  typeof lastStatus === 'object' ? lastStatus : {}
