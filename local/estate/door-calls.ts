import type { Phone } from '../handset'
import { photo } from './photos'
import type { DoorStation } from './places/intercom'

/** "busy": no picture. "lost": a picture, but no talk. "locked": the door stays closed. */
export type StationTrouble = 'busy' | 'lost' | 'locked'

type Answer = (reply: unknown) => void

/** Stations name themselves in calls by more than their serial number. */
const callerId = ({ sn }: { sn: string }) => `RTC-${sn}-1`

/** The door stations as the phone's call module meets them. */
export class DoorCalls {
  trouble?: StationTrouble
  private phone?: Phone
  private calls = 0

  connect(phone: Phone) {
    this.phone = phone
    phone.doorCalls = this
  }

  /** A visitor rings. `again`: the host repeats the event of that call. */
  async ring(station: DoorStation, { again = false } = {}) {
    if (!again) this.calls++
    const { deviceName, deviceAlias } = station
    const deviceID = callerId(station)
    const roomid = String(7000 + this.calls)
    await this.phone!.send('event_uni_device_call', {
      deviceID,
      deviceName,
      deviceAlias: deviceAlias || deviceName,
      roomid,
      callMessage: { inviteID: roomid, inviter: deviceID },
    })
    setTimeout(() => {
      void this.phone!.send('event_uni_device_photo', { deviceID, picUrl: `/cloud/estate${photo('face')}` })
    }, 300)
  }

  /** The visitor or the station ends the call. */
  async end(station: DoorStation) {
    await this.phone!.send('event_uni_call_state', { deviceID: callerId(station), stateCode: 0 })
  }

  /** The application uses the call module. */
  use(operation: string, values: unknown[], answer: Answer) {
    const refuse = (trouble: StationTrouble, msg: string) =>
      this.trouble === trouble ? { code: 1, msg } : { code: 0, msg: '' }
    if (operation === 'onOpenLock') answer(this.trouble === 'locked' ? '开锁失败' : '开锁成功')
    if (operation === 'monitorToTalk') answer(refuse('lost', '通话连接失败，请重试'))
    if (operation !== 'monitorDevice') return
    const result = refuse('busy', '设备正忙，请稍后再试')
    answer(result)
    if (!result.code) this.join(values[0] as { sn: string })
  }

  /** The monitored station enters the room, where its picture can be had. */
  private join(station: { sn: string }) {
    const deviceID = callerId(station)
    void this.phone!.send('event_uni_call_state', {
      deviceID,
      stateCode: 2,
      roomid: '7000',
      SdkAppId: 1400000000,
      UserId: 'owner',
      UserSig: 'signature',
      StrRoomId: deviceID,
    })
  }
}
