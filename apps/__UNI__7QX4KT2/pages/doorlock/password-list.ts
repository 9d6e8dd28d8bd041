import { failureText } from '@platform/http'
import { asOnePage, createPager } from '@platform/pager'
import { toast } from '@platform/toast'
import { getDoorLockPasswords, renameDoorLockPassword, type LockPasswordRecord } from '../../api/lock'
import { saveName } from '../../components/cus-popup-dialog/ask'

/** What a lock has of one type. */
export const passwordList = (deviceId: string, passwordType: string | number, failedText: string) =>
  createPager<LockPasswordRecord>(async () => {
    const answer = await getDoorLockPasswords({ deviceId, passwordType })
    if (!answer.success) toast(failureText(answer, failedText))
    return asOnePage(answer)
  })

/** Asks for a new label. True when the cloud has taken it. */
export function renamePassword({ id, passwordName: present }: LockPasswordRecord, maxlength: number) {
  const save = async (passwordName: string) => {
    const answer = await renameDoorLockPassword({ passwordId: id, passwordName })
    toast(answer.success ? '修改成功' : failureText(answer, '修改失败'))
    return answer.success
  }
  return saveName(present, save, { maxlength, comfirmBtnText: '保存' })
}
