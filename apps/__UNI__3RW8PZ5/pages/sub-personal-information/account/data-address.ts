import { logError } from '@platform/log'

/** A picture on the phone as a data address; nothing when it can't be read. */
export async function readAsDataAddress(path: string): Promise<string | undefined> {
  try {
    const file = await (await fetch(path)).blob()
    return await new Promise((resolve, reject) => {
      const reader = new FileReader()
      reader.onload = () => resolve(String(reader.result))
      reader.onerror = () => reject(reader.error)
      reader.readAsDataURL(file)
    })
  } catch (error) {
    logError('读取文件失败：', error)
    return undefined
  }
}
