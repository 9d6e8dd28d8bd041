/** One key of an appliance: its label, its name and its infrared code, such as "0x0B". */
export interface IrKeyEntry {
  title: string
  key: string
  value: string
}

type Row = [title: string, key: string, code: number]

const keyTable = (...rows: Row[]): IrKeyEntry[] =>
  rows.map(([title, key, code]) => ({
    title,
    key,
    value: `0x${code.toString(16).toUpperCase().padStart(2, '0')}`,
  }))

/** The keys 1 to 9, whose codes follow one another. */
const digits = (first: number) => [...'123456789'].map((digit, index): Row => [digit, digit, first + index])

/** In each table the keys stand in the order in which they are learned. */
export const tvList = keyTable(
  ['电源', 'dianyuan', 0x01],
  ['菜单', 'caidan', 0x03],
  ['上', 'shang', 0x0b],
  ['左', 'zuo', 0x0d],
  ['OK', 'ok', 0x0f],
  ['右', 'you', 0x0e],
  ['下', 'xia', 0x0c],
  ['音量+', 'yinliangjia', 0x07],
  ['音量-', 'yinliangjian', 0x08],
  ['返回', 'fanhui', 0x04],
  ['首页', 'shouye', 0x05],
  ['频道+', 'pindaojia', 0x09],
  ['频道-', 'pindaojian', 0x0a],
  ...digits(0x10),
  ['-/--', 'gang', 0x1b],
  ['0', '0', 0x19],
  ['#', 'jinghao', 0x1a],
  ['信号源', 'xinhaoyuan', 0x02],
  ['静音', 'jingyin', 0x06],
)

export const settopboxList = keyTable(
  ['电源', 'dianyuan', 0x01],
  ['菜单', 'caidan', 0x06],
  ['上', 'shang', 0x07],
  ['左', 'zuo', 0x09],
  ['确认', 'ok', 0x0b],
  ['右', 'you', 0x0a],
  ['下', 'xia', 0x08],
  ['音量+', 'yinliangjia', 0x02],
  ['音量-', 'yinliangjian', 0x03],
  ['返回', 'fanhui', 0x0c],
  ['频道+', 'pindaojia', 0x04],
  ['频道-', 'pindaojian', 0x05],
  ...digits(0x0f),
  ['-/--', 'gang', 0x19],
  ['0', '0', 0x18],
  ['#', 'jinghao', 0x28],
  ['静音', 'jingyin', 0x0d],
  ['回看', 'huikan', 0x0e],
)

export const iptvList = keyTable(
  ['电源', 'dianyuan', 0x01],
  ['上', 'shang', 0x05],
  ['左', 'zuo', 0x07],
  ['OK', 'ok', 0x09],
  ['右', 'you', 0x08],
  ['下', 'xia', 0x06],
  ['音量+', 'yinliangjia', 0x02],
  ['音量-', 'yinliangjian', 0x03],
  ['返回', 'fanhui', 0x0a],
  ['首页', 'shouye', 0x0b],
  ...digits(0x0d),
  ['0', '0', 0x16],
  ['设置', 'shezhi', 0x0c],
  ['菜单', 'caidan', 0x04],
)

export const projectorList = keyTable(
  ['电源', 'dianyuan', 0x01],
  ['菜单', 'caidan', 0x02],
  ['上', 'shang', 0x04],
  ['左', 'zuo', 0x06],
  ['OK', 'ok', 0x08],
  ['右', 'you', 0x07],
  ['下', 'xia', 0x05],
  ['音量+', 'yinliangjia', 0x09],
  ['返回', 'fanhui', 0x03],
  ['音量-', 'yinliangjian', 0x0a],
  ...digits(0x0d),
  ['-/--', 'gang', 0x18],
  ['0', '0', 0x16],
  ['#', 'jinghao', 0x17],
  ['放大', 'fangda', 0x0b],
  ['缩小', 'suoxiao', 0x0c],
)

/** The code of a key as the byte that a remote's data point takes. */
export const codeByte = ({ value }: IrKeyEntry) => parseInt(value.slice(-2), 16)
