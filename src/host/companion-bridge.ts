// A program of its own, for a desk without a host: the console writes it into a file, after lines that set its port and the desk's address.
import { createSocket } from 'node:dgram'
import { createServer, type IncomingMessage } from 'node:http'
import { WebSocketServer } from 'ws'
import { isRecord } from '#model/basics/plain-data'
import { commandInPath } from '#model/control/command-path'
import { askFirst } from './ask-first'
import { answerTo, isUnnamed, mayCommand } from './may-command'
import { sendOsc } from './osc'
import { parseJson } from './read-body'

declare const PORT: number
declare const ADDRESS: string

/** Bytes of what a console says: an address of the lights and a word for them. */
const LONGEST = 64 * 1024

answerTo(ADDRESS)

const osc = createSocket('udp4').on('error', (error) => console.error(error.message))

const server = createServer(({ url = '/', headers }, response) => {
  response.setHeader('access-control-allow-origin', '*')
  const [path = '/'] = url.split('?')
  if (path.split('/').find(Boolean) !== 'api') {
    response.setHeader('content-type', 'text/plain; charset=utf-8')
    response.end(`Zolva VJ Companion Bridge activo en puerto ${PORT}`)
    return
  }
  response.setHeader('content-type', 'application/json')
  if (!mayCommand(headers)) {
    response.writeHead(403).end('{"ok":false}')
    return
  }
  if (isUnnamed(headers)) {
    askFirst(response)
    return
  }
  const message = JSON.stringify({ type: 'EXTERNAL_CMD', ...commandInPath(path) })
  for (const console of consoles.clients) if (console.readyState === console.OPEN) console.send(message)
  response.end(JSON.stringify({ ok: true, clients: consoles.clients.size }))
})

/** A website that somebody has open must neither hear the commands nor send any to the lights. */
const consoles = new WebSocketServer({
  server,
  maxPayload: LONGEST,
  verifyClient: ({ req }: { req: IncomingMessage }) => mayCommand(req.headers),
})

consoles.on('connection', (console) => {
  console.on('error', () => console.terminate())
  console.on('message', (bytes) => {
    const message = parseJson(String(bytes))
    if (!isRecord(message) || message.type !== 'OSC_OUT') return
    const { host, port, address, arg } = message
    void sendOsc(osc, { host: String(host), port: String(port), address: String(address), arg: String(arg ?? '') })
  })
})

server.listen(PORT, '0.0.0.0', () => console.log(`🚀 Zolva VJ Bridge listo en http://localhost:${PORT}`))
