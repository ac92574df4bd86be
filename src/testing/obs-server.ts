import { createHash, randomBytes } from 'node:crypto'
import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { WebSocketServer } from 'ws'

const digest = (text: string) => createHash('sha256').update(text).digest('base64')

/** Speaks as OBS does: it greets, demands the password, and closes on whoever sends anything else before that. */
export async function startObs(password = '') {
  const requests: unknown[] = []
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
  server.on('connection', (socket) => {
    const [salt, challenge] = [randomBytes(16).toString('base64'), randomBytes(16).toString('base64')]
    const demand = password ? { authentication: { salt, challenge } } : {}
    const tell = (op: number, d: object) => socket.send(JSON.stringify({ op, d }))
    let isKnown = false
    tell(0, { obsWebSocketVersion: '5.5.4', rpcVersion: 1, ...demand })
    socket.on('message', (bytes) => {
      const { op, d } = JSON.parse(String(bytes))
      if (op === 1) {
        isKnown = !password || d.authentication === digest(digest(password + salt) + challenge)
        isKnown ? tell(2, { negotiatedRpcVersion: 1 }) : socket.close(4009, 'Authentication failed.')
      } else if (!isKnown) {
        socket.close(4007, 'Not identified.')
      } else {
        requests.push(d.requestData)
        const { requestType, requestId } = d
        tell(7, { requestType, requestId, requestStatus: { result: true, code: 100 } })
      }
    })
  })
  await once(server, 'listening')
  return {
    address: `ws://127.0.0.1:${(server.address() as AddressInfo).port}`,
    requests,
    close: () => {
      for (const socket of server.clients) socket.terminate()
      server.close()
    },
  }
}
