/*
 * Holds the products that devices are made from and the names, rooms and pictures those devices
 * get. The catalogue is the list from the configuration followed by the newer products, and its
 * order counts: the seed numbers the products of a panel in that order. The camera stays outside
 * the catalogue and is added by the seed itself. looks is read by product id first and by panel
 * after that.
 */
import { defaultCategoryCodeList, type ProductCatalogueEntry } from '@home/config/catalogue'

/** Products that only the server's catalogue has. */
const newer: ProductCatalogueEntry[] = [
  ['晾衣架', 'CDR00', '0ZVCR0000101', 'clothes-drying-rack-page'],
  ['智能插座', 'SP10', '0ZVSK0000101', 'smart-socket-page'],
  ['燃气阀门机械手', 'VA00', '0ZVVA0000101', 'gas-valve-page'],
  ['睡眠监测器', 'SS10', '0ZVSS1000101', 'SS10-page'],
  ['推窗器', 'SS11', '0ZVSS1100101', 'SS11-page'],
].map(([label, categoryCode, productId, component]) => ({
  label: label!,
  categoryCode: categoryCode!,
  productId: productId!,
  component: component!,
  hasScene: true,
}))

/** The central control screen that has everything: a gateway, a switch and thermostats. */
export const fullScreen = '0ZVGW0200004'

/**
 * The newer products come last, so the earlier ones keep their index within a panel. The full
 * screen is replaced by a copy with extendedField, which leaves the entry in the configuration as
 * it was.
 */
export const catalogue = [...defaultCategoryCodeList, ...newer].map(entry =>
  entry.productId === fullScreen
    ? { ...entry, extendedField: { hasGetaway: true, hasTemperatureController: true } }
    : entry,
)

/** A camera is known by its product id alone. */
export const camera = {
  label: '智能摄像机',
  categoryCode: 'IPC00',
  productId: '0ZVIPC000101',
  component: '',
  hasScene: false,
}

/**
 * The room has to match a room name of the family exactly, or the device ends up with an empty
 * roomId. The picture becomes part of a file name: 'switch' gives 'device-switch.png'. The names
 * matter too, since the scenes look up devices by them, and the order of the rows in looks decides
 * the order of the device list.
 */
type Look = [name: string, room: string, picture: string]

/**
 * Name of the first device of a panel, its room, and its picture (a row of the home app's device pictures).
 * Products with a name of their own have their own row.
 */
export const looks: Record<string, Look> = {
  'canelswitch-page': ['客厅开关', '客厅', 'switch'],
  'dimmerswitch-page': ['客厅调光灯', '客厅', 'dimmer'],
  'curtain-page': ['客厅窗帘', '客厅', 'curtain'],
  'air-conditioner-page': ['客厅空调', '客厅', 'air-conditioner'],
  'sceneswitch-page': ['玄关场景面板', '玄关', 'scene-switch'],
  'multifunction-page': ['主卧多功能面板', '主卧', 'multifunction'],
  'clothes-drying-rack-page': ['阳台晾衣架', '阳台', 'drying-rack'],
  'smart-socket-page': ['厨房插座', '厨房', 'socket'],
  'gas-valve-page': ['燃气阀门', '厨房', 'valve'],
  'nonIntegrated-cirtain-page': ['主卧双路窗帘', '主卧', 'curtain'],
  'curtainmotor-page': ['主卧窗帘电机', '主卧', 'curtain-motor'],
  'new-trend-page': ['客厅新风', '客厅', 'fresh-air'],
  'underfloor-heating-page': ['主卧地暖', '主卧', 'floor-heating'],
  'intelligentdoorlock-page': ['入户门锁', '玄关', 'lock'],
  'pushpulllock-page': ['推拉门锁', '玄关', 'push-pull-lock'],
  'doorcontact-page': ['入户门磁', '玄关', 'door-contact'],
  'humanmotion-page': ['走廊人体感应', '玄关', 'motion'],
  'humanpresence-page': ['书房存在感应', '书房', 'presence'],
  'humanbodymotion-page': ['主卧存在运动传感器', '主卧', 'presence'],
  'waterimmersion-page': ['厨房水浸', '厨房', 'water'],
  'smokealarm-page': ['厨房烟感', '厨房', 'smoke'],
  'gas-page': ['厨房燃气', '厨房', 'gas'],
  'emergencybutton-page': ['卧室紧急按钮', '主卧', 'emergency'],
  'temperaturesensor-page': ['书房温湿度', '书房', 'temperature'],
  'environmentaldetector-page': ['客厅环境探测器', '客厅', 'environment'],
  'environmentaldetectorco2-page': ['书房环境探测器', '书房', 'environment'],
  'SS10-page': ['睡眠监测器', '主卧', 'sleep'],
  'SS11-page': ['阳台推窗器', '阳台', 'window'],
  'getway-page': ['多模网关', '客厅', 'gateway'],
  'concentrator-page': ['温控集中器', '客厅', 'concentrator'],
  'centercontrolpanel-page': ['客厅中控屏', '客厅', 'screen'],
  'hwdevice-page': ['红外遥控器', '客厅', 'infrared'],
  'hwvirtualdevice-page': ['红外空调', '客厅', 'remote'],
  '0ZVIR000000E': ['红外电视', '客厅', 'remote'],
  '0ZVIR000010E': ['红外机顶盒', '客厅', 'remote'],
  '0ZVIR000020E': ['红外IPTV', '客厅', 'remote'],
  '0ZVIR000030E': ['红外投影仪', '客厅', 'remote'],
  '': ['门口摄像机', '玄关', 'camera'],
}
