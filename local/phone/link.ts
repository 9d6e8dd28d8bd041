import type { FromProcess, Signals } from '../link'

type Receiver = (answer: any) => void

/** Opens the line to the local process. It opens again by itself, and what was asked meanwhile is sent then. */
export function openLink(query: Record<string, string> = {}) {
  const receivers = new Map<number, Receiver>()
  const listeners = new Map<string, Receiver>()
  const waiting: string[] = []
  let socket: WebSocket
  let counter = 0

  function connect() {
    const address = new URL(`/phone/link?${new URLSearchParams(query)}`, location.origin)
    address.protocol = address.protocol.replace('http', 'ws')
    socket = new WebSocket(address)
    socket.onopen = () => waiting.splice(0).forEach(text => socket.send(text))
    socket.onclose = () => setTimeout(connect, 1000)
    socket.onmessage = ({ data }) => {
      const message: FromProcess = JSON.parse(data)
      if ('signal' in message) listeners.get(message.signal)?.(message.data)
      else receivers.get(message.id)?.(message.answer)
    }
  }
  connect()

  /** Asks the process; `received` gets every answer. */
  function ask(action: string, data?: unknown, received?: Receiver) {
    const id = ++counter
    if (received) receivers.set(id, received)
    const text = JSON.stringify({ id, action, data })
    if (socket.readyState === WebSocket.OPEN) socket.send(text)
    else waiting.push(text)
  }

  return {
    ask,
    on<S extends keyof Signals>(signal: S, listener: (data: Signals[S]) => void) {
      listeners.set(signal, listener)
    },
  }
}

export type Link = ReturnType<typeof openLink>
