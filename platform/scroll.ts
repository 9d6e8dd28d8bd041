/** The end of a scrolling element is, or is about to be, on screen. An element that isn't drawn has none. */
export const isAtBottom = ({ scrollTop, scrollHeight, clientHeight }: Element) =>
  clientHeight > 0 && scrollTop + clientHeight >= scrollHeight - 50

/** A scroll listener that runs `action` each time the end is reached. */
export function onBottom(action: (event: Event) => void) {
  let wasAtBottom = false
  return (event: Event) => {
    const isThere = isAtBottom(event.target as Element)
    if (isThere && !wasAtBottom) action(event)
    wasAtBottom = isThere
  }
}

/** Brings one of the children of a sideways scrolling element into view, and moves nothing else on the page. */
export function showChild(parent: Element, index: number, place: 'start' | 'center' = 'center') {
  const child = parent.children[index]
  if (!child) return
  const [outer, inner] = [parent.getBoundingClientRect(), child.getBoundingClientRect()]
  const before = place === 'center' ? (outer.width - inner.width) / 2 : 0
  parent.scrollTo({ left: parent.scrollLeft + inner.left - outer.left - before, behavior: 'smooth' })
}
