/*
 * Builds the ledger of equipment rooms and devices once, when the module loads, and answers
 * lookups on it. The home project's rooms come from tables and claim their devices by matching a
 * place text, while the large project's are generated by number. Callers share these very objects:
 * roomWith and equipmentOf compare by identity, so a copied device or project is not recognised.
 */
import { makeId } from '../ids'
import { photo } from '../photos'
import { devices as homeDevices } from '../places/devices'
import { positionAt } from '../places/houses'
import { homeProject, largeProject, type Project } from '../places/projects'
import {
  deviceKinds,
  largeRoomCount,
  largeRoomDevices,
  largeRoomKinds,
  roomCameras,
  type DeviceKind,
} from '../tables/ledger'
import { publicAreas } from '../tables/places'

/** One device of the ledger. */
export interface Equipment extends DeviceKind {
  deviceId: string
  deviceName: string
  sn: string
  /** Id and name of its region, and where it stands there. */
  nodeId: string
  nodeAddress: string
  address: string
  /** Device of the tables whose sensors it has. */
  sensorsOf: string
}

/** An equipment room. */
export interface Room {
  id: string
  name: string
  code: string
  project: Project
  region: string
  nodeId: string
  cameras: { sn: string; picUrl?: string }[]
  devices: Equipment[]
}

const homeEquipment: Equipment[] = homeDevices.map(device => ({
  ...deviceKinds[device.deviceName]!,
  deviceId: device.deviceId,
  deviceName: device.deviceName,
  sn: device.deviceSn,
  nodeId: device.deviceRegionId,
  nodeAddress: device.place,
  address: device.daddress,
  sensorsOf: device.deviceName,
}))

/**
 * A device belongs to a room when its place is exactly 设备用房- followed by the room's name; one that
 * matches no name has no room.
 */
const homeRooms: Room[] = publicAreas.设备用房!.map((name, index) => ({
  id: makeId('space', index + 1),
  name,
  code: `SBF-00${index + 1}`,
  project: homeProject,
  region: '设备用房',
  nodeId: positionAt(`设备用房-${name}`).id,
  cameras: roomCameras[name]!.map(([sn, scene]) => ({ sn, picUrl: scene && photo(scene) })),
  devices: homeEquipment.filter(({ nodeAddress }) => nodeAddress === `设备用房-${name}`),
}))

/**
 * Room kinds repeat in turn. The ids start at 1001, apart from the home rooms, which count from 1.
 */
const largeRooms: Room[] = Array.from({ length: largeRoomCount }, (_, index) => {
  const [room, device, sensorsOf, scene] = largeRoomKinds[index % largeRoomKinds.length]!
  const name = `${index + 1}号${room}`
  return {
    id: makeId('space', 1001 + index),
    name,
    code: `SBF-${1001 + index}`,
    project: largeProject,
    region: `${index + 1}栋`,
    nodeId: '',
    cameras: index % 10 === 1 ? [{ sn: `SXT-${1001 + index}`, picUrl: photo(scene) }] : [],
    devices: Array.from({ length: largeRoomDevices }, (_, place) => {
      // Numbers run on across rooms: with ten devices to a room, index 2 and place 3 would give
      // 23, hence device 100024. Numbers divisible by 97, with 0 among them, get status '3'.
      const number = index * largeRoomDevices + place
      return {
        ...deviceKinds[sensorsOf]!,
        status: number % 97 ? '1' : '3',
        deviceId: makeId('device', 100_001 + number),
        deviceName: `${device}${index + 1}-${place + 1}`,
        sn: `SB-${100_001 + number}`,
        nodeId: '',
        nodeAddress: `${index + 1}栋`,
        address: `地下一层${name}`,
        sensorsOf,
      }
    }),
  }
})

export const rooms = [...homeRooms, ...largeRooms]
export const roomsOf = ({ projectId }: { projectId?: string }) =>
  rooms.filter(({ project }) => project.projectId === projectId)

const largeEquipment = largeRooms.flatMap(({ devices }) => devices)
const equipment = new Map([...homeEquipment, ...largeEquipment].map(device => [device.deviceId, device]))

export const equipmentOf = (project: Project) =>
  project === homeProject ? homeEquipment : project === largeProject ? largeEquipment : []

/**
 * An unknown id gives undefined, and a number finds the same device as its text.
 */
export const deviceById = (id: unknown) => equipment.get(String(id))
export const roomWith = (device: Equipment) => rooms.find(({ devices }) => devices.includes(device))
