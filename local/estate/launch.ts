import { randomBytes, randomUUID } from 'node:crypto'
import { pageTable } from '@estate/router/pages'
import type { LaunchData } from '@platform/host'
import type { Launcher } from '../launch'
import { houseNamed } from './places/houses'
import { gradeOf, personNamed, staffOf, type Person } from './people/people'
import { largeProject, projectOf } from './places/projects'

export interface Session {
  person: Person
  isExpired?: boolean
}

/** What the application and the estate share to sign requests. */
export interface Signing {
  key: string
  prefix: string
}

interface LaunchRecord {
  id: string
  label: string
  name: string
  isExpired?: boolean
}

const large = staffOf(largeProject)

/** Whom the host page can start the application for; the first is the default. */
const records: LaunchRecord[] = [
  { id: 'manager', label: 'Department manager 陈建国', name: '陈建国' },
  { id: 'staff', label: 'Staff 王强', name: '王强' },
  { id: 'owner', label: 'Owner 林晓梅', name: '林晓梅' },
  { id: 'family', label: 'Family member 张浩然', name: '张浩然' },
  { id: 'tenant', label: 'Tenant 周子涵', name: '周子涵' },
  { id: 'landlord', label: 'Owner of many houses 高远', name: '高远' },
  { id: 'seniorManager', label: 'Senior manager 郭振华', name: '郭振华' },
  { id: 'generalManager', label: 'General manager 林国栋', name: '林国栋' },
  { id: 'commissioner', label: 'Commissioner 何文斌', name: '何文斌' },
  { id: 'monitor', label: 'Team leader 孙涛', name: '孙涛' },
  { id: 'colleague', label: 'Staff 李志明', name: '李志明' },
  { id: 'customerService', label: 'Customer service 吴敏', name: '吴敏' },
  { id: 'station', label: 'Service station 邓佳', name: '邓佳' },
  { id: 'large', label: `Manager among ${large.length} staff`, name: large[0]!.name },
  { id: 'largeStaff', label: `Staff among ${large.length}`, name: large.at(-1)!.name },
  { id: 'expired', label: 'Expired credential 赵磊', name: '赵磊', isExpired: true },
]

const common = { env: 'develop', tenantId: '1', version: '1.3.0' }

function ownerLaunch({ phone, userId }: Person, token: string): LaunchData {
  const login = { token_type: 'Bearer', access_token: token, user_info: { phone, id: userId } }
  return {
    query: {},
    extraData: {
      ...common,
      target: 'h-dock-home',
      isHome: true,
      loginInfo: JSON.stringify(login),
      androidTrtcSdkInfo: JSON.stringify({ SdkAppId: 1400000000, UserId: userId }),
    },
  }
}

function staffLaunch(person: Person, token: string): LaunchData {
  const { projectId, cityCode, cityName } = projectOf(person.department!)
  return {
    query: {},
    extraData: {
      ...common,
      target: 'p-repair-work',
      token,
      projectId,
      userId: person.userId,
      personId: person.id,
      staffId: person.id,
      staffName: person.name,
      telephone: person.phone,
      deptId: person.department?.id,
      grade: gradeOf(person),
      isStation: !!person.department?.isStation,
      cityCode,
      cityName,
      policeEnable: '1',
    },
  }
}

/** The host's side of the application: who can start it and with what, each with a credential of this run. */
export function createLauncher(): Launcher & {
  sessions: Map<string, Session>
  /** Who starts the application as which user. */
  people: Map<string, Person>
  signing: Signing
  weChatCodes: Set<string>
} {
  /** Each can be used once. */
  const weChatCodes = new Set<string>()
  const sessions = new Map<string, Session>()
  const people = new Map<string, Person>()
  const signing = { key: randomBytes(8).toString('hex'), prefix: 'app&' }
  const launches = new Map<string, () => LaunchData>(
    records.map(({ id, name, isExpired }) => {
      const known = personNamed(name)
      // Residents can change their number, in this run alone.
      const person = known.post ? known : { ...known }
      people.set(id, person)
      const token = person.post ? randomBytes(24).toString('base64') : randomUUID()
      sessions.set(person.post ? token : `Bearer ${token}`, { person, isExpired })
      return [id, () => (person.post ? staffLaunch(person, token) : ownerLaunch(person, token))]
    }),
  )
  launches.set('nobody', () => ({ query: {}, extraData: { env: 'develop' } }))
  return {
    sessions,
    people,
    signing,
    weChatCodes,
    users: [
      ...records.map(({ id, label }) => ({ id, label })),
      { id: 'nobody', label: 'Nobody: developer menu' },
    ],
    pages: pageTable.map(({ path }) => path.split('/').pop()!),
    launch(user, page) {
      const launch = launches.get(user)?.()
      if (!launch) throw new Error(`Nobody can start the application as "${user}"`)
      if (!page) return launch
      const [target, text] = page.split('?')
      const query = Object.fromEntries(new URLSearchParams(text))
      return { query: { ...launch.query, ...query }, extraData: { ...launch.extraData, target } }
    },
    settings: origin => ({
      ESTATE_ENVIRONMENT: 'develop',
      ESTATE_DEVELOP_HOST: `${origin}/cloud/estate`,
      ESTATE_FILES_HOST: `${origin}/cloud/estate/files`,
      ESTATE_SIGNING_KEY: signing.key,
      ESTATE_SIGNING_PREFIX: signing.prefix,
    }),
    answer(event) {
      if (event === 'event_get_wxcode') {
        const code = randomUUID()
        weChatCodes.add(code)
        return { [event]: JSON.stringify({ code }) }
      }
      if (event !== 'event_select_house') return
      const { houseId, name } = houseNamed('1栋2单元1201')
      return { [event]: JSON.stringify({ houseName: name, houseId }) }
    },
  }
}
