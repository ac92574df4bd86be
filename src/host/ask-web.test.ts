/*
 * Checks that `askWeb` gets through two requests in a row to a server that serves only one per
 * connection.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test } from 'vitest'
import { askWeb } from './ask-web'

test('a server may hang up between two requests', async () => {
  const heard = new WeakSet()
  const server = createServer((request, response) => {
    // A second request on the same socket is cut off, so reusing a connection would fail the test.
    if (heard.has(request.socket)) return void request.socket.destroy()
    heard.add(request.socket)
    response.end('ok')
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`

  for (const _ of [1, 2]) expect((await askWeb(address, {})).status).toBe(200)
  server.close()
})
