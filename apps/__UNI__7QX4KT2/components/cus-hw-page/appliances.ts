import { iptvList, projectorList, settopboxList, tvList, type IrKeyEntry } from './keys'

/** Keys by name and their captions, from top to bottom. */
type Column = string[]

/** Where a remote shows which keys. Keys that the appliance's table lacks stand there without a function. */
export interface Face {
  /** Above the ring of directions. */
  top: Column[]
  /** Below it. */
  middle: Column[]
  /** The number pad, three keys a row. */
  pad: string[]
  /** What a touch does while keys are learned: a long press chooses the key, or a tap says what to do instead. */
  study?: 'choose' | 'explain'
}

export interface Appliance {
  /** Product of the remote that the cloud makes of it. */
  pid: string
  keys: IrKeyEntry[]
  /** An air conditioner has no keys: its remote sets a state. */
  face?: Face
}

const power = ['dianyuan', '电源']
const televisionPower = ['dianyuandianshi', '电视电源']
const menu = ['caidan', '菜单']
const moves = ['fanhui', '返回', 'shouye', '主页']
const columns = [['yinliangjia', '音量', 'yinliangjian'], moves, ['pindaojia', '频道', 'pindaojian']]
const digits = [...'123456789']
const fullPad = [...digits, 'gang', '0', 'jinghao']

/** What an infrared hub can drive, by the type id of the cloud's appliance list. */
export const irRemoteTypes: Record<string, Appliance> = {
  1: { pid: '0ZVSP0500508', keys: [] },
  2: {
    pid: '0ZVIR000000E',
    keys: tvList,
    face: { top: [power, menu], middle: columns, pad: fullPad, study: 'choose' },
  },
  3: {
    pid: '0ZVIR000010E',
    keys: settopboxList,
    face: { top: [power, televisionPower, menu], middle: columns, pad: fullPad },
  },
  7: {
    pid: '0ZVIR000020E',
    keys: iptvList,
    face: { top: [power, televisionPower, ['jingyin', '静音']], middle: columns, pad: [...digits, '0'] },
  },
  8: {
    pid: '0ZVIR000030E',
    keys: projectorList,
    face: {
      top: [power, menu],
      middle: [['yinliangjia', '音量'], moves, ['yinliangjian', '音量']],
      pad: fullPad,
      study: 'explain',
    },
  },
}

/** The appliance behind a product; nothing for products that are no infrared remotes. */
export const applianceOf = (productId?: string) =>
  Object.values(irRemoteTypes).find(({ pid }) => pid === productId)
