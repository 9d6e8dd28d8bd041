import type { Device, HomeWorld } from './world'

/** Written to a door station: wake up, and open the door. */
const wake = 220
const open = 52

const wakingTime = 1200
const comingTime = 500

/** Door stations with a camera: they sleep, wake up, meet users in a room, and open the door. */
export class Intercom {
  /** Ids of the stations that don't wake up. */
  dead = new Set<string>()
  /** Ids of the stations that have opened their door, one for each time. */
  opened: string[] = []
  /** A station comes into a room, or leaves it. */
  onVisit: (room: string, isThere: boolean) => void = () => {}
  private awake = new Set<string>()
  private rooms = 0

  constructor(private world: HomeWorld) {
    world.on('command', (device, controls) => {
      if (controls[open]) this.opened.push(device.deviceId)
      if (controls[wake]) world.later(wakingTime, () => this.wakeUp(device))
    })
  }

  isAwake = (deviceId: string) => this.awake.has(deviceId)

  newRoom = () => String(2000 + ++this.rooms)

  invite(room: string) {
    this.world.later(comingTime, () => this.onVisit(room, true))
  }

  dismiss(deviceId: string, room: string) {
    this.awake.delete(deviceId)
    this.onVisit(room, false)
  }

  private wakeUp({ deviceId }: Device) {
    if (this.dead.has(deviceId)) return
    this.awake.add(deviceId)
    const body = { deviceId, method: 'ezvizOnline' }
    this.world.emit('message', `/smart-home-event/app/${deviceId}/ezviz/online`, body)
  }
}
