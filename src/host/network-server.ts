import { once } from 'node:events'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Told } from './operations'

/** Milliseconds from one picture to the next. */
const PAUSE = 45
const BOUNDARY = 'zolvaframe'

interface NetworkSettings {
  latestFrames: Told['latestFrames']
  /** Called while somebody watches: the console draws for viewers alone. */
  tellWatched: (outKey: string) => void
}

/** Shows each output to whoever opens its address on the network. */
export function createNetworkServer({ latestFrames, tellWatched }: NetworkSettings) {
  let server: Server | undefined
  const viewers = new Set<ServerResponse>()

  function stream(response: ServerResponse, outKey: string): void {
    response.writeHead(200, {
      'access-control-allow-origin': '*',
      'cache-control': 'no-cache',
      'content-type': `multipart/x-mixed-replace; boundary=${BOUNDARY}`,
    })
    response.flushHeaders()
    // Nobody may have watched for an hour: the picture from then would flash up on the stream.
    const before = latestFrames.get(outKey)
    tellWatched(outKey)
    const timer = setInterval(() => {
      tellWatched(outKey)
      const frame = latestFrames.get(outKey)
      // A slow viewer misses pictures; kept for him, they would fill the machine's memory.
      if (!frame?.buf.length || frame === before || response.writableNeedDrain) return
      const head = `--${BOUNDARY}\r\nContent-Type: ${frame.mime}\r\nContent-Length: ${frame.buf.length}\r\n\r\n`
      response.write(Buffer.concat([Buffer.from(head), frame.buf, Buffer.from('\r\n')]))
    }, PAUSE)
    viewers.add(response)
    response.on('close', () => {
      clearInterval(timer)
      viewers.delete(response)
    })
  }

  return {
    /** Answers on this port from now on; on the one before, where this one is taken. Who watches already stays until he leaves. */
    async listen(port: number): Promise<void> {
      if (port && port === (server?.address() as AddressInfo | undefined)?.port) return
      const next = createServer((request, response) => {
        const outKey = outputOf(request.url)
        if (outKey === undefined) response.writeHead(404).end()
        else stream(response, outKey)
      })
      await once(next.listen(port, '0.0.0.0'), 'listening')
      server?.close()
      server = next
    },
    address: () => server?.address(),
    close(): void {
      server?.close()
      for (const viewer of viewers) viewer.destroy()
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
