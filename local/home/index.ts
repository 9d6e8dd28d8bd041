import { join, resolve } from 'node:path'
import type { FastifyInstance } from 'fastify'
import { pagesConfig } from '@home/router/pages'
import { drawPicture, readPictures } from '../../scripts/pictures'
import type { Faults } from '../faults'
import type { Phone } from '../handset'
import type { Launcher } from '../launch'
import { withNulls } from '../nulls'
import { startBroker } from './network/broker'
import { startGateways } from './network/gateways'
import { startCameras } from './network/cameras'
import { findDevice, happenings, hostEvents } from './happenings'
import { Infrared } from './infrared'
import { Intercom } from './intercom'
import { homeWifi, NewGateway } from './network/new-gateway'
import { platformPages } from './platform-login'
import { Replacements } from './replacements'
import { checkRights } from './rights'
import { startAutomations } from './scenes'
import { seed } from './tables/seed'
import { Refusal, type Services } from './services/service'
import { accountServices } from './services/account'
import { alarmServices } from './services/alarms'
import { bindingServices } from './services/bindings'
import { cameraServices } from './services/camera'
import { deviceServices } from './services/device'
import { deviceCareServices } from './services/device-care'
import { familyServices } from './services/family'
import { groupServices } from './services/group'
import { groupControlServices } from './services/group-control'
import { infraredServices } from './services/infrared'
import { intercomServices } from './services/intercom'
import { lockServices } from './services/lock'
import { memberServices } from './services/member'
import { multiControlServices } from './services/multi-control'
import { mqttServices } from './services/mqtt'
import { notificationServices } from './services/notification'
import { otaServices } from './services/ota'
import { platformServices } from './services/platforms'
import { provisioningServices } from './services/provisioning'
import { replacementServices } from './services/replacement'
import { sceneServices } from './services/scene'
import { sceneDeviceServices } from './services/scene-devices'
import { sceneKeyServices } from './services/scene-keys'
import { screenLoginServices } from './services/screen-login'
import { spaceServices } from './services/space'
import { switchLogServices } from './services/switch-log'
import { taskServices } from './services/task'
import { Tasks } from './tasks'
import { mixIds } from './wire'

/** The home world with its broker and its gateways, ready to start the home app for its users. */
export async function createHome(faults: Faults) {
  const world = seed()
  startAutomations(world)
  startCameras(world)
  const broker = await startBroker(world, faults)
  const gateways = await startGateways(world)
  const infrared = new Infrared(world)
  const intercom = new Intercom(world)
  const newGateway = new NewGateway(world)
  const replacements = new Replacements(world)
  const tasks = new Tasks(world)
  // By their ids: whoever tries the application may rename or remove them.
  const [testIntercom, testDevice] = ['推拉门锁', '客厅开关'].map(name => world.device(name)!.deviceId)
  const launcher: Launcher = {
    users: world.users,
    pages: pagesConfig.map(({ path }) => path),
    launch: (user, path) => ({ query: { token: world.newToken(user) }, extraData: { env: 'develop' }, path }),
    settings: origin => ({
      HOME_DEVELOP_HOST: `${origin}/cloud/home`,
      HOME_DEVELOP_DOCUMENTS: `${origin}/cloud/home/documents/`,
      HOME_FILING_NUMBER: '粤ICP备00000000号',
      HOME_FILING_SITE: 'https://filing.example',
      HOME_PRODUCT_PICTURES: `${origin}/cloud/home/icons/`,
      HOME_INTERCOM_SERVICE: `${origin}/cloud/home`,
      HOME_INTERCOM_APPLICATION: 'local',
      HOME_TEST_CAMERA: 'local-camera',
      HOME_TEST_INTERCOM: testIntercom!,
      HOME_TEST_GATEWAY: gateways.addresses[0]?.host ?? '',
      HOME_TEST_DEVICE: testDevice!,
      HOME_WIFI_PASSWORD: homeWifi.password,
    }),
    answer(event, data, user) {
      if (event === 'event_app_token_get') return JSON.stringify({ token: world.newToken(user) })
      if (event === 'page_app_device_add') return findDevice(world, data as { homeId: string }, user)
      return undefined
    },
    happenings: {
      ...happenings(world),
      'Press a key of an old remote'() {
        infrared.press()
        return 'The infrared hub has heard it'
      },
      'Carry the new gateway away'() {
        newGateway.isNear = false
        return 'The new gateway is out of reach'
      },
      'Bring the new gateway back'() {
        newGateway.isNear = true
        return 'The new gateway is near'
      },
      'Link the voice assistant'(user) {
        world.assistantUsers.add(user)
        return 'The voice assistant is linked'
      },
    },
    hostEvents: hostEvents(world),
  }
  return {
    ...launcher,
    world,
    infrared,
    intercom,
    newGateway,
    replacements,
    tasks,
    broker,
    gateways: gateways.addresses,
    async close() {
      world.close()
      gateways.close()
      await broker.close()
    },
  }
}

export type Home = Awaited<ReturnType<typeof createHome>>

/** The file of a service is named after the first part of its path. */
const services: Services = {
  ...alarmServices,
  ...bindingServices,
  ...cameraServices,
  ...deviceCareServices,
  ...deviceServices,
  ...familyServices,
  ...groupServices,
  ...groupControlServices,
  ...lockServices,
  ...memberServices,
  ...mqttServices,
  ...otaServices,
  ...sceneServices,
  ...sceneDeviceServices,
  ...sceneKeyServices,
  ...screenLoginServices,
  ...spaceServices,
}

/** What may be zero: the answer itself, and these fields. */
const counts = /^$|^total$|(Size|Number|Amount|Count|Day)$/

/** The home cloud. Every answer is {code, msg, data}; only code 0 is a success. */
export default async function homeCloud(
  app: FastifyInstance,
  {
    home: { world, infrared, intercom, newGateway, replacements, tasks },
    phone,
  }: { home: Home; phone: Phone },
) {
  world.on(
    'deviceList',
    (_spaceId, action) => action === 'add' && void phone.send('event_uni_device_list', {}),
  )

  intercom.onVisit = (room, isThere) => phone.meetInRoom(room, isThere)

  mixIds(app)
  for (const [row, answer] of Object.entries({
    ...services,
    ...accountServices(world, (to, text) => phone.note('sms', { to, text })),
    ...infraredServices(infrared),
    ...platformServices(world),
    ...intercomServices(intercom),
    ...provisioningServices(newGateway),
    ...replacementServices(replacements),
    ...notificationServices(world),
    ...switchLogServices(world),
    ...multiControlServices(world),
    ...taskServices(tasks),
  })) {
    const [method, url, inQuery] = row.split(/[ ?]/) as [string, string, string?]
    const isNamedByPath = method === 'DELETE' && url.includes(':')
    app.route({
      method,
      url,
      handler: async (request, reply) => {
        const user = world.userOf(request.headers.authorization?.replace('Bearer ', ''))
        if (!user) return reply.code(424).send({ code: 424, msg: '用户凭证已过期', data: null })
        const body = request.body as object
        if (body && (isNamedByPath || JSON.stringify(body) === '{}'))
          return reply.code(400).send({ code: 400, msg: '请求不应包含内容', data: null })
        const query = request.query as Record<string, unknown>
        const named = inQuery?.split('&').map(name => [name, query[name]]) ?? []
        const given = method === 'GET' ? query : { ...body, ...Object.fromEntries(named) }
        const values = { ...given, ...(request.params as object) }
        try {
          const call = { world, user, values, body }
          checkRights(`${method} ${url}`, call, tasks)
          const data = withNulls(await answer(call), counts)
          return { code: 0, msg: method === 'GET' ? 'success' : '操作成功', data }
        } catch (error) {
          if (!(error instanceof Refusal)) throw error
          return { code: 1, msg: error.message, data: null }
        }
      },
    })
  }

  app.get('/app/appcheck', async () => ({ code: 0, msg: '', data: null }))

  platformPages(app, world)

  const pictures = readPictures(join(resolve(import.meta.dirname, '../..'), 'apps/__UNI__7QX4KT2'))
  app.get<{ Params: { file: string } }>('/icons/:file', async (request, reply) => {
    const path = `static/app/common/${request.params.file}`
    const picture = pictures[path]
    if (!picture) return reply.code(404).send()
    return reply.type('image/png').header('cache-control', 'max-age=3600').send(drawPicture(path, picture))
  })
}
