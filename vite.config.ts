import { readFileSync } from 'node:fs'
import { basename, resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import type { InlineConfig, Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { cssSize } from './platform/size.ts'
import { chunks, compileHint } from './scripts/chunks.ts'
import { outputFolder } from './scripts/output.ts'
import { drawPicture, iconLicence, readPictures } from './scripts/pictures.ts'

const root = import.meta.dirname

/** Turns sizes in `rpx` (750 are the screen's width) into viewport units. */
const rpx = {
  postcssPlugin: 'rpx',
  Declaration(declaration: { value: string }) {
    if (declaration.value.includes('rpx')) declaration.value = cssSize(declaration.value)
  },
}

/** Draws an application's pictures into the build, under the paths that its pages use. */
function pictures(app: string): Plugin {
  return {
    name: 'pictures',
    apply: 'build',
    generateBundle() {
      for (const [path, picture] of Object.entries(readPictures(app))) {
        this.emitFile({ type: 'asset', fileName: path, source: drawPicture(path, picture) })
      }
      this.emitFile({ type: 'asset', fileName: 'licence-of-pictures.txt', source: readFileSync(iconLicence) })
    },
  }
}

/** The phone's bridge is a script of its own, under a steady name: the local server puts it into every page. */
const bridge: Plugin = {
  name: 'bridge',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: resolve(root, 'local/phone/bridge.ts'), fileName: 'bridge.js' })
  },
}

/** What building, development and tests have in common. */
const shared = {
  // A comment beside a component's one element would keep the parent's class from it.
  plugins: [vue({ features: { optionsAPI: false }, template: { compilerOptions: { comments: false } } })],
  resolve: {
    alias: {
      '@platform': resolve(root, 'platform'),
      '@home': resolve(root, 'apps/__UNI__7QX4KT2'),
      '@estate': resolve(root, 'apps/__UNI__3RW8PZ5'),
    },
  },
  css: { postcss: { plugins: [rpx] } },
} satisfies InlineConfig

/** Every setting with an application's prefix stands in its package, whether or not it is read. */
const settingPrefixes: Record<string, string> = {
  'apps/__UNI__7QX4KT2': 'VITE_HOME_',
  'apps/__UNI__3RW8PZ5': 'VITE_ESTATE_',
}

/** The build of one application, or of the local phone, from its folder. */
export function buildConfig(folder: string): InlineConfig {
  return {
    ...shared,
    configFile: false,
    root: resolve(root, folder),
    base: './',
    envPrefix: settingPrefixes[folder],
    logLevel: 'warn',
    plugins: [
      ...shared.plugins,
      pictures(resolve(root, folder)),
      folder === 'local/phone' && bridge,
      folder.startsWith('apps/') && compileHint,
    ],
    build: {
      outDir: resolve(outputFolder, basename(folder)),
      emptyOutDir: true,
      // The README names them, too. What decides: `:has()` on Android, `findLast` and `overflow-wrap: anywhere` on iPhones.
      target: ['chrome105', 'ios15.4'],
      // Only iPhones before iOS 17 would need it, and there it watches every change of the page.
      modulePreload: { polyfill: false },
      license: { fileName: 'licences.md' },
      rolldownOptions: {
        // The widgets of vant: without this, each brings along all that its script names.
        treeshake: { manualPureFunctions: ['defineComponent', 'createNamespace', 'withInstall'] },
        output: { codeSplitting: folder.startsWith('apps/') ? chunks() : true },
        // Pages and panels that come in one file are still written as if each came alone.
        checks: { ineffectiveDynamicImport: false },
      },
      chunkSizeWarningLimit: 1000,
    },
  }
}

const unitTests = (folders: string, pool: 'vmThreads' | 'forks') => ({
  extends: true as const,
  test: {
    name: folders,
    include: [`${folders}/**/*.test.ts`],
    pool,
    restoreMocks: true,
    // They run beside the build and the browsers.
    testTimeout: 30_000,
    // Its style modules import CSS, which Node.js can't.
    server: { deps: { inline: ['vant'] } },
  },
})

export default defineConfig({
  ...shared,
  root,
  test: {
    silent: 'passed-only',
    projects: [
      // A fresh context for each file is much cheaper than a fresh process, and enough for what runs on a phone.
      unitTests('{apps,platform}', 'vmThreads'),
      unitTests('{local,scripts}', 'forks'),
    ],
  },
})
