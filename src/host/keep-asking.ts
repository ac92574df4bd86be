interface Asked extends Event {
  request: Request
  respondWith: (answer: Promise<Response>) => void
}

interface Desk {
  addEventListener: (type: 'install' | 'activate' | 'fetch', listener: (event: Asked) => void) => void
  skipWaiting: () => Promise<void>
  clients: { claim: () => Promise<void> }
}

/**
 * A browser drops each request that waits for a connection, also to this machine, whenever a network comes or goes.
 * This stands between the desk's pages and the network, and asks again for what was dropped. Its text is sent there.
 */
export function keepAsking(): void {
  /** Milliseconds before each further try. */
  const pauses = [0, 50, 200, 500, 1000]
  const desk = self as unknown as Desk

  /** An answer is an answer, whatever it says. */
  async function ask(request: Request): Promise<Response> {
    const hasBody = request.method === 'POST'
    const body = hasBody ? await request.blob() : undefined
    const askOnce = () => fetch(hasBody ? new Request(request.url, { method: 'POST', body }) : request)
    for (const pause of pauses) {
      try {
        return await askOnce()
      } catch (error) {
        if (request.signal.aborted) throw error
        await new Promise((resolve) => setTimeout(resolve, pause))
      }
    }
    return askOnce()
  }

  /** What goes elsewhere may be a command, which must not arrive twice; to the host, pages post nothing but files to keep. */
  const mayAskTwice = ({ url, destination }: Request) =>
    new URL(url).origin === location.origin || destination === 'image'

  /** Players and pages that did not open: the browser itself asks again. Also, the host must see who it is that opens a page. */
  const isAskedAgain = ({ mode, destination }: Request) =>
    mode === 'navigate' || destination === 'video' || destination === 'audio'

  desk.addEventListener('install', () => void desk.skipWaiting())
  desk.addEventListener('activate', () => void desk.clients.claim())
  desk.addEventListener('fetch', (event) => {
    const { request } = event
    if (mayAskTwice(request) && !isAskedAgain(request)) event.respondWith(ask(request))
  })
}
