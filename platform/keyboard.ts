/** An input method has taken the key for itself. WebKit ends the composition before this key, so `isComposing` is late. */
const takenKey = 229

/** The return key that takes a pinyin candidate confirms nothing: who listens to keys doesn't hear of it. */
function leaveToInputMethod(event: KeyboardEvent) {
  if (event.keyCode === takenKey) event.stopPropagation()
}

/** iPhones lay the keyboard over the page in place of making it smaller. Popups keep to what can be seen (style.css). */
function measureVisible() {
  const { height, scale, offsetTop } = window.visualViewport!
  const { style, classList, clientHeight } = document.documentElement
  const covered = Math.round(clientHeight - offsetTop - height * scale)
  classList.toggle('under-keyboard', covered > 0)
  style.setProperty('--covered', `${covered}px`)
  style.setProperty('--visible-height', `${height}px`)
}

/** What the phone's own keyboard does to an application. */
export function watchKeyboard() {
  addEventListener('keydown', leaveToInputMethod, true)
  for (const change of ['resize', 'scroll']) window.visualViewport?.addEventListener(change, measureVisible)
}
