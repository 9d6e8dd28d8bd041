/*
 * Bundles the rich text module into one script, loads it into a browser page and compares what
 * `safeHtml` leaves of several texts.
 */
import { resolve } from 'node:path'
import { expect, test } from '@playwright/test'
import { build, type Rolldown } from 'vite'

/**
 * For the types only: the value exists in the page, as the global that the bundle's `name`
 * creates.
 */
declare const richText: typeof import('../platform/rich-text')

test('of a rich text stays what can only be looked at', async ({ page }) => {
  const entry = resolve(import.meta.dirname, '../platform/rich-text.ts')
  const [bundle] = (await build({
    configFile: false,
    logLevel: 'error',
    build: { write: false, lib: { entry, name: 'richText', formats: ['iife'] } },
  })) as Rolldown.RolldownOutput[]
  await page.addScriptTag({ content: bundle!.output[0].code })
  const safe = (texts: string[]) => page.evaluate(all => all.map(text => richText.safeHtml(text)), texts)

  const good = '<p style="color: red">停水<img src="data:,"></p>'
  // Harmless markup must come back to the letter. A script goes with its content, while `b` loses
  // only its handler.
  expect(await safe([good, '<b onclick="steal()">通知</b><script>steal()</script>'])).toEqual([
    good,
    '<b>通知</b>',
  ])
  expect(
    await safe([
      '<img src="x" onerror="steal()">',
      '<iframe src="//a"></iframe><style>p { margin: 0 }</style>文',
    ]),
  ).toEqual(['<img src="x">', '文'])
  expect(await safe(['<a href="javascript:steal()">看</a>', '<form action="/a"><input></form>'])).toEqual([
    '<a>看</a>',
    '',
  ])
})
