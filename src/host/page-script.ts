import type { ExternalCommandMessage, MorvaneDesktop, OutputFrame, PageOperations } from '#model/desk/bridge'

declare global {
  interface Navigator {
    keyboard: { lock: (keys: string[]) => Promise<void> }
  }
}

interface Facts {
  operations: Record<string, { channel: string; kind: string }>
  externalCommandChannel: string
  platform: string
  mainWindow: { name: string; title: string }
  displayWindowPrefix: string
  /** How far the shared clock is ahead of the time of day, and when the desk was opened on it. */
  clock: { ahead: number; openedAt: number }
}

interface Waiting {
  resolve: (answer: unknown) => void
  reject: (error: Error) => void
}

/** Makes `morvaneDesktop` in a page. Its text is sent there, so it uses nothing from outside itself. */
export function installDesktop({
  operations,
  externalCommandChannel,
  platform,
  mainWindow,
  displayWindowPrefix,
  clock: { ahead, openedAt },
}: Facts): void {
  window.deskClock = { startedAt: Date.now() + ahead - performance.now(), openedAt }
  if (window.name.startsWith(displayWindowPrefix)) return
  if (window.name === mainWindow.name) document.title = mainWindow.title

  const waiting = new Map<number, Waiting>()
  let requests = 0

  const receive = ({ data }: MessageEvent<string>) => {
    const { id, answer, error, channel, command } = JSON.parse(data)
    if (channel === externalCommandChannel) return hear(command)
    const request = waiting.get(id)
    waiting.delete(id)
    if (error) request?.reject(new Error(error))
    else request?.resolve(answer)
  }

  let connection = connect()

  /** A connection that breaks, as when the machine sleeps, is made anew; what is asked meanwhile waits for it. */
  function connect(): Promise<WebSocket> {
    return new Promise((resolve) => {
      const socket = new WebSocket(`ws://${location.host}/bridge?window=${encodeURIComponent(window.name)}`)
      socket.onopen = () => resolve(socket)
      socket.onmessage = receive
      socket.onclose = () => {
        for (const { reject } of waiting.values()) reject(new Error('The connection to the host broke'))
        waiting.clear()
        connection = new Promise((pause) => setTimeout(pause, 500)).then(connect)
        resolve(connection)
      }
    })
  }

  /** The host hears when it is done, and so knows how many wait. */
  async function hear(command: ExternalCommandMessage): Promise<void> {
    const run = async (listener: (typeof desktop.externalListeners)[number]) => {
      try {
        await listener(command)
      } catch (error) {
        console.error('An external command failed:', error)
      }
    }
    await Promise.all(desktop.externalListeners.map(run))
    await send({ channel: externalCommandChannel, args: [] })
  }

  /** One line of text; the bytes of a picture follow it. What was never sent does not fail with a connection. */
  async function send(message: { channel: string; args: unknown[]; id?: number }, request?: Waiting): Promise<void> {
    const bytes = (message.args[0] as OutputFrame | undefined)?.imgBuf
    const line = JSON.stringify(message, (_name, value) => (value instanceof Uint8Array ? undefined : value))
    const socket = await connection
    if (request && message.id !== undefined) waiting.set(message.id, request)
    if (!bytes) return socket.send(line)
    const head = new TextEncoder().encode(`${line}\n`)
    const whole = new Uint8Array(head.length + bytes.length)
    whole.set(head)
    whole.set(bytes, head.length)
    socket.send(whole)
  }

  const ask = (channel: string, args: unknown[]) =>
    new Promise((resolve, reject) => {
      send({ channel, args, id: requests++ }, { resolve, reject }).catch(reject)
    })

  /** All else would wait for a large file on the one connection. */
  async function exchangeFile(channel: string, file?: Blob): Promise<unknown> {
    const exchange = async () => {
      const answer = await fetch(`/bridge?channel=${encodeURIComponent(channel)}`, { method: 'POST', body: file })
      return { answer, content: await answer.blob() }
    }
    // The service worker on the way may live in the process of another page, and break down with it.
    const again = () => new Promise((pause) => setTimeout(pause, 500)).then(exchange)
    const { answer, content } = await exchange().catch(again)
    if (!answer.ok) throw new Error(`The host failed with ${answer.status}`)
    return content.type === 'application/json' ? JSON.parse(await content.text()) : content
  }

  function call(channel: string, kind: string): (...args: unknown[]) => unknown {
    if (kind === 'file') return (content) => exchangeFile(channel, content as Blob | undefined)
    if (kind === 'request') return (...args) => ask(channel, args)
    return (...args) => void send({ channel, args })
  }

  const calls = Object.entries(operations).map(([name, { channel, kind }]) => [name, call(channel, kind)])
  const desktop: MorvaneDesktop = {
    ...(Object.fromEntries(calls) as PageOperations),
    isDesktopExe: true,
    platform,
    externalListeners: [],
    onExternalCommand: (listener) => {
      if (typeof listener === 'function') desktop.externalListeners.push(listener)
    },
  }
  window.morvaneDesktop = desktop

  const leadsOutside = ({ protocol, hostname }: HTMLAnchorElement) =>
    /^https?:$/.test(protocol) && !['localhost', '127.0.0.1', location.hostname].includes(hostname)

  // Other sites go to the operator's own browser, so that no display of the desk ever shows them.
  const openHere = window.open
  window.open = (address = '', name = '_blank', features = 'popup') => {
    const link = Object.assign(document.createElement('a'), { href: String(address) })
    // A page of another program on this machine could put itself in the place of the console.
    const isForeign = link.protocol !== 'about:' && link.origin !== location.origin
    if (!leadsOutside(link)) return openHere.call(window, address, name, isForeign ? `${features},noopener` : features)
    desktop.openExternalUrl(link.href)
    return null
  }
  addEventListener('click', (event) => {
    const link = event.composedPath().find((node) => node instanceof HTMLAnchorElement)
    if (!link || event.defaultPrevented || !(link.target || leadsOutside(link))) return
    event.preventDefault()
    window.open(link.href, link.target || '_blank')
  })

  // A window without the browser's menus enters full screen but never leaves it, and keeps Escape for itself.
  document.exitFullscreen = () => desktop.leaveFullScreen(window.name)
  navigator.keyboard.lock(['Escape'])
  addEventListener('keydown', (event) => {
    if (event.key !== 'F11' || event.defaultPrevented) return
    event.preventDefault()
    if (matchMedia('(display-mode: fullscreen)').matches) document.exitFullscreen()
    else document.documentElement.requestFullscreen()
  })
}
