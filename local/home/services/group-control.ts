import { found, type Services } from '../service'

/** "/scene/v1/group/control/…": channels of several devices that are set as one. */
export const groupControlServices: Services = {
  'GET /scene/v1/group/control/scene/list': ({ world, values }) =>
    world.groupControls.filter(({ spaceId }) => spaceId === values.spaceId),

  'POST /scene/v1/group/control/scene/run'({ world, values: { id, type, deviceList, keyValue } }) {
    const group = found(
      world.groupControls.find(group => group.id === id),
      '组控',
    )
    for (const { deviceId, keyId } of deviceList) {
      const device = world.device(deviceId)
      if (device) world.command(device, { [keyId]: keyValue })
    }
    group.lastStatus = { ...(typeof group.lastStatus === 'object' && group.lastStatus), [type]: keyValue }
  },
}
