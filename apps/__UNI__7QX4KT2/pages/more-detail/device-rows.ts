import type { DeviceDetail } from '@home/store/types'
import { signalGrade } from './signal'

export interface DeviceRow {
  title: string
  when?: boolean
  value?: string
  colour?: string
  /** Route key of the page that the row opens, or what else it does. */
  to?: string
}

/** What the "more" page offers for a device; `lqi` -1: how well it hears its gateway isn't known. */
export function deviceRows(device: DeviceDetail, lqi: number): DeviceRow[] {
  const { deviceType, categoryCode, virtualFlag, multiControl, groupControl } = device
  const isSubDevice = deviceType === '1'
  const isReal = !virtualFlag
  const isGateway = categoryCode === 'GW00'
  const hasSignal = lqi !== -1
  const { text, colour } = signalGrade(lqi)
  const rows: DeviceRow[] = [
    { title: '设备信号检测', when: hasSignal && isSubDevice, to: 'device-signal' },
    { title: '信号强度', when: hasSignal && !isSubDevice, value: text, colour },
    { title: '设备信息', to: 'device-info' },
    { title: '智能侦测', when: categoryCode === 'IPC00' && device.state === 'online', to: 'detection' },
    { title: '设备替换', when: isSubDevice && isReal, to: 'device-replace' },
    { title: '替换故障网关', when: isGateway, to: 'breakdown-getway' },
    { title: '重新设置网络', when: isGateway, to: 'provisioning' },
    { title: '设备升级', when: isReal && categoryCode !== 'IPC00', value: '立即检查', to: 'device-update' },
    { title: '多控关联', when: Boolean(multiControl), to: 'control-association' },
    { title: '创建群组', when: Boolean(groupControl) && isReal, to: 'group-page' },
  ]
  return rows.filter(({ when }) => when !== false)
}

/** Route key of the page that a device's "more" page belongs to. */
export function detailRoute({ categoryCode, deviceType }: Pick<DeviceDetail, 'categoryCode' | 'deviceType'>) {
  const isHub = categoryCode === 'IR00' && deviceType === '0'
  if (['GW00', 'GW02'].includes(categoryCode) || isHub) return 'getway-detail'
  return { GW01: 'concentrator-detail', IPC00: 'ipc-detail' }[categoryCode] ?? 'detail'
}
