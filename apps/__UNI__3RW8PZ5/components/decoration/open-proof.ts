import type { DecorationApplication } from '@estate/common/api/decoration/decoration'
import { navigateToPage } from '@estate/router/router'
import type { Step } from '../record/record-pages'

/** Once the deposit is paid, owners and staff can show that the works may begin. */
export const openProof: Step<DecorationApplication> = {
  name: '开工证明',
  icon: 'common/icon_decoration_proof.png',
  run: application => navigateToPage('p-decoration-prove', { data: JSON.stringify(application) }),
}
