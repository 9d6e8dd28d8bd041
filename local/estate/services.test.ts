// @vitest-environment node
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { startLocal, type Local } from '../server'
import { services } from '.'
import { received, told } from './wire'
import { makeId } from './ids'
import { houseNamed } from './places/houses'
import { homeProject } from './places/projects'

/**
 * vi.mock is moved above the imports, so its factory may run before an ordinary const has its
 * value; vi.hoisted creates the list early enough for both.
 */
const rows = vi.hoisted(() => [] as string[])
vi.mock('@estate/common/api/call', () => {
  const call = (route: string, { asQuery = false } = {}) => {
    // Brings a route into the form of the keys in services. A GET loses its query; a POST or PUT
    // keeps the names of its address values but not their placeholders, so "PUT /a?id=:id" becomes
    // "PUT /a?id", and asQuery adds the bare "?" that means all values.
    rows.push(
      route.startsWith('GET') ? route.split('?')[0]! : route.replace(/=:\w+/g, '') + (asQuery ? '?' : ''),
    )
    return () => undefined
  }
  return { call, callList: call, callPage: call }
})

/**
 * The two sides may name a path parameter differently, so only its position counts: "/car/:id" and
 * "/car/:plateNumber" both become "/car/:".
 */
const shape = (route: string) => route.replace(/:\w+/g, ':')

test('every call of the application has an answer, and its values in the same place', async () => {
  // The glob gives loaders, not modules, so no route is recorded until they are called and awaited
  // below.
  const modules = import.meta.glob([
    '../../apps/__UNI__3RW8PZ5/common/api/**/*.ts',
    '!**/*.test.ts',
    '!**/call.ts',
  ])
  await Promise.all(Object.values(modules).map(load => load()))
  // Without this, a glob that matches nothing would leave no rows, and the comparison below would
  // pass on an empty list.
  expect(rows.length).toBeGreaterThan(80)
  const answered = new Set(Object.keys(services).map(shape))
  // The suffix after "?" is part of the comparison, so a service that expects its values in the
  // other place counts as unanswered. Comparing with an empty list makes a failure print the
  // routes concerned.
  expect(rows.filter(row => !answered.has(shape(row)))).toEqual([])
})

test.each(['/pmd/complain/page', '/pmd/house/page', '/pmd/staff/page'])(
  'what %s tells of a record comes back as the estate keeps it',
  path => {
    // Holds two kinds of id and a time, which told may rewrite for the path and received has to
    // turn back. The JSON step between them reduces the record to what survives a real transfer.
    const record = {
      handler: makeId('staff', 1),
      houseId: makeId('house', 1),
      startTime: '2026-05-06 14:30:00',
    }
    expect(received(JSON.parse(JSON.stringify(told(path, [record]))))).toEqual([record])
  },
)

describe('the estate remembers', () => {
  // One server serves the whole group, so what a test changes in the estate is still there for
  // those after it.
  let local: Local
  beforeAll(async () => {
    local = await startLocal()
  })
  afterAll(() => local.close())

  // Sends one request as the named user, who is launched anew each time. The answer's body is
  // returned whatever its HTTP status, so that tests can look at refusals as well.
  async function ask(user: string, route: string, body?: object) {
    const [method, path] = route.split(' ') as [string, string]
    const {
      token,
      loginInfo,
      projectId = homeProject.projectId,
    } = local.estate.launch(user).extraData as Record<string, string>
    // A launch gives either a ready token or login data to take one from. The content type goes
    // only with a body, since Fastify rejects an empty body that is declared as JSON.
    const answer = await fetch(`${local.address}/cloud/estate${path}`, {
      method,
      headers: {
        authorization: token ?? `Bearer ${JSON.parse(loginInfo!).access_token}`,
        'project-id': projectId,
        ...(body && { 'content-type': 'application/json' }),
      },
      body: body && JSON.stringify(body),
    })
    return (await answer.json()) as { code: number; msg: string; data: any }
  }

  test('an application for a house, from the pickers to the decision', async () => {
    // Follows the pickers down: the building gives the id for its units, and the unit the id for
    // its houses.
    const [building] = (await ask('owner', 'GET /pmd/frame/groupFrame')).data
    const [unit] = (await ask('owner', `GET /pmd/frame/list/puid/${building.substratumGroupId}`)).data
    const [house] = (await ask('owner', `GET /pmd/frame/list/puid/${unit.entityId}`)).data
    const form = { houseId: house.entityId, householdType: '2', memberType: 1 }
    const { telephone } = local.estate.relations.find(({ personName }) => personName === '张浩然')!
    expect(await ask('family', 'POST /pmd/house', { ...form, telephone })).toMatchObject({ code: 0 })
    expect(await ask('family', 'POST /pmd/house', { ...form, telephone })).toMatchObject({
      msg: '请勿重复申请',
    })

    const [pending] = (await ask('family', 'GET /pmd/house/page?status=1')).data.records
    expect(pending).toMatchObject({ houseId: house.entityId, isRevocation: 1, personName: '张浩然' })
    const decision = { ...pending, auditStatus: 2, permissionValidityType: '0' }
    // The path has "staff" in it, so checkRights turns away a user without a post. The application
    // stays open, which the manager's success on the next line confirms.
    expect(await ask('family', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 1 })
    expect(await ask('manager', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 0 })
    // Data 2 with code 1 is how settled() reports that a decision was already made.
    expect(await ask('manager', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 1, data: 2 })
    const members = (await ask('family', `GET /pmd/house/person/list/${house.entityId}`)).data
    expect(members.at(-1)).toMatchObject({ personName: '张浩然', auditStatus: '2' })
  })

  test('what is withdrawn or removed leaves its number to nobody', async () => {
    const { releases, relations } = local.estate
    const goods = { houseName: '1', openTime: '2026-12-30', itemType: '1' }
    const own = releases.find(({ auditStatus }) => auditStatus === '0')!
    expect(await ask('owner', `DELETE /pmd/projectItemAudit/${own.id}`)).toMatchObject({ code: 0 })
    expect(await ask('owner', 'POST /pmd/projectItemAudit', goods)).toMatchObject({ code: 0 })
    // Numbering by the length of the list would fail here: of rows 1 to 5, removing row 2 leaves
    // four, and the next would be 5 again.
    expect(new Set(releases.map(({ id }) => id)).size).toBe(releases.length)

    const { houseId } = houseNamed('1栋2单元1201')
    const add = (personName: string) =>
      ask('owner', 'POST /pmd/house', { houseId, personName, householdType: '2', memberType: 8 })
    expect(await add('甲')).toMatchObject({ code: 0 })
    // Removing a relation between the two additions shortens the list, so the second addition
    // would clash with the first if numbers came from the length.
    const other = relations.find(row => row.personName === '张浩然' && row.houseId === houseId)!
    expect(await ask('owner', `DELETE /pmd/house/${other.relaId}`)).toMatchObject({ code: 0 })
    expect(await add('乙')).toMatchObject({ code: 0 })
  })

  test('a station and its teams have the figures and rooms of their project', async () => {
    const tree = (await ask('manager', `GET /admin/dept/orgProjectTree/${homeProject.projectId}`)).data
    const [project, station] = tree
    // Each route ends in "=", ready for an id to be appended.
    for (const route of [
      'GET /app/device-remote-inspection/remote-inspection-info?orgId=',
      'GET /app/projectfacilityspace/page?orgId=',
      'GET /app/remote/inspection/query/facility/data?projectId=',
    ]) {
      // The project's own answer is the standard; the station and each team must get equal data.
      const { data } = await ask('manager', route + project.deptId)
      for (const { deptId } of [station, ...station.children])
        expect(await ask('manager', route + deptId)).toMatchObject({ code: 0, data })
      for (const nowhere of ['', '7']) expect((await ask('manager', route + nowhere)).code).not.toBe(0)
    }
    // The run is sent under the id of a team, yet must be stored under the home project, at the
    // head of the runs.
    const run = {
      projectId: station.children[0].deptId,
      deviceRepairTypeList: [{}],
      roomCheckVoList: [{ facilitySpaceId: makeId('space', 1), checkResult: 1, resultDesc: '班组巡检' }],
    }
    await ask('manager', 'POST /app/remote/inspection/execute', run)
    expect(local.estate.remoteRuns[0]).toMatchObject({ project: homeProject, rooms: [{ text: '班组巡检' }] })
  })

  test('residents learn and change nothing that is not theirs', async () => {
    const { estate } = local
    const house = houseNamed('1栋2单元1201')
    const [visit] = estate.visits
    const order = estate.orders.find(({ reporter }) => reporter.name === '林晓梅')!
    const car = estate.cars.find(({ personName }) => personName === '林晓梅')!
    const bill = estate.carPayments.find(({ plateNumber }) => plateNumber === car.plateNumber)!
    const complaint = estate.complaints.find(({ personName }) => personName === '林晓梅')!
    // The ids travel in the path, in the query and, for the last route, in the body; checkRights
    // merges all three before it applies its rules.
    const routes: [route: string, body?: object][] = [
      [`GET /pmd/house/person/list/${house.houseId}`],
      [`GET /pmd/visitor/${visit!.visitId}`],
      [`GET /pmd/app/work/getWorkflowButtonDetail?workOrderNo=${order.no}`],
      [`GET /pmd/projectParCarRegister/delay/${car.registerId}?projectId=${car.projectId}`],
      [
        `GET /pmd/billingInfo/getCarBillingInfoDetail?plateNumber=${car.plateNumber}&payOrderNo=${bill.payOrderNo}`,
      ],
      [`GET /pmd/complain/${complaint.complaintId}`],
      ['PUT /pmd/visitor/pass-audit', { visitId: visit!.visitId }],
    ]
    for (const [route, body] of routes) {
      // The tenant asks first. After the owner's pass-audit the visit is changed, and a refusal
      // might then have another cause than missing rights. Pairing the code with the route makes a
      // failure name the route.
      expect([route, (await ask('tenant', route, body)).code]).toEqual([route, 1])
      expect([route, (await ask('owner', route, body)).code]).toEqual([route, 0])
    }
    // These belong to staff alone, so even the owner, who may see the records above, is refused.
    for (const route of [
      'GET /pmd/house/person/page',
      'GET /pmd/app/work/worktablePageNew',
      'GET /pmd/staff/page',
    ])
      expect(await ask('owner', route)).toMatchObject({ msg: '您没有操作权限' })
  })
})
