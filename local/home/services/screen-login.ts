import { catalogue, fullScreen } from '../tables/products'
import { pictureUrl } from '../records'
import { makeDevice } from '../tables/seed'
import { found, Refusal, type Services } from './service'

/** A screen needs a moment to join the family after the user has let it in. */
const joinTime = 1500

const bindCodes: Record<string, string> = { SCREEN1: '2468' }

const product = catalogue.find(({ productId }) => productId === fullScreen)!

/** Central control screens that show a code and wait to be let into a family. */
export const screenLoginServices: Services = {
  'GET /device/v1/app/product/sn/info'({ world, values }) {
    if (!(values.deviceUuid in bindCodes)) throw new Refusal('产品不存在')
    const icon = pictureUrl(makeDevice(world, world.families[0]!, product))
    return { icon, name: product.label }
  },

  'POST /device/v1/check/bind/code'({ world, values: { sn, bindCode, spaceId } }) {
    const family = found(world.family(spaceId), '家庭')
    if (!bindCode || bindCodes[sn] !== bindCode) throw new Refusal('二维码已失效')
    world.later(joinTime, () => {
      const known = world.devices.find(({ deviceUuid }) => deviceUuid === sn)
      if (known) world.removeDevice(known)
      world.addDevice({ ...makeDevice(world, family, product), deviceName: '新中控屏', deviceUuid: sn })
      world.emit('message', `/smart-home-device/${sn}/central/control/screen/notify`, {
        method: 'addSuccess',
      })
    })
  },
}
