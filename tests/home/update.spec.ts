/*
 * Checks the offers that follow from `world.versions`: entry 1 is a new application with its link,
 * entry 0 a resource package to download. A route in each test answers the download with a zip
 * built here, whose manifest id decides whether it may be installed. The clock is run by hand
 * through download and restart, and the phone's events tell whether an installation was asked for.
 */
import { strToU8, zipSync } from 'fflate'
import type { Local } from '../../local/server'
import { expect, homeApp, test } from '../fixtures'

const versionCode = '9.0.0'

/** A resource package as the publisher makes it. */
function makePackage(id: string) {
  const manifest = JSON.stringify({ id, version: { name: versionCode } })
  return Buffer.from(zipSync({ 'manifest.json': strToU8(manifest) }))
}

const installed = (local: Local) => local.phone.events.filter(({ name }) => name === 'installPackage')

test.beforeEach(({ local }) => {
  const description = '首页加载更快'
  // Set afresh for each test, so one may delete an entry without touching the other.
  local.home.world.versions = {
    0: { versionCode, description, url: `${local.address}/package` },
    1: { versionCode, description, appDownloadUrl: 'https://store.test/app' },
  }
})

test('who refuses the new application is offered the new resources, which restart it', async ({
  page,
  openApp,
  local,
}) => {
  await page.route('**/package', route => route.fulfill({ body: makePackage(homeApp) }))
  await page.clock.install()
  await openApp(homeApp)
  await expect(page.getByText('版本升级')).toBeVisible()
  await page.getByText('不再提醒').tap()
  await page.getByRole('button', { name: '取消' }).tap()
  await expect(page.getByText('发现新的资源包')).toBeVisible()
  await page.getByRole('button', { name: '立即更新' }).tap()
  await expect(page.getByText('资源包正在下载')).toBeVisible()
  await page.clock.runFor(1600)
  await expect(page.getByText('下载完成，等待重启')).toBeVisible()
  await page.clock.runFor(500)
  await expect.poll(() => installed(local)).toHaveLength(1)
  await Promise.all([page.waitForEvent('load'), page.clock.runFor(3000)])
  // No refusal is needed this time: the ticked 不再提醒 has outlasted the restart.
  await expect(page.getByText('发现新的资源包')).toBeVisible()
})

test('a package of somebody else is never installed', async ({ page, openApp, local, problems }) => {
  delete local.home.world.versions[1]
  await page.route('**/package', route => route.fulfill({ body: makePackage('__UNI__OTHER') }))
  await page.clock.install()
  await openApp(homeApp)
  await page.getByRole('button', { name: '立即更新' }).tap()
  await expect(page.getByText('资源包正在下载')).toBeVisible()
  // As long as the 1600 and 500 milliseconds after which the right package was installed above, so
  // an empty list means a refusal.
  await page.clock.runFor(2100)
  await expect(page.getByText('升级失败')).toBeVisible()
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  expect(installed(local)).toEqual([])
  expect(problems).toEqual([])
})
