const style = `
  dialog { width: 270px; padding: 20px 0 0; border: 0; border-radius: 14px; background: #f9f9fb; color: #111;
    font: 15px/1.4 -apple-system, 'Segoe UI', Roboto, sans-serif; text-align: center; overflow: hidden }
  dialog::backdrop { background: rgb(0 0 0 / 40%) }
  b, p { display: block; margin: 0 18px 6px; overflow-wrap: anywhere }
  b { font-size: 16px }
  p { color: #555; font-size: 13px }
  input { box-sizing: border-box; width: calc(100% - 36px); margin: 8px 0; padding: 8px 10px;
    border: 1px solid #ccc; border-radius: 8px; font: inherit }
  footer { display: flex; margin-top: 14px; border-top: 1px solid #dcdce0 }
  button { flex: 1; padding: 12px 4px; border: 0; background: none; color: #0a66e8; font: inherit; cursor: pointer; outline: none }
  button:focus-visible { background: #e8ebf2 }
  button + button { border-left: 1px solid #dcdce0; font-weight: 600 }
`

export interface SystemQuestion {
  title: string
  text?: string
  /** Placeholder of a text field; the dialog has one when it is given. */
  input?: string
  /** The last one is the main one. */
  buttons: string[]
}

/** Puts a box of the phone's own over the application. */
export function systemLayer(css: string) {
  const host = document.body.appendChild(document.createElement('phone-dialog'))
  const root = host.attachShadow({ mode: 'open' })
  root.append(Object.assign(document.createElement('style'), { textContent: css }))
  const dialog = root.appendChild(document.createElement('dialog'))
  // Keys pressed here are not for the application.
  dialog.addEventListener('keydown', event => event.stopPropagation())
  dialog.addEventListener('close', () => host.remove())
  return dialog
}

/** Closes the topmost box, as the phone's back key does. */
export function closeLayer() {
  const boxes = document.querySelectorAll('phone-dialog')
  const dialog = boxes[boxes.length - 1]?.shadowRoot!.querySelector('dialog')
  dialog?.close()
  return !!dialog
}

/** A question of the phone's system. Resolves to the tapped button and the text; closed without one: no button. */
export function askOwner({ title, text = '', input, buttons }: SystemQuestion) {
  return new Promise<{ button?: string; text: string }>(resolve => {
    const dialog = systemLayer(style)
    const add = (tag: string, content: string, to: Element = dialog) => {
      const element = to.appendChild(document.createElement(tag))
      element.textContent = content
      return element
    }
    add('b', title)
    if (text) add('p', text)
    const field = document.createElement('input')
    field.placeholder = input ?? ''
    if (input !== undefined) dialog.append(field)
    const footer = add('footer', '')
    for (const button of buttons) add('button', button, footer).onclick = () => dialog.close(button)
    field.onkeydown = event => event.key === 'Enter' && dialog.close(buttons[buttons.length - 1])
    dialog.addEventListener('close', () =>
      resolve({ button: dialog.returnValue || undefined, text: field.value }),
    )
    dialog.showModal()
  })
}
