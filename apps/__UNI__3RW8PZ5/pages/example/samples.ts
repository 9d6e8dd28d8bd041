/**
 * Constant sample data, mostly Chinese display texts, built once when the module loads. Whoever
 * imports it shares the same arrays and objects, so a change made in one place shows in the
 * others.
 */
export const tabs = [
  { name: 'tab栏1' },
  { name: 'tab栏2' },
  { name: '一个名字非常长的tab栏3' },
  { name: 'tab栏4' },
]

export const houses = [{ name: '翠湖花园1栋1单元101' }, { name: '翠湖花园2栋3单元1502' }]

export const track = [
  { title: '买家下单', status: '已完成', time: '2018-11-11', desc: '订单已提交' },
  {
    title: '卖家发货',
    status: '处理中',
    time: '2018-11-12',
    desc: '备注：包裹已由仓库发出，由于天气原因路上可能会比平时多花两三天时间，请留意手机短信和电话通知',
  },
]

export const steps = ['已提交', '待处理', '处理中', '已完成'].map(title => ({ title }))

/**
 * Spreading the string yields one entry per character: nine options, from 选项一 to 选项九.
 */
export const options = [...'一二三四五六七八九'].map(number => `选项${number}`)

/**
 * The id is the position within one list, so it starts at 0 again in the next group and can't tell
 * entries of two groups apart.
 */
const entries = (...names: string[]) => names.map((name, id) => ({ id, name, select: false }))

export const defects = [
  {
    name: '设备房巡检问题',
    list: entries(
      '配电环境、风险问题',
      '消防类设备房环境、风险问题',
      '生活水泵房环境、风险问题',
      '电梯机房环境、发现问题',
    ),
  },
  { name: '设备巡检问题', list: entries('风险问题', '发现问题') },
]

export const people = [
  { id: 1, name: 'test1', age: 20, sex: '男', hobby: '玩游戏', address: 'Dravon' },
  { id: 2, name: 'test2', age: 40, sex: '男', hobby: '玩游戏', address: 'Dravon' },
]
