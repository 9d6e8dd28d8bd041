import type {
  FacilityRoom,
  InspectionChoice,
  InspectionRun,
  RoomCheck,
} from '@estate/common/api/equipment/remote-inspection'
import { isFacilitySpace } from '@estate/common/api/staff/organisation'
import type { CabinetMetric, ServiceTypeNode } from '@estate/common/api/work-order/work-order'
import type { OrganisationRow } from '@estate/components/select-org/select-org.vue'
import { classifySensorReading } from '@estate/components/table-device-run-data/run-data'
import { mediaUrl } from '@estate/config/environment'
import { momentOf } from '@platform/dates'

/** A whole project, or some of its rooms. */
export function choiceOf(rows: OrganisationRow[]): InspectionChoice {
  const [first] = rows
  if (first && isFacilitySpace(first)) {
    const { projectId, projectName } = first
    return {
      projectId,
      projectName,
      selectDeviceSpaceIdList: rows.filter(isFacilitySpace).map(({ facilitySpaceId }) => facilitySpaceId),
    }
  }
  return { projectId: first?.deptId, projectName: first?.name, selectDeviceSpaceIdList: [] }
}

/** A room before anything was found there. */
export function newCheck(room: FacilityRoom, readings?: CabinetMetric[]): RoomCheck {
  const picUrlList = (room.cameraDtoList ?? []).flatMap(({ picUrl }) => picUrl || [])
  return {
    ...room,
    picUrlList,
    fullPicList: picUrlList.map(mediaUrl),
    deviceProperties: readings?.map(classifySensorReading),
    orderType: '',
    orderTypeFullName: '',
    resultDesc: '',
  }
}

const noService = { orderType: '', orderTypeFullName: '' }

/** An order is only for a room that is not in order. */
export const answerPoint = (isNormal: boolean): Partial<RoomCheck> =>
  isNormal
    ? { checkPoint: true, checkResult: 1, createOrder: undefined, submitOrder: undefined, ...noService }
    : { checkPoint: false, checkResult: 2 }

export function answerOrder({ checkPoint }: RoomCheck, isWanted: boolean): Partial<RoomCheck> {
  if (checkPoint !== false) return {}
  return isWanted ? { createOrder: 1, submitOrder: 1 } : { createOrder: 0, submitOrder: 0, ...noService }
}

export const answerService = (path: ServiceTypeNode[]): Partial<RoomCheck> => ({
  orderType: path.at(-1)?.id ?? '',
  orderTypeFullName: path.map(({ serviceName }) => serviceName).join('-'),
})

/** What the user still has to say about the room. */
export function missingAt(room: RoomCheck): string | undefined {
  if (room.picUrlList.length && !room.cameraResult) return '请选择图片检查结果'
  if (!room.checkResult) return '请选择点位是否正常'
  if (room.createOrder === 1 && !room.orderType) return '请选择服务类型'
  return room.resultDesc ? undefined : '请输入本次巡检结果'
}

export function runOf(
  choice: InspectionChoice,
  checks: RoomCheck[],
  services: ServiceTypeNode[],
  { staffName, userId }: { staffName: string; userId: string },
  now = new Date(),
): InspectionRun {
  const tomorrow = new Date(now)
  tomorrow.setDate(now.getDate() + 1)
  const rooms = checks.map(room => ({ ...room, createOrder: room.createOrder ?? 0 }))
  const deviceSpaceNameStr = rooms.map(({ name }) => name).join('、')
  const taskBeginTime = momentOf(now)
  return {
    ...choice,
    deviceSpaceNameStr,
    deviceRepairTypeList: services,
    deviceSpaceList: rooms,
    roomCheckVoList: rooms,
    taskDesc: `${choice.projectName ?? ''}、${deviceSpaceNameStr}${taskBeginTime} 远程巡检`,
    taskBeginTime,
    taskEndTime: momentOf(tomorrow),
    executePerson: staffName,
    executePersonId: userId,
  }
}
