import type { MaintainItem } from '@estate/common/api/equipment/maintenance'
import { isFilled } from '@estate/components/form/checks'

/** Whether a measured value lies between its limits; the limits themselves don't. */
export const isInRange = ({
  result,
  thresholdMin,
  thresholdMax,
}: Pick<MaintainItem, 'result' | 'thresholdMin' | 'thresholdMax'>) =>
  isFilled(result) && Number(result) > Number(thresholdMin) && Number(result) < Number(thresholdMax)
