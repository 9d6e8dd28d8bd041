import type { Component } from 'vue'
import { lazy } from '@platform/lazy'

/**
 * The pages that show panels: D device page, G group page, C switch page of a central control screen, W gateway
 * page, N concentrator page.
 */
export type PanelPage = 'D' | 'G' | 'C' | 'W' | 'N'

/** Panel name → the pages that show it, its component in `panels/`, and the component's settings. */
const panels: Record<string, [pages: string, component: string, settings?: Record<string, unknown>]> = {
  'canelswitch-page': ['DGC', 'switch-rows'],
  'sceneswitch-page': ['DGC', 'scene-keys'],
  'dimmerswitch-page': ['DGC', 'dimmer'],
  'multifunction-page': ['DGC', 'multifunction'],
  'smart-socket-page': ['D', 'one-switch', { name: '插座', links: ['timing', 'setting', 'countdown'] }],
  'gas-valve-page': ['D', 'one-switch', { name: '机械手', links: ['linkage'], isImmediate: true }],
  'curtain-page': ['DGC', 'cover', { kind: 'curtain' }],
  'nonIntegrated-cirtain-page': ['D', 'non-integrated-curtain'],
  'curtainmotor-page': ['DGC', 'cover', { kind: 'motor' }],
  'air-conditioner-page': ['DC', 'climate', { kind: 'airConditioner' }],
  'new-trend-page': ['DC', 'climate', { kind: 'freshAir' }],
  'underfloor-heating-page': ['DC', 'climate', { kind: 'floorHeating' }],
  'smokealarm-page': ['DGC', 'sensor', { kind: 'smoke' }],
  'waterimmersion-page': ['DGC', 'sensor', { kind: 'water' }],
  'gas-page': ['DGC', 'sensor', { kind: 'gas' }],
  'doorcontact-page': ['DGC', 'sensor', { kind: 'door' }],
  'humanmotion-page': ['DGC', 'sensor', { kind: 'motion' }],
  'humanpresence-page': ['DGC', 'sensor', { kind: 'presence' }],
  'emergencybutton-page': ['DGC', 'sensor', { kind: 'emergency' }],
  'humanbodymotion-page': ['D', 'sensor', { kind: 'presenceMotion' }],
  'SS10-page': ['D', 'sensor', { kind: 'record' }],
  'SS11-page': ['D', 'cover', { kind: 'opener' }],
  'temperaturesensor-page': ['D', 'sensor', { kind: 'temperature' }],
  'environmentaldetector-page': ['D', 'sensor', { kind: 'environment' }],
  'environmentaldetectorco2-page': ['D', 'sensor', { kind: 'environmentCo2' }],
  'intelligentdoorlock-page': ['D', 'lock'],
  'pushpulllock-page': ['D', 'lock', { hasIntercom: true }],
  'clothes-drying-rack-page': ['D', 'drying-rack'],
  'hwvirtualdevice-page': ['D', 'infrared'],
  'getway-page': ['W', 'sub-devices'],
  'hwdevice-page': ['W', 'sub-devices', { isInfrared: true }],
  'centercontrolpanel-page': ['W', 'central-control'],
  'concentrator-page': ['N', 'concentrator'],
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
  if (!loaded.has(file)) loaded.set(file, lazy(load))
  return { name: name!, component: loaded.get(file)!, settings }
}
