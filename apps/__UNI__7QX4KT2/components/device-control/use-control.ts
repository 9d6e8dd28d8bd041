import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import type { DpControls } from '@home/store/types'
import { commandMerger } from './command-merger'
import type { ControlTarget } from './control-target'
import { providePanelHost, type PanelEvents, type PanelHost } from './use-panel'
import { addWishes, dropWishes } from './wishes'

interface ControlSettings {
  detailType: PanelHost['detailType']
  target: ControlTarget
  /** Changes of one key within this time become one command. */
  mergeTime: number
  /** The record is loaded anew after the last command and this much silence, and at once after a refused one. */
  quietTime: number
  reload(): unknown
  /** Runs as a command begins and as it ends: a record that was asked for before then doesn't know of it. */
  dropLoads(): void
  /** What else the page does for its panels. */
  events: PanelEvents
}

/**
 * Makes a page the host of panels: shows what they write at once, sends it, and goes back to the last confirmed
 * record if it is refused. The device page and the group page differ in their target.
 */
export function useControl({ detailType, target, events, dropLoads, ...settings }: ControlSettings) {
  const page = usePage({ hide: () => merger.flush() })
  const panelHost = providePanelHost(detailType, {
    ...events,
    getDeviceControl(key, values) {
      if (!target.isOnline()) return
      dropLoads()
      wishes.value = addWishes(wishes.value, values, target.points())
      merger.add(key, values)
    },
  })
  const { wishes, controlAge } = panelHost

  async function reload() {
    await settings.reload()
    controlAge.value++
  }

  const merger = commandMerger<DpControls>({
    mergeTime: settings.mergeTime,
    quietTime: settings.quietTime,
    async send(_key, values) {
      const failure = await target.send(values)
      dropLoads()
      if (failure) controlAge.value++
      wishes.value = dropWishes(wishes.value, values)
      toast(failure)
      return !failure
    },
    reload,
  })
  page.ending(merger.close)

  return { panelHost, reload }
}
