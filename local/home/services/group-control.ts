import type { GroupControlScene, GroupType } from '@home/api/group-control'
import type { HomeWorld } from '../world'
import { found, type Services } from './service'

/** The panels of the devices that a group control can have. */
const components: Record<Exclude<GroupType, ''>, string[]> = {
  switch: ['canelswitch-page', 'multifunction-page'],
  light: ['dimmerswitch-page'],
  curtain: ['curtain-page', 'curtainmotor-page'],
}

const groupOf = (world: HomeWorld, id: string) =>
  found(
    world.groupControls.find(group => group.id === id),
    '组控',
  )

/** "/scene/v1/group/control/…": channels of several devices that are set as one. */
export const groupControlServices: Services = {
  'GET /scene/v1/group/control/scene/list': ({ world, values }) =>
    world.groupControls.filter(({ spaceId }) => spaceId === values.spaceId),

  'GET /scene/v1/group/control/scene/device/list': ({ world, values: { spaceId, groupType } }) =>
    world.devices
      .filter(device => device.spaceId === spaceId)
      .filter(({ component }) => components[groupType as 'switch']?.includes(component))
      .map(({ deviceId, deviceName }) => ({ deviceId, deviceName })),

  'POST /scene/v1/group/control/scene/add'({ world, body }) {
    world.groupControls.push({ ...(body as GroupControlScene), id: world.newId(), isActive: 1 })
  },

  'PUT /scene/v1/group/control/scene/update'({ world, body }) {
    Object.assign(groupOf(world, body.id), body)
  },

  'DELETE /scene/v1/group/control/scene/delete?id'({ world, values }) {
    const group = groupOf(world, values.id)
    world.groupControls = world.groupControls.filter(other => other !== group)
  },

  'POST /scene/v1/group/control/scene/run'({ world, values: { id, type, deviceList, keyValue } }) {
    const group = groupOf(world, id)
    for (const { deviceId, keyId } of deviceList) {
      const device = world.device(deviceId)
      if (device) world.command(device, { [keyId]: keyValue })
    }
    group.lastStatus = { ...(typeof group.lastStatus === 'object' && group.lastStatus), [type]: keyValue }
  },
}
