/*
 * Carries calls between the desk's pages and the host, over WebSockets and over plain HTTP
 * requests at the bridge's path. Both find the operation by its channel in one map. A socket
 * message with an id gets its answer or error under that id, in whatever order the operations
 * finish. External commands go the other way, to the main window's sockets, and `waiting` counts
 * those not yet acknowledged, which is how `passCommand` knows whether the console is behind.
 */
import { buffer } from 'node:stream/consumers'
import { type WebSocket, WebSocketServer } from 'ws'
import {
  EXTERNAL_COMMAND_CHANNEL,
  type ExternalCommandMessage,
  type HostOperations,
  hostOperations,
  MOST_WAITING,
} from '#model/desk/bridge'
import { BRIDGE_PATH, ORIGIN, type PageServer } from './page-server'

type Operation = (...args: unknown[]) => unknown

const endOfLine = '\n'.charCodeAt(0)

/** Text is a message; in a binary one a picture's bytes follow the line of text. */
function readMessage(bytes: Buffer, isBinary: boolean) {
  if (!isBinary) return JSON.parse(bytes.toString())
  const end = bytes.indexOf(endOfLine)
  const message = JSON.parse(bytes.toString('utf8', 0, end))
  // The bytes join the first argument, which must be an object: `{"args":[{"a":1}]}` gives the
  // operation one object with `a` and `imgBuf`. `subarray` shares the message's memory instead of
  // copying a large picture.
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
  // Upgrades are handed over by the listener below, so `isOwnRequest` decides before a socket
  // exists.
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 2 ** 30 })
  /** The console's connections, each with the number of commands that wait there. */
  const waiting = new Map<WebSocket, number>()

  async function answer(socket: WebSocket, bytes: Buffer, isBinary: boolean): Promise<void> {
    const { id, channel, args } = readMessage(bytes, isBinary)
    if (channel === EXTERNAL_COMMAND_CHANNEL) {
      const before = waiting.get(socket)
      // The console acknowledges a command by a message on the same channel. The count never falls
      // below zero, and sockets of other windows have none.
      if (before) waiting.set(socket, before - 1)
      return
    }
    const reply = (content: object) => {
      // A message without an id gets no answer; its failure only goes to the log.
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
      // The whole body is the operation's single argument, as a Blob.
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
      // Other windows may call the host, but get no external commands.
      if (new URL(request.url ?? '', ORIGIN).searchParams.get('window') !== mainWindow) return
      waiting.set(socket, 0)
      socket.on('close', () => waiting.delete(socket))
    })
  })

  function sendExternalCommand(command: ExternalCommandMessage): void {
    const message = JSON.stringify({ channel: EXTERNAL_COMMAND_CHANNEL, command })
    for (const [socket, before] of waiting) {
      waiting.set(socket, before + 1)
      socket.send(message)
    }
  }

  return {
    sendExternalCommand,
    /** The same for others than the host itself: answers false, and drops it, while the console is behind. */
    passCommand(command: ExternalCommandMessage): boolean {
      // One console connection that is behind is enough to drop the command for all of them.
      const isBehind = [...waiting.values()].some((count) => count >= MOST_WAITING)
      if (!isBehind) sendExternalCommand(command)
      return !isBehind
    },
  }
}
