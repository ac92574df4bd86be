import { buffer } from 'node:stream/consumers'
import { type WebSocket, WebSocketServer } from 'ws'
import {
  EXTERNAL_COMMAND_CHANNEL,
  type ExternalCommandMessage,
  type HostOperations,
  hostOperations,
} from '#model/desk/bridge'
import { BRIDGE_PATH, ORIGIN, type PageServer } from './page-server'

type Operation = (...args: unknown[]) => unknown

const endOfLine = '\n'.charCodeAt(0)

/** Text is a message; in a binary one a picture's bytes follow the line of text. */
function readMessage(bytes: Buffer, isBinary: boolean) {
  if (!isBinary) return JSON.parse(bytes.toString())
  const end = bytes.indexOf(endOfLine)
  const message = JSON.parse(bytes.toString('utf8', 0, end))
  message.args[0].imgBuf = bytes.subarray(end + 1)
  return message
}

/** Lets the desk's pages call the host, and the host call the main window. */
export function serveBridge({ server, isOwnRequest }: PageServer, operations: HostOperations, mainWindow: string) {
  const byChannel = new Map<string, Operation>(
    Object.entries(hostOperations).map(([name, { channel }]) => [
      channel,
      operations[name as keyof HostOperations] as Operation,
    ]),
  )
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 2 ** 30 })
  const mainSockets = new Set<WebSocket>()

  async function answer(socket: WebSocket, bytes: Buffer, isBinary: boolean): Promise<void> {
    const { id, channel, args } = readMessage(bytes, isBinary)
    const reply = (content: object) => {
      if (id !== undefined) socket.send(JSON.stringify({ id, ...content }))
    }
    try {
      const operation = byChannel.get(channel)
      if (!operation) throw new Error(`The host has no operation ${channel}`)
      reply({ answer: await operation(...args) })
    } catch (error) {
      console.error(`${channel} failed:`, error)
      reply({ error: String(error) })
    }
  }

  server.on('request', async (request, response) => {
    if (!isOwnRequest(request)) return
    const { pathname, searchParams } = new URL(request.url ?? '', ORIGIN)
    if (pathname !== BRIDGE_PATH) return
    const channel = searchParams.get('channel') ?? ''
    try {
      const answer = await byChannel.get(channel)?.(new Blob([await buffer(request)]))
      if (answer instanceof Blob) response.end(new Uint8Array(await answer.arrayBuffer()))
      else response.setHeader('content-type', 'application/json').end(JSON.stringify(answer))
    } catch (error) {
      console.error(`${channel} failed:`, error)
      response.writeHead(500).end()
    }
  })

  server.on('upgrade', (request, stream, head) => {
    if (!isOwnRequest(request)) return stream.destroy()
    sockets.handleUpgrade(request, stream, head, (socket) => {
      socket.on('message', (bytes, isBinary) => answer(socket, bytes as Buffer, isBinary))
      socket.on('error', (error) => console.error('A page sent what cannot be read:', error))
      if (new URL(request.url ?? '', ORIGIN).searchParams.get('window') !== mainWindow) return
      mainSockets.add(socket)
      socket.on('close', () => mainSockets.delete(socket))
    })
  })

  return {
    sendExternalCommand(command: ExternalCommandMessage): void {
      const message = JSON.stringify({ channel: EXTERNAL_COMMAND_CHANNEL, command })
      for (const socket of mainSockets) socket.send(message)
    },
  }
}
