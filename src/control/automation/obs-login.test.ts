/*
 * Tests the login from both sides against one test server. A client from a library first shows
 * that the server tells passwords apart, then the desk's own functions log in over a bare socket.
 */
import { once } from 'node:events'
import { OBSWebSocket } from 'obs-websocket-js/json'
import { afterAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { startObs } from '#testing/obs-server'
import { greetingIn, identification, isWelcome } from './obs-login'

const obs = await startObs('Clave de la iglesia')
afterAll(obs.close)

test("another program's client is let in by the same password, and by no other", async () => {
  const client = new OBSWebSocket()
  await expect(client.connect(obs.address, 'otra')).rejects.toThrow('Authentication failed')
  await client.connect(obs.address, 'Clave de la iglesia')
  await client.call('SetCurrentProgramScene', { sceneName: 'Cámaras' })
  // A single request also shows that the refused attempt left none behind.
  expect(obs.requests).toEqual([{ sceneName: 'Cámaras' }])
  await client.disconnect()
})

test.each([
  ['Clave de la iglesia', true],
  ['otra', false],
])('the desk answers the greeting with "%s", and is let in: %s', async (password, isIn) => {
  const socket = new WebSocket(obs.address)
  // Listens right after the socket is made, with no wait between, so the greeting cannot be
  // missed.
  const [hello] = await once(socket, 'message')
  const greeting = greetingIn(String(hello))
  expect(greeting).toMatchObject({ salt: expect.any(String) })
  socket.send(await identification(greeting ?? null, password))
  // A right password brings a message and a wrong one a closed socket, so whichever comes first
  // decides.
  const answered = await Promise.race([
    once(socket, 'message').then(([text]) => isWelcome(String(text))),
    once(socket, 'close').then(() => false),
  ])
  expect(answered).toBe(isIn)
  socket.close()
})

test('what another server says is no greeting', () => {
  // In turn: no JSON, no `d`, a `d` without `rpcVersion`, and a list.
  for (const text of ['hola', '{"op":0}', '{"op":0,"d":{}}', '[]']) expect(greetingIn(text)).toBeUndefined()
})
