// @vitest-environment node
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { startLocal, type Local } from '../server'
import { services } from '.'

const rows = vi.hoisted(() => [] as string[])
vi.mock('../../apps/__UNI__3RW8PZ5/common/api/call', () => ({
  call: (method: string, path: string) => {
    rows.push(`${method} ${path.split('?')[0]}`)
    return () => undefined
  },
}))

const shape = (route: string) => route.replace(/:\w+/g, ':')

test('every call of the application has an answer', async () => {
  const modules = import.meta.glob([
    '../../apps/__UNI__3RW8PZ5/common/api/**/*.ts',
    '!**/*.test.ts',
    '!**/call.ts',
  ])
  await Promise.all(Object.values(modules).map(load => load()))
  expect(rows.length).toBeGreaterThan(80)
  const answered = new Set(Object.keys(services).map(shape))
  expect(rows.filter(row => !answered.has(shape(row)))).toEqual([])
})

describe('the estate remembers', () => {
  let local: Local
  beforeAll(async () => {
    local = await startLocal()
  })
  afterAll(() => local.close())

  async function ask(user: string, route: string, body?: object) {
    const [method, path] = route.split(' ') as [string, string]
    const { token, loginInfo, projectId } = local.estate.launch(user).extraData as Record<string, string>
    const answer = await fetch(`${local.address}/cloud/estate${path}`, {
      method,
      headers: {
        authorization: token ?? `Bearer ${JSON.parse(loginInfo!).access_token}`,
        'project-id': projectId!,
        ...(body && { 'content-type': 'application/json' }),
      },
      body: body && JSON.stringify(body),
    })
    return (await answer.json()) as { code: number; msg: string; data: any }
  }

  test('an application for a house, from the pickers to the decision', async () => {
    const [building] = (await ask('owner', 'GET /pmd/frame/groupFrame')).data
    const [unit] = (await ask('owner', `GET /pmd/frame/list/puid/${building.substratumGroupId}`)).data
    const [house] = (await ask('owner', `GET /pmd/frame/list/puid/${unit.entityId}`)).data
    const form = { houseId: house.entityId, householdType: '2', memberType: '1' }
    const { telephone } = local.estate.relations.find(({ personName }) => personName === '张浩然')!
    expect(await ask('family', 'POST /pmd/house', { ...form, telephone })).toMatchObject({ code: 0 })
    expect(await ask('family', 'POST /pmd/house', { ...form, telephone })).toMatchObject({
      msg: '请勿重复申请',
    })

    const [pending] = (await ask('family', 'GET /pmd/house/page?status=1')).data.records
    expect(pending).toMatchObject({ houseId: house.entityId, isRevocation: 1, personName: '张浩然' })
    const decision = { ...pending, auditStatus: 2, permissionValidityType: '0' }
    expect(await ask('family', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 1 })
    expect(await ask('manager', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 0 })
    expect(await ask('manager', 'PUT /pmd/house/staff/verify', decision)).toMatchObject({ code: 1, data: 2 })
    const members = (await ask('family', `GET /pmd/house/person/list/${house.entityId}`)).data
    expect(members.at(-1)).toMatchObject({ personName: '张浩然', auditStatus: '2' })
  })
})
