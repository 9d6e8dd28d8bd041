import { InOrder, Refused } from './in-order'

const codes = { entered: 1, left: 2, remoteEntered: 3, remoteLeft: 4, remoteVideo: 5, remoteAudio: 7 }

/** The view "zanvo-smart-talk": the user's place in an intercom room. */
export class TalkView extends InOrder {
  /** The room that the user is in. */
  room = ''
  isTalking = false
  hasVisitor = false
  hasSound = true
  private roomId = ''

  constructor(
    private report: (code: number, data?: { userId: string }) => void,
    changed: (request: { method: string }) => void = () => {},
  ) {
    super(
      {
        init: ({ roomId, token }) => {
          if (!roomId || !token) throw new Refused('缺少房间参数')
          this.roomId = roomId
        },
        enterroom: () => {
          if (!this.roomId) throw new Refused('未初始化')
          this.room = this.roomId
          report(codes.entered)
        },
        exitroom: () => {
          Object.assign(this, { room: '', isTalking: false, hasVisitor: false })
          report(codes.left)
        },
        talk: () => void (this.isTalking = true),
        sound: ({ param }) => void (this.hasSound = Number(param) === 1),
        speaker: () => undefined,
        capture: () => undefined,
      },
      changed,
    )
  }

  /** A door station comes into a room, or leaves it. */
  meet(room: string, isThere: boolean) {
    if (!this.room || room !== this.room) return
    this.hasVisitor = isThere
    const user = { userId: 'station' }
    if (!isThere) return this.report(codes.remoteLeft, user)
    this.report(codes.remoteEntered, user)
    this.report(codes.remoteVideo)
    this.report(codes.remoteAudio, user)
  }
}
