import { spawnSync } from 'node:child_process'

/** The first one has no window to draw, and asks less of the machine. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
]

/** The full path of a program, or the empty text. */
export const find = name => spawnSync(`command -v ${name}`, { shell: true, encoding: 'utf8' }).stdout.trim()

/** The installed Chromium; the setting CHROMIUM names another one. */
export const findBrowser = () => process.env.CHROMIUM || names.map(find).find(Boolean)
