import { houses, unitsOf } from './houses'
import { makeId } from '../ids'
import { projectOf, type Project } from './projects'
import { find, type Services } from '../services'

const placesPerHouse = 3

/** Two at the gates, and one for each unit. */
export function stationsOf(project: Project) {
  const gates = ['东门', '南门'].map(name => ({ code: '', name }))
  return [...gates, ...unitsOf(project)].map(({ code, name }, index) => ({
    sn: `MJ${project.projectId.slice(-2)}${String(index + 1).padStart(6, '0')}`,
    deviceId: makeId('device', 1001 + index),
    deviceName: `${name}门口机`,
    deviceAlias: index === 0 ? '小区正门' : '',
    status: index % 4 === 3 ? '0' : '1',
    entityCode: code,
  }))
}

export type DoorStation = ReturnType<typeof stationsOf>[number]

export const intercomServices: Services = {
  'GET /pmd/projectConfig/getByProjectId/:projectId': ({ params }) => ({
    projectId: params.projectId,
    ydjManufacturer: 'trtc',
  }),

  'GET /pmd/device/trtc/list': call => stationsOf(projectOf(call)),

  'GET /pmd/projectHouseTrtcAudit/houseTrtcView': ({ estate, query }) => {
    const house = find(houses, 'houseId', query.houseId, '房屋')
    const members = estate.relations.filter(
      ({ houseId, auditStatus }) => houseId === house.houseId && auditStatus === '2',
    )
    const opened = members.filter(({ trtcRegStatus }) => trtcRegStatus === '1')
    return {
      houseId: house.houseId,
      blockHouseName: house.name,
      surplusQuota: Math.max(0, placesPerHouse - opened.length),
      applyPersonList: members.map(({ personId, personName, telephone, trtcRegStatus = '0' }) => ({
        personId,
        personName,
        phone: telephone,
        trtcRegStatus,
      })),
    }
  },
}
