import { defineConfig } from '@playwright/test'
import { findBrowser } from './scripts/browser.mjs'

// The phone and its surroundings live by the same clock.
const timezoneId = 'Asia/Shanghai'
process.env.TZ = timezoneId

export default defineConfig({
  testDir: 'tests',
  // The longest roads take ten seconds on a free machine; a busy one may take many times that.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  fullyParallel: true,
  workers: '100%',
  retries: process.env.CI ? 2 : 0,
  reporter: [['list'], ['json', { outputFile: '.cache/browser.json' }]],
  outputDir: '.cache/browser',
  use: {
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId,
    launchOptions: { executablePath: findBrowser() },
    screenshot: 'only-on-failure',
  },
})
