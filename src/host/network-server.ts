import { once } from 'node:events'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { ExternalCommandMessage } from '#model/desk/bridge'
import { mayCommand } from './may-command'
import type { Told } from './operations'
import { isForHostAlone, readCommand } from './read-command'
import { createViewers } from './viewers'

/** Control surfaces and phones may read every answer. */
const openToAll = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, OPTIONS',
  'access-control-allow-headers': 'Content-Type',
}

interface NetworkSettings {
  told: Pick<Told, 'latestFrames' | 'outputKeys'>
  /** Called while somebody watches: the console draws for viewers alone. */
  tellWatched: (outKey: string) => void
  /** Hands a command from the network to the console. */
  command: (message: ExternalCommandMessage) => void
}

/** Shows each output to whoever opens its address on the network, and takes commands from there. */
export function createNetworkServer({ told, tellWatched, command }: NetworkSettings) {
  let server: Server | undefined
  const viewers = createViewers(told, tellWatched)

  async function obey(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const answer = (status: number, content: object) =>
      response.writeHead(status, { ...openToAll, 'content-type': 'application/json' }).end(JSON.stringify(content))
    const message = mayCommand(request.headers) && (await readCommand(request))
    if (!message || isForHostAlone(message.cmd)) {
      answer(message === undefined ? 413 : 403, { ok: false })
      return
    }
    command(message)
    answer(200, { ok: true, cmd: message.cmd, arg: message.arg })
  }

  return {
    /** Answers on this port from now on; on the one before, where this one is taken. Who watches already stays until he leaves. */
    async listen(port: number): Promise<void> {
      if (port && port === (server?.address() as AddressInfo | undefined)?.port) return
      const next = createServer((request, response) => {
        const outKey = outputOf(request.url)
        if (request.method === 'OPTIONS') response.writeHead(204, openToAll).end()
        else if (request.url?.startsWith('/cmd')) obey(request, response).catch(() => response.destroy())
        else if (outKey === undefined) response.writeHead(404).end()
        else viewers.add(response, outKey, openToAll)
      })
      await once(next.listen(port, '0.0.0.0'), 'listening')
      server?.close()
      server = next
    },
    address: () => server?.address(),
    close(): void {
      server?.close()
      viewers.close()
    },
  }
}

/** What follows "/out/" in the address; the whole master picture when nothing does. */
function outputOf(url = '/'): string | undefined {
  const [path = ''] = url.split('?')
  if (!path.startsWith('/out/')) return undefined
  try {
    return decodeURIComponent(path.slice('/out/'.length)).trim() || 'main'
  } catch {
    return undefined
  }
}

export type NetworkServer = ReturnType<typeof createNetworkServer>
