import { defineAsyncComponent, h, shallowRef, type Component } from 'vue'
import { host } from './host'
import { logError } from './log'

/** Asks again for the style sheets that could not be loaded: browsers don't. */
function renewStyles() {
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]'))
    if (!link.sheet) link.replaceWith(link.cloneNode())
}

/** WebKit takes a preloaded script that was lost for lost, even after a new start, until it is fetched by itself. */
const renewScripts = () =>
  Promise.allSettled(
    Array.from(document.querySelectorAll<HTMLLinkElement>('link[rel$=preload]'), ({ href }) => fetch(href)),
  )

/** Some browsers keep in mind that a script was lost and never ask for it again, until the application starts anew. */
async function restartIfKept(error: unknown) {
  const [address] = /https?:\S+/.exec(String(error)) ?? []
  const answer = address && (await fetch(address).catch(logError))
  if (answer && answer.ok) host.restart()
}

const coming = new WeakSet<Component>()

/** The script of the component isn't here yet. */
export const isComing = (component: Component) => coming.has(component)

/** A component whose script comes when it first shows. If the script can't be had, a tap tries again. */
export function lazy(loader: () => Promise<Component>): Component {
  const retry = shallowRef<() => void>()
  const component = defineAsyncComponent({
    async loader() {
      const loaded = await loader()
      coming.delete(component)
      return loaded
    },
    delay: 0,
    loadingComponent: () =>
      retry.value && h('button', { class: 'load-again', onClick: retry.value }, '加载失败，点击重试'),
    onError(error, again, _fail, attempts) {
      logError('A part of the application could not be loaded', error)
      if (attempts > 1) void restartIfKept(error)
      retry.value = async () => {
        retry.value = undefined
        renewStyles()
        await renewScripts()
        again()
      }
    },
  })
  coming.add(component)
  return component
}
