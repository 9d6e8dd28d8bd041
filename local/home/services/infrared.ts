import { deviceItem } from '../records'
import type { Infrared } from '../infrared'
import type { Services } from './service'

const types = { 1: '空调', 2: '电视', 3: '机顶盒', 7: 'IPTV', 8: '投影仪' }

/** Brand → how it is spoken. */
const names = {
  安禾: 'anhe',
  白桦: 'baihua',
  北屿: 'beiyu',
  晨野: 'chenye',
  池月: 'chiyue',
  东篱: 'dongli',
  枫桥: 'fengqiao',
  谷雨: 'guyu',
  禾木: 'hemu',
  鹤川: 'hechuan',
  锦溪: 'jinxi',
  空山: 'kongshan',
  岚石: 'lanshi',
  林间: 'linjian',
  明湖: 'minghu',
  南枝: 'nanzhi',
  鸥岛: 'oudao',
  平沙: 'pingsha',
  青梧: 'qingwu',
  润田: 'runtian',
  松涛: 'songtao',
  听泉: 'tingquan',
  望舒: 'wangshu',
  溪云: 'xiyun',
  雁回: 'yanhui',
  竹里: 'zhuli',
  '7号仓': '',
}

const brands = Object.entries(names).map(([bn, pinyin], index) => ({
  id: String(index + 1),
  bn,
  ...(pinyin && { pinyin }),
}))

/** Each brand has three models of every kind; the last brand has none. */
const librariesOf = (type: string, { id, bn }: (typeof brands)[number]) =>
  [1, 2, 3].map(model => ({ id: `${type}-${id}-${model}`, bn: `${bn} ${type}0${model}` }))

const libraries = (type: string) => brands.slice(0, -1).flatMap(brand => librariesOf(type, brand))

/** "/device/v1/hw/…": code libraries, what the infrared hub hears and sends, and the remotes that come of it. */
export const infraredServices = (infrared: Infrared): Services => ({
  'GET /device/v1/hw/device/list': () =>
    Object.entries(types).map(([id, deviceName]) => ({ id, deviceName })),

  'GET /device/v1/hw/top/brand/list': () => brands.slice(2, 8),

  'GET /device/v1/hw/brand/list'() {
    const byInitial: Record<string, typeof brands> = {}
    for (const brand of brands) (byInitial[brand.pinyin?.[0]!.toUpperCase() ?? '#'] ??= []).push(brand)
    return byInitial
  },

  'GET /device/v1/hw/start/matching': () => infrared.startMatching(),

  'GET /device/v1/hw/matching/list': ({ values }) =>
    infrared.matches(libraries(values.deviceType).slice(3, 6)),

  'GET /device/v1/hw/model/list': ({ values: { deviceType, modelName } }) =>
    libraries(deviceType).filter(({ bn }) => bn.toLowerCase().includes(modelName.toLowerCase())),

  'GET /device/v1/hw/model/list/by/brand'({ values: { deviceType, brandId } }) {
    const brand = brands.slice(0, -1).find(({ id }) => id === brandId)
    return brand ? librariesOf(deviceType, brand) : []
  },

  'POST /device/v1/hw/control'({ values: { kfid, key } }) {
    infrared.sent.push([kfid, key])
  },

  'GET /device/v1/hw/send': ({ values: { deviceId, deviceType, kfid, name } }) =>
    infrared.makeRemote(deviceId, deviceType, kfid, name),

  'POST /device/v1/hw/model/study': ({ world, values }) => ({
    skfid: `${values.deviceType}-${world.newId()}`,
  }),

  'POST /device/v1/hw/key/study': ({ values: { kfid, keyId } }) => infrared.learn(kfid, keyId),

  'GET /device/v1/hw/study/over': ({ values: { skfid, deviceId, name } }) =>
    infrared.makeRemote(deviceId, skfid.split('-')[0], skfid, name),

  'POST /device/v1/device/network/result/new': ({ values }) =>
    infrared.joinedBelow(values.deviceId).map(deviceItem),

  'POST /device/v1/device/confirm/list/new'({ values }) {
    for (const { deviceId, ...wishes } of values.subDeviceList) infrared.confirm(deviceId, wishes)
  },
})
