import { once } from 'node:events'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { phonePages } from '#model/phones/phone-pages'
import { unframed } from './ask-first'
import { isUnnamed, mayCommand } from './may-command'
import { createRoutes, type Desk, isFor, Refusal } from './routes'
import { sendFirst } from './send-first'
import { createViewers } from './viewers'

/** Control surfaces and phones may read every answer. */
const openToAll = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, OPTIONS',
  'access-control-allow-headers': 'Content-Type',
}

interface NetworkSettings extends Omit<Desk, 'viewers'> {
  /** Called while somebody watches: the console draws for viewers alone. */
  tellWatched: (outKey: string) => void
  /** Where the phones' pages and what belongs to them may lie. */
  folders: () => readonly string[]
  /** The ports on which the desk listens. */
  ports: () => { http: number; osc: number }
}

/** Connections at a time. Some systems let a program have 1024 files open, and the desk's own pages need theirs. */
const MOST_CONNECTIONS = 800

/** What volunteers open; with no name it is the remote control. */
const pages = new Map<string, string>(phonePages.map((name) => [`/${name}`, `/${name}.html`])).set('/', '/remoto.html')

function reply(response: ServerResponse, content: unknown, status = 200): void {
  response.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(content ?? null))
}

/** Shows the outputs and the phones' pages to the network, and takes commands from there. */
export function createNetworkServer({ tellWatched, folders, ports, ...desk }: NetworkSettings) {
  /** The newest first. */
  let servers: Server[] = []
  const viewers = createViewers(desk.told, tellWatched)
  const routes = createRoutes({ ...desk, viewers })

  const sayWhoIsHere = (response: ServerResponse) => {
    const { http, osc } = ports()
    reply(response, { ok: true, app: `Zolva VJ Studio Desktop v${desk.version()}`, httpPort: http, oscPort: osc })
  }

  async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    for (const [name, value] of Object.entries(openToAll)) response.setHeader(name, value)
    if (request.method === 'OPTIONS') {
      response.writeHead(204).end()
      return
    }
    const [path = '/', query] = (request.url ?? '/').split('?')
    const asked = { request, response, path, query: new URLSearchParams(query) }
    const route = routes.find((each) => isFor(each, asked))
    if (route) {
      const content = await route.answer(asked)
      if (!response.headersSent) reply(response, content)
      return
    }
    if (!mayCommand(request.headers) || isUnnamed(request.headers))
      response.setHeaders(new Map(Object.entries(unframed)))
    sendFirst(request, response, {
      path: pages.get(path) ?? path,
      folders: folders(),
      options: { index: false },
      otherwise: () => sayWhoIsHere(response),
    })
  }

  async function open(port: number): Promise<Server> {
    const server = createServer((request, response) => {
      serve(request, response).catch((error) => {
        const isRefused = error instanceof Refusal
        if (!isRefused) console.error('A request from the network failed:', error)
        if (response.headersSent) response.destroy()
        else if (isRefused) reply(response, { ok: false, error: error.message || undefined }, error.status)
        else reply(response, { ok: false }, 500)
      })
    })
    server.maxConnections = MOST_CONNECTIONS
    await once(server.listen(port, '0.0.0.0'), 'listening')
    return server
  }

  const portOf = (server: Server) => (server.address() as AddressInfo).port

  return {
    /**
     * Answers on this port from now on, and `besides` on those before; on them alone, where this one is taken.
     * Who watches already stays until he leaves.
     */
    async listen(port: number, besides = false): Promise<void> {
      const server = servers.find((each) => portOf(each) === port) ?? (await open(port))
      const others = servers.filter((each) => each !== server)
      servers = besides ? [server, ...others] : [server]
      if (!besides) for (const other of others) other.close()
    },
    port: () => (servers[0] ? portOf(servers[0]) : 0),
    close(): void {
      for (const server of servers) server.close()
      viewers.close()
    },
  }
}

export type NetworkServer = ReturnType<typeof createNetworkServer>
