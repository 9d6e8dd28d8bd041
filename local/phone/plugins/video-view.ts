import { InOrder, Refused } from './in-order'

const codes = { live: 1, stopped: 2, failed: 3, playing: 6, paused: 7, ended: 8 }

/** The view "zanvo-smart-video": what a camera does, without its picture. It ends nothing by itself. */
export class VideoView extends InOrder {
  isLive = false
  isTalking = false
  isRecording = false
  hasSound = false
  isArmed = false
  level = '1'
  /** "plz" moves it. */
  direction = ''
  /** What plays from the card: when it was recorded, and the seconds that have passed. */
  recording?: { startTime: number; stopTime: number; position: number; isPaused: boolean }
  private bytes = 0
  private ticks = setInterval(() => this.tick(), 1000)

  constructor(
    private report: (code: number) => void,
    changed: (request: { method: string }) => void = () => {},
  ) {
    super(
      {
        init: () => undefined,
        play: ({ param }) => (param === '1' ? this.startLive() : this.stopLive()),
        sound: ({ param }) => void (this.hasSound = param === '1'),
        videolevel: ({ param }) => void (this.level = param),
        capture: () => this.needsPicture(),
        record: ({ param }) => {
          if (param === '1') this.needsPicture()
          this.isRecording = param === '1'
        },
        talk: ({ param }) => void (this.isTalking = param === '1'),
        defend: ({ param }) => void (this.isArmed = param === '1'),
        plz: ({ param, cmd }) => void (this.direction = param === '1' ? '←→↑↓'[cmd]! : ''),
        streamflow: () => this.bytes,
        currentframe: () => 'frame.jpg',
        playback: ({ param, record }) => this.playBack(param, record),
        seekplayback: ({ param }) => this.seek(param),
      },
      changed,
    )
  }

  /** Something happens without a request: the picture comes back, is lost, or a recording stops. */
  happen(code: number) {
    if (code <= codes.failed) this.isLive = code === codes.live
    else if (!this.recording) return
    else if (code === codes.playing || code === codes.paused) this.recording.isPaused = code === codes.paused
    else this.recording = undefined
    this.report(code)
  }

  close() {
    clearInterval(this.ticks)
  }

  private startLive() {
    this.recording = undefined
    this.isLive = true
    this.report(codes.live)
  }

  private stopLive() {
    if (!this.isLive) return
    this.isLive = false
    this.report(codes.stopped)
  }

  private needsPicture() {
    if (!this.isLive) throw new Refused('没有画面')
  }

  private playBack(param: string, record: string) {
    if (param === '3') this.recording = undefined
    if (param === '1') this.recording = { ...JSON.parse(record), position: 0, isPaused: false }
    if (!this.recording) return
    this.recording.isPaused = param === '0'
    this.report(param === '0' ? codes.paused : codes.playing)
  }

  private seek(time: string) {
    const [year, month, day, hour, minute, second] = time.match(/^\d{4}|\d\d/g)!.map(Number) as number[]
    const moment = new Date(year!, month! - 1, day, hour, minute, second).getTime()
    if (this.recording) this.recording.position = Math.round((moment - this.recording.startTime) / 1000)
  }

  private tick() {
    if (this.isLive) this.bytes += 180_000 + Math.round(40_000 * Math.random())
    const { recording } = this
    if (!recording || recording.isPaused) return
    recording.position++
    if (recording.startTime + recording.position * 1000 <= recording.stopTime) return
    this.recording = undefined
    this.report(codes.ended)
  }
}
