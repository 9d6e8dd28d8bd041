/*
 * Builds the data points a new device starts with. Small builders stack on one another: reading
 * makes the plain object, toggle turns control on, and number and choice start from toggle and add
 * a range or an enumList. The rows combine them by panel or product, and dataPoints picks a row
 * and calls it. Rows are functions, so a call makes new point objects and may use helpers declared
 * further down. Within a row a dpid must stay unique, because scenes and reports find a point by
 * it.
 */
import type { DataPoint, DpValue } from '@home/store/types'
import { camera } from './products'

type Choices = [value: DpValue, text: string][]

/** A value that the application may set. */
const toggle = (dpid: number, property: string, name: string, value = false): DataPoint => ({
  ...reading(dpid, property, name, value),
  control: true,
})

/** A value that only the device changes. */
const reading = (
  dpid: number,
  property: string,
  name: string,
  value: DpValue,
  scale?: number,
): DataPoint => ({
  dpid,
  property,
  propertyName: name,
  propertyAnotherName: name,
  value,
  control: false,
  ...(scale && { scale }),
})

/**
 * The false that toggle puts in as value is replaced here, so value has to come after the spread.
 * The value, min and max share one unit: a temperature of 260 goes with 160 to 300 and scale 10.
 * The start value is not checked against the range, which lets 'dev_reboot' begin at -1 outside
 * [0, 0].
 */
const number = (
  dpid: number,
  property: string,
  name: string,
  value: number,
  [min, max]: [number, number],
  { step = 1, scale = 1 } = {},
): DataPoint => ({ ...toggle(dpid, property, name), value, min, max, step, scale })

/**
 * Turns the [value, text] pairs into enumList entries in the same order. The start value is one of
 * the pair values, not a position in the list: 'fan_speed_enum' starts at 5, which is the first
 * entry there. A point that must not be set needs control: false after the spread, as
 * 'battery_state' does.
 */
const choice = (
  dpid: number,
  property: string,
  name: string,
  value: DpValue,
  choices: Choices,
): DataPoint => ({
  ...toggle(dpid, property, name),
  value,
  enumList: choices.map(([value, text]) => ({ value, text })),
})

/**
 * The tuple type is needed: without it this would be number[], which number does not accept as its
 * range.
 */
const percent: [number, number] = [0, 100]
/**
 * Open, stop and close. Scenes and group controls rely on these numbers; they close a curtain by
 * writing 2.
 */
const motions: Choices = [
  [0, '打开'],
  [1, '停止'],
  [2, '关闭'],
]
/**
 * Here the value is the number of hours itself and 0 cancels, so hours(6) gives seven entries, 0
 * to 6. hourChoices counts differently.
 */
const hours = (count: number): Choices => [
  [0, '取消'],
  ...Array.from({ length: count }, (_, index): [number, string] => [index + 1, `${index + 1}小时`]),
]
const countdown = (dpid: number) => choice(dpid, 'countdown_set', '倒计时', 0, hours(6))
const battery = (dpid: number, value = 86) => reading(dpid, 'battery_percentage', '电池电量', value)
const tamper = (dpid: number) => reading(dpid, 'tamper_state', '防拆报警', false)
/** What a switch does when the power comes back. */
const powerOn = (dpid: number, property: string, value = 0, name = '') =>
  choice(dpid, property, `${name}上电状态`, value, [
    [0, '断电'],
    [1, '通电'],
    [2, '记忆'],
  ])
/**
 * Made once when the module loads, so choice and toggle must be declared above it. Rows put in a
 * copy with { ...lightMode }; with the object itself, a new value on one device would show on the
 * others.
 */
const lightMode = choice(50, 'light_mode', '指示灯', 1, [
  [0, '关闭'],
  [1, '开关'],
  [2, '位置'],
])
const keys = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

/**
 * Takes two dpids in a row, and the property names carry the first of them: curtain(4, ...) makes
 * 'control_4' on 4 and 'percent_control_4' on 5. The motor starts at 1, stopped.
 */
const curtain = (control: number, name: string, position: number) => [
  choice(control, `control_${control}`, name, 1, motions),
  number(control + 1, `percent_control_${control}`, `${name}位置`, position, percent),
]

/**
 * The dpid is part of the property name. Together with the + 2 in motor, two motors interleave
 * without a clash: motor(8) takes 8 and 10, motor(9) takes 9 and 11, beside 1, 2, 4 and 5 of the
 * curtains.
 */
const direction = (dpid: number) =>
  choice(dpid, `direction_${dpid}`, '电机转向', 0, [
    [0, '正向'],
    [1, '反向'],
  ])

/** How the motor of a curtain turns, and how many seconds it takes for the whole way. */
const motor = (dpid: number) => [
  direction(dpid),
  number(dpid + 2, `quick_calibration_${dpid}`, '快捷校准', 20, [10, 900]),
]

/**
 * Brightness begins at 1, because off is the matter of the switch beside it. dimmer(7, ...) makes
 * 'switch_led_7' on 7 and 'bright_value_7' on 8.
 */
const dimmer = (first: number, name: string, brightness: number) => [
  toggle(first, `switch_led_${first}`, name, true),
  number(first + 1, `bright_value_${first}`, `${name}亮度`, brightness, [1, 100]),
]

/** A care function of the drying rack: its switch, its countdown and what is left of it. */
const care = (dpid: number, names: string[], text: string) => [
  toggle(dpid, names[0]!, text),
  choice(dpid + 10, names[1]!, text, 1, hourChoices),
  choice(dpid + 20, names[2]!, text, 1, hourChoices),
  reading(dpid + 30, names[3]!, `${text}剩余`, 0),
  reading(dpid + 40, names[4]!, `${text}剩余`, 0),
]
/**
 * The value is one less than the hours, and 12 cancels, so the start value 1 in care means two
 * hours. The five points of care lie ten apart: care(5, ...) takes 5, 15, 25, 35 and 45. The
 * starts 5, 6 and 7 therefore never meet, and a start ten higher than another would.
 */
const hourChoices: Choices = [
  [0, '1小时'],
  [1, '2小时'],
  [2, '3小时'],
  [12, '取消'],
]

/**
 * The data points of a new device, by the panel that shows it; a product that differs has a row of its own.
 * `index` tells the products of one panel apart.
 */
const rows: Record<string, (index: number) => DataPoint[]> = {
  'canelswitch-page'(index) {
    // The number of keys goes round with the index: 3, 1, 2, 4, then 3 again. The offsets leave
    // room for four keys: switches on 1 to 4, countdowns on 7 to 10, power-on states on 29 to 32
    // and the indicator light on 50. A fifth key would still fit, but a seventh would run into the
    // countdowns.
    const switches = keys([3, 1, 2, 4][index % 4]!)
    return [
      ...switches.map(key => toggle(key, `switch_${key}`, `开关${key}`, key === 1)),
      // Seconds until the switch changes by itself.
      ...switches.map(key => reading(key + 6, `countdown_${key}`, `开关${key}倒计时`, 0)),
      ...switches.map(key => powerOn(key + 28, `relay_status_${key}`, 0, `开关${key}`)),
      { ...lightMode },
    ]
  },
  'sceneswitch-page': index => keys((index % 3) + 2).map(key => toggle(key, `scene_${key}`, `按键${key}`)),
  'dimmerswitch-page': index => [
    ...dimmer(1, '主灯', 60),
    ...(index % 2 ? [] : [number(24, 'temp_value', '冷暖', 400, [0, 1000]), ...dimmer(7, '灯带', 35)]),
    powerOn(14, 'relay_status', 2),
    { ...lightMode },
  ],
  'multifunction-page': () =>
    keys(4).flatMap(key => [
      toggle(key + 23, `switch_${key}`, `开关${key}`, key === 1),
      toggle(key + 10, `scene_${key}`, `场景键${key}`),
      {
        ...choice(key + 17, `mode_${key}`, `按键${key}模式`, key > 2 ? 1 : 0, [
          [0, '普通开关'],
          [1, '场景开关'],
        ]),
        extra: { switchDpId: key + 23, sceneDpId: key + 10 },
      },
      powerOn(key + 38, `relay_status_${key}`, key % 3, `开关${key}`),
    ]),
  'smart-socket-page': () => [toggle(1, 'switch_1', '插座', true), countdown(9), powerOn(27, 'relay_status')],
  'gas-valve-page': () => [toggle(1, 'switch_1', '机械手', true)],
  'curtain-page': index => [
    ...curtain(1, '布帘', 70),
    ...motor(8),
    ...(index % 2 ? [...curtain(4, '纱帘', 20), ...motor(9)] : []),
  ],
  'nonIntegrated-cirtain-page': () => [...curtain(1, '左窗帘', 70), ...curtain(4, '右窗帘', 20)],
  'curtainmotor-page': () => [
    choice(1, 'control', '电机', 1, motions),
    number(2, 'percent_control', '目标位置', 30, percent),
    reading(3, 'percent_state', '当前位置', 30),
    direction(5),
  ],
  'air-conditioner-page': () => [
    toggle(1, 'switch', '开关', true),
    number(2, 'temp_set', '温度设置', 260, [160, 300], { scale: 10 }),
    reading(3, 'temp_current', '室内温度', 275, 10),
    choice(4, 'mode', '模式', 2, [
      [1, '自动'],
      [2, '制冷'],
      [3, '制热'],
      [4, '除湿'],
      [5, '送风'],
    ]),
    choice(5, 'fan_speed_enum', '风速', 5, [
      [5, '自动'],
      [6, '低风'],
      [7, '中风'],
      [8, '高风'],
    ]),
    reading(18, 'humidity_current', '湿度', 52),
    countdown(19),
  ],
  'new-trend-page': () => [
    toggle(1, 'switch', '开关', true),
    reading(8, 'humidity', '湿度', 48),
    reading(9, 'temp', '温度', 246, 10),
    reading(11, 'filter_life', '滤网寿命', 73),
    countdown(19),
    choice(27, 'fan_speed', '风速', 1, [
      [0, '自动'],
      [1, '低'],
      [2, '中'],
      [3, '高'],
    ]),
  ],
  'underfloor-heating-page': () => [
    toggle(1, 'switch', '开关', true),
    choice(2, 'mode', '模式', 0, [
      [0, '手动'],
      [1, '居家'],
      [2, '离家'],
      [3, '自动'],
    ]),
    number(16, 'temp_set', '温度设置', 220, [50, 350], { step: 5, scale: 10 }),
    countdown(19),
    reading(24, 'temp_current', '当前温度', 205, 10),
  ],
  'doorcontact-page': () => [reading(1, 'doorcontact_state', '门窗状态', false), battery(2), tamper(4)],
  'humanmotion-page': () => [reading(1, 'pir_state', '人体感应', 1), battery(4), tamper(5)],
  'humanpresence-page': () => [
    reading(1, 'presence_state', '人体存在', 1),
    number(2, 'reaction_range', '反应范围', 4, [0, 9]),
  ],
  'waterimmersion-page': () => [reading(1, 'watersensor_state', '水浸状态', 0), battery(4)],
  'smokealarm-page': () => [reading(1, 'smoke_sensor_status', '烟感状态', 0), battery(15)],
  'gas-page': () => [reading(1, 'gas_sensor_status', '燃气状态', 0)],
  'emergencybutton-page': () => [reading(1, 'sos_state', '紧急呼叫', false), battery(3, 58)],
  'humanbodymotion-page': () => presence(),
  '0ZVSS070000C': () => [
    ...presence(),
    toggle(9, 'light_switch', '感应灯', true),
    choice(10, 'light_mode', '感应灯状态', 1, [
      [0, '有人保持开启'],
      [1, '无人延时关闭'],
    ]),
    number(11, 'light_keep_time', '有人保持开启时间', 60, [0, 120]),
    number(12, 'light_delay_time', '无人延时关闭时间', 30, [0, 120]),
  ],
  'SS10-page': () => [reading(1, 'state', '状态', 0)],
  'SS11-page': () => [
    choice(1, 'control', '推窗器', 1, motions),
    number(2, 'percent_control', '开度', 40, percent),
    battery(3),
  ],
  'temperaturesensor-page': () => [
    reading(1, 'va_temperature', '温度', 235, 10),
    reading(2, 'va_humidity', '湿度', 456, 10),
    battery(4),
  ],
  'environmentaldetector-page': () => air(),
  'environmentaldetectorco2-page': () => [...air(), reading(4, 'co2_value', 'CO2', 620)],
  // What the screen shows of the family, as lists in JSON; a new one shows everything.
  'centercontrolpanel-page': () => [
    { ...toggle(1, 'scene_list', '场景'), value: undefined as never },
    { ...toggle(2, 'device_list', '设备'), value: undefined as never },
  ],
  'getway-page': () => [
    reading(2, 'GW_IP', 'IP地址', '192.168.1.20'),
    toggle(300, 'maintenance_log', '运维日志'),
    toggle(301, 'log_upload', 'LOG信息'),
  ],
  // The camera has an empty component, so its row can only be found by product id.
  [camera.productId]: () => [
    choice(1, 'detection_type', '检测类型', 0, [
      [0, '画面变化检测'],
      [1, '智能人体检测'],
    ]),
    choice(2, 'detection_sensitivity', '检测灵敏度', 1, [
      [0, '低'],
      [1, '中'],
      [2, '高'],
    ]),
    choice(3, 'warn_type', '提醒方式', 2, [
      [0, '高静音'],
      [1, '提示音'],
      [2, '静音'],
    ]),
    toggle(4, 'dev_reminder', '语音提示', true),
    toggle(5, 'Intelligent_tracking', '人形追踪'),
    toggle(6, 'dev_led', '状态灯', true),
    toggle(7, 'picture_flip', '画面翻转'),
    reading(8, 'storage_medium_size', '存储卡容量', 64),
    number(9, 'storage_medium_init', '存储卡状态', 2, [0, 3]),
    number(10, 'record_mode', '录像形式', 0, [0, 1]),
    number(11, 'dev_reboot', '重启', -1, [0, 0]),
  ],
  'pushpulllock-page': () => [
    toggle(216, 'cat_eye_maintenance_switch', '设备保活'),
    {
      ...choice(11, 'battery_state', '电池状态', 'medium', [
        ['high', '高'],
        ['medium', '中'],
        ['low', '低'],
      ]),
      control: false,
    },
  ],
  'clothes-drying-rack-page': () => [
    toggle(1, 'switch', '晾衣架', true),
    choice(2, 'control', '升降', 2, [
      [0, '上升'],
      [1, '下降'],
      [2, '停止'],
    ]),
    reading(3, 'position', '位置', 0),
    toggle(4, 'light', '灯光'),
    ...care(
      5,
      ['disinfection', 'disinfection_set', 'disinfection_run_set', 'disinfect_left', 'disinfect_run_left'],
      '消毒',
    ),
    ...care(6, ['wind_dry', 'wind_dry_set', 'wind_dry_run_set', 'wind_left', 'wind_run_left'], '风干'),
    ...care(7, ['drying', 'hot_dry_set', 'hot_dry_run_set', 'hot_left', 'hot_run_left'], '烘干'),
  ],
  'hwvirtualdevice-page': () => [number(1, 'key_code', '按键', 0, [0, 255])],
  '0ZVSP0500508': () => [
    toggle(1, 'power_switch', '开关'),
    number(2, 'temp_set', '温度', 24, [16, 30]),
    number(4, 'mode', '模式', 1, [1, 5]),
    number(5, 'fan_speed_enum', '风速', 5, [5, 8]),
  ],
}

/**
 * Shared by two rows, one of which adds the sensing light on dpids 9 to 12. Being a function, it
 * gives each device points of its own; new points here must keep clear of those four numbers.
 */
const presence = () => [
  reading(1, 'presence_state', '感应状态', 2),
  choice(2, 'sensitivity', '灵敏度', 1, [
    [0, '低'],
    [1, '中'],
    [2, '高'],
  ]),
  reading(3, 'illuminance_value', '光照度', 320),
  number(4, 'absence_time', '无人判断时间', 60, [1, 7200]),
  number(5, 'presence_time', '有人进入时间', 5, [1, 600]),
  toggle(6, 'distance_detection', '距离检测', true),
  number(8, 'near_boundary', '近场边界', 3, [1, 5]),
]

/**
 * The CO2 detector adds dpid 4 to these, so 4 has to stay free here.
 */
const air = () => [
  reading(2, 'temp_current', '温度', 237, 10),
  reading(3, 'humidity_value', '湿度', 55, 1),
  reading(7, 'pm25_value', 'PM2.5', 18),
  reading(10, 'illuminance_value', '照度', 410),
]

/**
 * A row under the product id wins over the row of the panel. Without either, the device gets an
 * empty list, as happens for 'concentrator-page'; callers that need a certain point have to reckon
 * with that. The index only changes rows that read it, such as the number of keys or whether a
 * curtain has a second layer.
 */
export function dataPoints({ productId, component }: { productId: string; component: string }, index = 0) {
  const row = rows[productId] ?? rows[component]
  return row?.(index) ?? []
}

/** The backlight is a data point beside the others. */
export const backlight = (component: string): DataPoint | undefined =>
  ['canelswitch-page', 'dimmerswitch-page', 'sceneswitch-page', 'multifunction-page'].includes(component)
    ? toggle(101, 'backlight_switch', '背光开关', true)
    : undefined
