import type { Locator, Page, Request } from '@playwright/test'
import type { PageSpec } from '@platform/navigation'
import type { Local } from '../local/server'
import { expect, shown, test } from './fixtures'

/** How a page is opened, and what tells that it has its content. */
export interface Opening {
  /** A text below its title; of a page that loads, one that it has only then. Or what it shows instead. */
  shows: string | RegExp | ((screen: Locator) => Locator)
  /** Who opens it, if not the usual user. */
  user?: string
  /** What its opener gives it. */
  query?: (local: Local) => Record<string, string>
  /** For a page that lives on what its opener has prepared: that opener, which gets the query, and the way from there. */
  from?: [opener: string, way?: (page: Page, local: Local) => Promise<unknown>]
  /** Changes the local world for this page alone, and gives what changes it back. */
  given?: (local: Local) => () => unknown
  /** An error that the browser reports for this page, and that is no fault. */
  provokes?: RegExp
}

interface Application {
  id: string
  /** The application's own table, so that no page is forgotten. */
  pages: PageSpec[]
  /** What the phone and the table of openings call a page. */
  nameOf(path: string): string
  usualUser(name: string): string
}

/** So many pages share a local world and a browser's cache. */
const pagesPerTest = 20

/** Follows the requests of a page: those under way, and those that a service has refused. */
function watchRequests(page: Page) {
  const underWay = new Set<Request>()
  const refused: string[] = []
  page.on('request', request => {
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) underWay.clear()
    if (['fetch', 'xhr'].includes(request.resourceType())) underWay.add(request)
  })
  page.on('requestfailed', request => underWay.delete(request))
  page.on('response', async response => {
    if (!underWay.has(response.request())) return
    const answer = await response.json().catch(() => undefined)
    if (answer?.code) refused.push(`${response.url()}: ${answer.msg}`)
    underWay.delete(response.request())
  })
  return { underWay, refused }
}

/** Opens every page of an application. One without an opening needs no query, and shows any text. */
export function openEveryPage(
  { id, pages, nameOf, usualUser }: Application,
  openings: Record<string, string | Opening>,
) {
  for (let first = 0; first < pages.length; first += pagesPerTest) {
    const paths = pages.slice(first, first + pagesPerTest).map(({ path }) => path)
    test(`every page opens, from ${nameOf(paths[0]!)} on`, async ({ openApp, local, page, problems }) => {
      const { underWay, refused } = watchRequests(page)
      for (const path of paths) {
        const name = nameOf(path)
        const row = openings[name] ?? { shows: /\S/ }
        const { shows, user, query, from, given, provokes }: Opening =
          typeof row === 'string' ? { shows: row } : row
        await test.step(name, async () => {
          const undo = given?.(local)
          const [start, way] = from ?? [name]
          const address = query ? `${start}?${new URLSearchParams(query(local))}` : start
          await openApp(id, { user: user ?? usualUser(name), page: address })
          await way?.(page, local)
          const screen = shown(page).and(page.locator(`[data-route="${path}"]`))
          const body = screen.locator('.page-body')
          if (typeof shows === 'function') await expect(shows(screen)).toBeVisible()
          else await expect(body).toContainText(shows, { useInnerText: true })
          await expect
            .poll(() => [...underWay].map(request => request.url()), { intervals: [20] })
            .toEqual([])
          if (!String(shows).includes('加载失败')) await expect(body).not.toContainText('加载失败')
          expect([...refused, ...problems.splice(0).filter(problem => !provokes?.test(problem))]).toEqual([])
          undo?.()
        })
      }
    })
  }
}
