import { type WebSocket, WebSocketServer } from 'ws'
import {
  EXTERNAL_COMMAND_CHANNEL,
  type ExternalCommandMessage,
  type HostOperations,
  hostOperations,
} from '#model/bridge'
import { ORIGIN, type PageServer } from './page-server'

type Operation = (...args: unknown[]) => unknown

const endOfLine = '\n'.charCodeAt(0)

/** Text is a message; in a binary one the bytes of a picture or a file follow the line of text. */
function readMessage(bytes: Buffer, isBinary: boolean) {
  if (!isBinary) return JSON.parse(bytes.toString())
  const end = bytes.indexOf(endOfLine)
  const message = JSON.parse(bytes.toString('utf8', 0, end))
  const content = bytes.subarray(end + 1)
  if (message.args[0]) message.args[0].imgBuf = content
  else message.args[0] = content
  return message
}

/** Bytes follow the line of text here, too. */
const writeAnswer = (id: number, { answer, error }: { answer?: unknown; error?: string }) =>
  answer instanceof Uint8Array
    ? Buffer.concat([Buffer.from(`${JSON.stringify({ id })}\n`), answer])
    : JSON.stringify({ id, answer, error })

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
    const reply = (content: { answer?: unknown; error?: string }) => {
      if (id !== undefined) socket.send(writeAnswer(id, content))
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
