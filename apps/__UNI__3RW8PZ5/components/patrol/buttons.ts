import { WorkOrderNodeKey as Key } from '@estate/common/api/work-order/work-order'
import type { PatrolTask } from '@estate/common/api/patrol/route'
import { buildWorkOrderButtons } from '../work-order/buttons'
import type { DetailButtonItem } from '../dv-detail-button/button-places'
import type { Kind } from './kinds'
import { hasOpenPoint } from './points'

/** The usual actions of an order. Finishing depends on the points alone, even while an application is pending. */
export function roundButtons(
  task: Pick<PatrolTask, 'buttons' | 'pointList'>,
  { word }: Pick<Kind, 'word'>,
  handlerOf: (key: number) => (() => void) | undefined,
): DetailButtonItem[] {
  const finishName = `完成${word}`
  return buildWorkOrderButtons(task.buttons, handlerOf, { [Key.FINISH]: finishName }).map(button =>
    button.name === finishName ? { ...button, disabled: hasOpenPoint(task) } : button,
  )
}
