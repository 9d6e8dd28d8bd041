import { asOnePage, createPager } from '@platform/pager'
import { getDoorLockPasswords, renameDoorLockPassword, type LockPasswordRecord } from '@home/api/lock'
import { saveName } from '@home/components/cus-popup-dialog/ask'
import { tellResult } from '@home/utils/make-change'

/** What a lock has of one type. */
export const passwordList = (deviceId: string, passwordType: string | number, failedText: string) =>
  createPager<LockPasswordRecord>(async () => {
    const answer = await getDoorLockPasswords({ deviceId, passwordType })
    tellResult(answer, undefined, failedText)
    return asOnePage(answer)
  })

/** Asks for a new label. True when the cloud has taken it. */
export function renamePassword({ id, passwordName: present }: LockPasswordRecord, maxlength: number) {
  const save = async (passwordName: string) =>
    tellResult(await renameDoorLockPassword({ passwordId: id, passwordName }), '修改成功', '修改失败')
  return saveName(present, save, { maxlength, comfirmBtnText: '保存' })
}
