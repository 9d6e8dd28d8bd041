import { reactive, watch } from 'vue'
import { useDialog } from '../use-dialog'
import { dayText, dayWheels, readDay, type Day } from './day-wheels'

/** Texts that begin with "YYYY-MM-DD"; a time behind it doesn't count. */
export interface DayPickerProps {
  currentDateTime: string
  minDateTime: string
  maxDateTime: string
}

export interface DatePickerOptions {
  confirmEvent: (day: string) => void
  cancelEvent: () => void
}

/** Two turns that end within this time are one; the second doesn't count. */
const turnGap = 100

/** What the day pickers have in common. `ask` gives the chosen day, "YYYY-MM-DD". */
export function useDayPicker(props: DayPickerProps) {
  const { options, handle, answer } = useDialog<DatePickerOptions, string>(() => ({
    confirmEvent() {},
    cancelEvent() {},
  }))
  const wheels = reactive(place(readDay(props.currentDateTime)))
  /** What a confirmation gives: the start value as it came, until a wheel is turned. */
  let chosen = ''
  let lastTurn = -Infinity

  function place(wanted?: Day) {
    return dayWheels(wanted, readDay(props.minDateTime), readDay(props.maxDateTime))
  }

  function start() {
    Object.assign(wheels, place(readDay(props.currentDateTime)))
    chosen = props.currentDateTime.split(' ')[0]!
  }

  watch(() => props.currentDateTime, start, { immediate: true })
  watch([() => props.minDateTime, () => props.maxDateTime], () => {
    start()
    chosen = dayText(wheels.values)
  })
  watch(handle.isShow, isShown => isShown && start(), { flush: 'sync' })

  return {
    handle,
    wheels,
    turn(values: (string | number)[]) {
      const now = performance.now()
      // A turn that doesn't count leaves the wheels where they were.
      if (now - lastTurn < turnGap) return void (wheels.values = [...wheels.values])
      lastTurn = now
      Object.assign(wheels, place(values as Day))
      chosen = dayText(wheels.values)
    },
    confirm() {
      answer(chosen)
      options.confirmEvent(chosen)
    },
    cancel() {
      answer()
      options.cancelEvent()
    },
  }
}
