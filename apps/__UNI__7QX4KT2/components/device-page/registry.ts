import { defineAsyncComponent, type Component } from 'vue'

/** The pages that show panels: D device page, G group page, C switch page of a central control screen. */
export type PanelPage = 'D' | 'G' | 'C'

/** Panel name → the pages that show it, its component in `panels/`, and the component's settings. */
const panels: Record<string, [pages: string, component: string, settings?: Record<string, unknown>]> = {
  'canelswitch-page': ['DGC', 'switch-rows'],
  'air-conditioner-page': ['DC', 'air-conditioner'],
}

const components = import.meta.glob<Component>('./panels/*.vue', { import: 'default' })
const loaded = new Map<string, Component>()

/** The component and settings of a panel that a page can show; nothing for any other name. */
export function findPanel(name: string | undefined, page: PanelPage) {
  const entry = name && Object.hasOwn(panels, name) ? panels[name] : undefined
  if (!entry?.[0].includes(page)) return undefined
  const [, file, settings = {}] = entry
  const load = components[`./panels/${file}.vue`]
  if (!load) return undefined
  if (!loaded.has(file)) loaded.set(file, defineAsyncComponent(load))
  return { name: name!, component: loaded.get(file)!, settings }
}

export const panelNames = Object.keys(panels)
