import type { Plugin, Rolldown } from 'vite'

/** Libraries that few pages need. They stay out of what the others load, with all that can't do without them. */
const seldom = /node_modules\/(dompurify|fflate|jsqr|tiny-pinyin)\//

const featureOf = (id: string) => /\/apps\/[^/]+\/pages\/([^/]+)\//.exec(id)?.[1]

/**
 * Each file is a question to the phone's host, so an application comes in few: what the start needs, what its first
 * page needs, what several pages share, and the pages of each feature. A style sheet goes with its script.
 */
export function chunks(): Rolldown.CodeSplittingOptions {
  const known = new Map<string, boolean>()
  function isSeldom(id: string, modules: Rolldown.ChunkingContext): boolean {
    if (!known.has(id)) {
      known.set(id, seldom.test(id))
      const needed = modules.getModuleInfo(id)?.importedIds ?? []
      if (needed.some(other => isSeldom(other, modules))) known.set(id, true)
    }
    return known.get(id)!
  }
  return {
    groups: [
      { name: 'start', tags: ['$initial'] },
      { name: 'staff', test: '/p-repair-work.vue' },
      { name: 'owner', test: '/h-dock-home.vue' },
      { name: 'device-page', test: /\/device-page\/|\/detail\/detail\.vue/ },
      {
        debugName: 'shared',
        name: (id, modules) => (featureOf(id) || isSeldom(id, modules) ? null : 'shared'),
        minShareCount: 2,
      },
      { debugName: 'features', name: (id, modules) => (isSeldom(id, modules) ? null : featureOf(id)) },
    ],
  }
}

/** Almost all of what a start loads also runs, so browsers that know the mark compile it beside the loading. */
export const compileHint: Plugin = {
  name: 'compile-hint',
  apply: 'build',
  generateBundle: {
    // The mark counts only in the first line, where the lists of files to fetch are put too.
    order: 'post',
    handler(_options, files) {
      for (const file of Object.values(files)) {
        const isFirst = file.type === 'chunk' && (file.isEntry || ['staff', 'owner'].includes(file.name))
        if (isFirst) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
}
