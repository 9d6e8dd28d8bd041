/*
 * Measures the applications in Chromium on a slowed-down processor: what they load up to the first
 * row, how long that takes, and how page moves, long scrolls and large lists perform. It builds a
 * bare page for comparison, starts the local server, and then lets the measurements run one after
 * the other on the same browser and server. Their order counts, as `measureLongList` adds devices
 * to the shared `world`, which the start times of the home application must not include. The
 * printed figures are mostly medians.
 */
import { gzipSync } from 'node:zlib'
import { chromium, type BrowserContext, type Page } from '@playwright/test'
import { build } from 'vite'
import { startLocal } from '../local/server'
import { buildConfig } from '../vite.config.ts'
import { findBrowser } from './browser.mjs'
import { outputFolder } from './output'

const homeApp = '__UNI__7QX4KT2'
const estateApp = '__UNI__3RW8PZ5'
const card = '.device-card'
/** Times are taken on a processor slowed down to a phone's. */
const slowdown = 4
const runs = 7

const bare = buildConfig('scripts/bench')
// Clears what an earlier build left in the folder, which Vite does unasked only for a folder
// inside its root.
await build({ ...bare, build: { ...bare.build, outDir: `${outputFolder}/phone/bare`, emptyOutDir: true } })
const local = await startLocal()
/**
 * Without this flag Chromium reports the heap size in coarse steps, too rough for the growth that
 * `measureMoves` looks for.
 */
const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--enable-precise-memory-info'],
})

/**
 * The server's live data: what is changed here shows in the pages that it serves.
 */
const { world } = local.home
const family = world.families[0]!
const token = world.newToken(world.users[0]!.id)
const from = JSON.stringify({
  address: `${local.address}/cloud/home/space/v1/device/group/list?spaceId=${family.spaceId}`,
  authorization: `Bearer ${token}`,
})
/**
 * The text in `from` has a question mark and equals signs of its own, so it must be encoded to
 * arrive as one parameter.
 */
const addresses = {
  home: `${local.address}/apps/${homeApp}/`,
  bare: `${local.address}/bare/index.html?from=${encodeURIComponent(from)}`,
  dock: `${local.address}/apps/${estateApp}/?user=owner`,
  workbench: `${local.address}/apps/${estateApp}/?user=staff`,
}
type Screen = keyof typeof addresses
/** What counts as the first row, where it is no card. */
const rows: Partial<Record<Screen, string>> = { dock: '.dock .project', workbench: '.p-repair-cell' }

/**
 * With 7 values this is index 3, the true median; an even count gives the upper of the two in the
 * middle. The sorting works on a copy, which `measureMoves` needs: it still reads the first move
 * from `times[0]` afterwards. The list must not be empty.
 */
const middle = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!
const kilobytes = (bytes: number) => `${(bytes / 1024).toFixed(1)} kB`
const milliseconds = (time: number) => `${time.toFixed(0)} ms`

/**
 * A new context starts with an empty cache and empty storage, like a phone that has never opened
 * the application.
 */
async function newPhone(): Promise<BrowserContext> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  // The compiler of this file names functions through a helper, which the page must have too.
  await context.addInitScript('globalThis.__name = value => value')
  return context
}

async function newPage(phone?: BrowserContext): Promise<Page> {
  const context = phone ?? (await newPhone())
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  // The slowdown holds for this page alone, so each page that is measured has to come from here.
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  return page
}

interface Start {
  /** Of the scripts and style sheets up to the first row, compressed. */
  bytes: number
  files: number
  /** Until the first row shows. */
  time: number
}

async function measureStart(phone: BrowserContext, address: string, row: string): Promise<Start> {
  const page = await newPage(phone)
  const bodies: Promise<number>[] = []
  // Listens before the page is opened, or the first files would be missed.
  page.on('response', response => {
    const { pathname } = new URL(response.url())
    // Not what the simulated phone loads for itself.
    const isOurs = /^\/(apps|bare)\/.*\.(js|css)$/.test(pathname)
    // The sizes are worked out here, so they don't depend on how the server compresses. A body
    // that can't be read adds 0 bytes but still counts as a file.
    if (isOurs)
      bodies.push(
        response.body().then(
          body => gzipSync(body).length,
          () => 0,
        ),
      )
  })
  // This function runs inside the page and can't see the variables around it, so the selector is
  // handed over as an argument.
  await page.addInitScript(selector => {
    const look = () => {
      // This step of the page is followed by the frame that shows the row, and that one by the timer.
      if (document.querySelector(selector))
        setTimeout(() => Object.assign(window, { firstRow: performance.now() }))
      else requestAnimationFrame(look)
    }
    look()
  }, row)
  await page.goto(address)
  await page.waitForFunction('window.firstRow')
  // Takes the files seen so far. What arrives while the sizes are being worked out no longer
  // belongs to the first row.
  const sizes = await Promise.all([...bodies])
  const time = await page.evaluate<number>('window.firstRow')
  // What the application keeps for its next start is written by then, or as it is left.
  await page.waitForTimeout(500)
  await page.goto('about:blank')
  await page.close()
  return { bytes: sizes.reduce((sum, size) => sum + size, 0), files: sizes.length, time }
}

/** The first start on a phone, and the next. */
async function measureStarts(screen: Screen) {
  const phone = await newPhone()
  const start = () => measureStart(phone, addresses[screen], rows[screen] ?? card)
  // Both starts use the same phone, one after the other, so the second finds the cache and storage
  // that the first has left.
  const starts = [await start(), await start()] as const
  await phone.close()
  return starts
}

async function compareFirstScreens() {
  const results: Record<Screen, (readonly [Start, Start])[]> = { home: [], bare: [], dock: [], workbench: [] }
  for (let run = 0; run < runs; run++) {
    // The screens take turns within each run, so a slow spell of the machine is spread over them
    // and doesn't fall on one alone.
    for (const screen of Object.keys(results) as Screen[]) results[screen].push(await measureStarts(screen))
  }
  // The median is taken for each figure by itself: bytes and time of one screen may come from
  // different runs.
  const figure = (name: Screen, key: keyof Start, start: 0 | 1 = 0) =>
    middle(results[name].map(starts => starts[start][key]))
  const size = (name: Screen) => {
    // For example, 153,600 bytes against 61,440 give "150.0 kB", "60.0 kB" and "2.50 times".
    const [own, base] = [figure(name, 'bytes'), figure('bare', 'bytes')]
    return `${kilobytes(own)} in ${figure(name, 'files')} files, bare page ${kilobytes(base)}: ${(own / base).toFixed(2)} times`
  }
  const time = (name: Screen) => {
    const [first, again] = ([0, 1] as const).map(start => {
      const [own, base] = [figure(name, 'time', start), figure('bare', 'time', start)]
      return `${milliseconds(own)}, bare page ${milliseconds(base)}: ${(own / base).toFixed(2)} times`
    })
    return `${first}; started again ${again}`
  }
  return {
    'first screen, script and style compressed': size('home'),
    'first screen, time to the first row': time('home'),
    "owner's start page, script and style": size('dock'),
    "owner's start page, time to the first row": time('dock'),
    "staff's workbench, script and style": size('workbench'),
    "staff's workbench, time to the first row": time('workbench'),
  }
}

/** Taps in the page itself, so that only the application's own time counts. */
const timeOf = (page: Page, action: string, isDone: string) =>
  page.evaluate(
    ([action, isDone]) =>
      new Promise<number>(resolve => {
        const started = performance.now()
        // Both texts run in the page's global scope. `isDone` must be an expression that begins on
        // its first line, since a line break right after `return` would end the statement.
        new Function(action!)()
        const look = () =>
          new Function(`return ${isDone}`)()
            ? resolve(performance.now() - started)
            : requestAnimationFrame(look)
        // The first look comes right after the action, the others once a frame. There is no time
        // limit: a condition that never comes true keeps the measurement waiting.
        look()
      }),
    [action, isDone],
  )

/**
 * Pages that are left may stay in the document as hidden ones, so only the visible one is asked.
 * An empty body has 0 children, which keeps the move from counting as done before there is
 * content.
 */
const isOnDetail = `document.querySelector('.page:not(.hidden)')?.dataset.route === 'pages/detail/detail' &&
  document.querySelector('.page:not(.hidden) .page-body')?.childElementCount`
const isOnHome = `document.querySelector('.page:not(.hidden)')?.dataset.route === 'pages/index/index'`
const tapCard = `document.querySelector('${card}').click()`
const pressBack = `dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))`

async function measureMoves() {
  const page = await newPage()
  await page.goto(addresses.home)
  await page.waitForSelector(card)
  const session = await page.context().newCDPSession(page)
  const memory = async () => {
    // Collects garbage first, so that only memory still in use is compared.
    await session.send('HeapProfiler.collectGarbage')
    return page.evaluate(() => (performance as any).memory.usedJSHeapSize as number)
  }
  const move = async () => {
    const time = await timeOf(page, tapCard, isOnDetail)
    // The way back isn't part of the result, but it must be finished before the next tap can find
    // a card on the home page.
    await timeOf(page, pressBack, isOnHome)
    return time
  }
  const times = [await move()]
  // The browser goes on compiling for some hundred moves, and keeps what it has compiled.
  for (let count = 0; count < 400; count++) times.push(await move())
  const before = await memory()
  // There and back are two moves, so 100 rounds make the 200 of the label.
  for (let count = 0; count < 100; count++) times.push(await move())
  await page.waitForTimeout(1000)
  const growth = (await memory()) - before
  await page.context().close()
  return {
    'tap to the shown page': `${milliseconds(middle(times))}, the first time ${milliseconds(times[0]!)}`,
    'memory after 200 page moves': `${growth > 0 ? '+' : ''}${kilobytes(growth)}`,
  }
}

/** Frames of a long scroll, as a finger flings it. */
const scroll = (page: Page, list = '.page:not(.hidden) .page-body') =>
  page.evaluate(
    list =>
      new Promise<{ middle: number; worst: number }>(resolve => {
        const body = document.querySelector(list)!
        const frames: number[] = []
        let last = performance.now()
        const step = (now: number) => {
          frames.push(now - last)
          last = now
          body.scrollTop += 120
          // 240 frames of 120 pixels make a way of 28,800 pixels, if the list is that long.
          if (frames.length < 240) return requestAnimationFrame(step)
          frames.sort((a, b) => a - b)
          // Of 240 sorted frames, index 235 is the fifth slowest. Five in 240 is one in 48, which
          // is reported as one in fifty.
          resolve({ middle: frames[120]!, worst: frames[235]! })
        }
        requestAnimationFrame(step)
      }),
    list,
  )

const smoothness = (frames: { middle: number; worst: number }) =>
  `${milliseconds(frames.middle)}, one in fifty over ${milliseconds(frames.worst)}`

/** The estate's list of orders with 10,000 of them loaded. */
async function measureLoadedPages() {
  const page = await newPage()
  // Set up before the page is opened, so that its first question already gets the long answer.
  await page.route('**/repairPagePro*', async route => {
    const answer = await route.fetch()
    const body = await answer.json()
    const { records } = body.data
    // Repeats the rows of the real answer in turn: with 20 of them, row 20 is the first one again.
    // The service has to send at least one.
    body.data.records = Array.from({ length: 10000 }, (_, index) => records[index % records.length])
    await route.fulfill({ response: answer, json: body })
  })
  await page.goto(`${local.address}/apps/${estateApp}/?user=staff&page=p-repair-list`)
  await page.waitForSelector('.dv-scroll-view .line')
  await page.waitForTimeout(1500)
  const frames = await scroll(page, '.dv-scroll-view')
  await page.context().close()
  return { 'scrolling 10,000 work orders, frame': smoothness(frames) }
}

/** From the tap to the first name, the service's answer included. */
async function measureStaffList() {
  const page = await newPage()
  await page.goto(`${local.address}/apps/${estateApp}/?user=largeStaff&page=index-order-repair`)
  await page.waitForSelector('.entry-menu button')
  const tap = `[...document.querySelectorAll('button')].find(button => button.textContent === '转交人').click()`
  const times: number[] = []
  for (let run = 0; run < runs; run++) {
    times.push(await timeOf(page, tap, `document.querySelector('.staff-select-item')`))
    // Waits until the list is gone. Otherwise the next run would find the old entry at once and
    // measure next to nothing.
    await timeOf(page, pressBack, `!document.querySelector('.staff-select-item')`)
  }
  await page.context().close()
  return { 'tap to a list of 5,000 colleagues': milliseconds(middle(times)) }
}

async function measureLongList() {
  const pattern = world.devices.find(device => device.spaceId === family.spaceId)!
  // Fills the family up to 1,000 devices: if it has 12, 988 copies are added, each with its own id
  // and name.
  const count = 1000 - world.devices.filter(device => device.spaceId === family.spaceId).length
  for (let number = 0; number < count; number++) {
    world.devices.push({ ...pattern, deviceId: world.newId(), deviceName: `设备${number}` })
  }
  const page = await newPage()
  await page.goto(addresses.home)
  await page.waitForFunction(selector => document.querySelectorAll(selector).length >= 1000, card)
  await page.waitForTimeout(1500)
  const frames = await scroll(page)
  // Not awaited yet: the observer has to be in place before the presence event below, and the
  // promise ends only after that event has changed something.
  const redrawn = page.evaluate(
    selector =>
      new Promise<number>(resolve => {
        // A set counts a card once, however often it changes. Changes outside the cards all give
        // null and together add one.
        const changed = new Set<Element | null>()
        new MutationObserver(records => {
          for (const { target } of records) {
            // A changed text is no element and has no `closest`, so its parent stands in for it.
            const element = target instanceof Element ? target : target.parentElement
            changed.add(element!.closest(selector))
          }
          // Each batch of changes starts a timer, but the first to run out settles the promise:
          // what counts is what changes within some 300 ms of the first batch.
          setTimeout(() => resolve(changed.size), 300)
        }).observe(document.querySelector('.page:not(.hidden) .page-body')!, {
          subtree: true,
          childList: true,
          attributes: true,
          characterData: true,
        })
      }),
    card,
  )
  world.setOnline(
    world.devices.find(device => device.spaceId === family.spaceId && device.deviceType !== '0')!,
    false,
  )
  const cards = await redrawn
  await page.context().close()
  return {
    'scrolling 1,000 devices, frame': smoothness(frames),
    'cards redrawn by one presence event': String(cards),
  }
}

const figures = {
  ...(await compareFirstScreens()),
  ...(await measureMoves()),
  ...(await measureLongList()),
  ...(await measureLoadedPages()),
  ...(await measureStaffList()),
}
for (const [name, figure] of Object.entries(figures)) console.log(`${name.padEnd(44)} ${figure}`)
await browser.close()
await local.close()
