/** What the system's Bluetooth errors mean to the user. */
const bleErrorTable: Record<number, string> = {
  0: '正常',
  [-1]: '已连接',
  10000: '未初始化蓝牙适配器',
  10001: '当前蓝牙适配器不可用',
  10002: '没有找到指定设备',
  10003: '连接失败',
  10004: '没有找到指定服务',
  10005: '没有找到指定特征值',
  10006: '当前连接已断开',
  10007: '当前特征值不支持此操作',
  10008: '其余所有系统上报的异常',
  10009: 'Android 系统特有，系统版本低于 4.3 不支持 BLE',
  10010: '已连接',
  10011: '配对设备需要配对码',
  10012: '连接超时',
  10013: '连接 deviceId 为空或者是格式不正确',
}

export const timedOut = () => Object.assign(new Error(), { code: 10012 })

/** The failure of a Bluetooth operation, in words for the user. */
export const bleFailure = (error: unknown, operation = '') =>
  new Error(bleErrorTable[(error as { code?: number })?.code ?? NaN] ?? `${operation}：失败`)
