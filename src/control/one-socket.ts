export type SocketState = 'closed' | 'connecting' | 'open' | 'failed' | 'invalid'

interface Hearing {
  changed: (state: SocketState) => void
  /** An answer goes to the one who has spoken. */
  hear: (text: string, send: (text: string) => void) => void
}

/** One connection at a time: of one that was replaced nothing more is heard. It is opened by hand alone. */
export function oneSocket({ changed, hear }: Hearing) {
  let socket: WebSocket | undefined

  return {
    connect(address: string): void {
      socket?.close()
      socket = undefined
      let next: WebSocket
      try {
        next = new WebSocket(address)
      } catch {
        changed('invalid')
        return
      }
      socket = next
      const send = (text: string) => next.send(text)
      const tell = (state: SocketState) => () => {
        if (socket === next) changed(state)
      }
      changed('connecting')
      next.onopen = tell('open')
      next.onerror = tell('failed')
      next.onclose = tell('closed')
      next.onmessage = ({ data }) => {
        if (socket === next && typeof data === 'string') hear(data, send)
      }
    },
    close: () => socket?.close(),
    /** Answers whether there was somebody to tell. */
    send(text: string): boolean {
      if (socket?.readyState !== WebSocket.OPEN) return false
      socket.send(text)
      return true
    },
  }
}
