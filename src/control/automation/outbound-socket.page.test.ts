/*
 * Drives the outbound connection through a fake WebSocket whose events the tests fire by hand. The
 * connection is one module-wide state that outlives each test, so every test begins by connecting
 * anew.
 */
import { expect, test, vi } from 'vitest'
import { connectOutboundWebSocket, outboundState, sendOutbound } from './outbound-socket'
import { sentCues } from './sent-log'

/** The other end of each connection. */
class FakeSocket {
  static OPEN = 1
  /**
   * Holds the sockets in the order they were made, so the last one belongs to the newest
   * connection.
   */
  static all: FakeSocket[] = []
  readyState = 0
  sent: string[] = []
  onopen = () => {}
  onclose = () => {}
  onmessage = (_event: { data: string }) => {}
  constructor(readonly address: string) {
    // Refuses an address as a browser would; the last test relies on this to reach `invalid` with
    // "obs".
    if (!address.startsWith('ws')) throw new SyntaxError()
    FakeSocket.all.push(this)
  }
  send(text: string) {
    this.sent.push(text)
  }
  close() {
    this.readyState = 3
    // Tells of the closing later, as a real socket does, not within `close` itself.
    setTimeout(() => this.onclose())
  }
  open() {
    this.readyState = 1
    this.onopen()
  }
  say = (op: number, d: object) => this.onmessage({ data: JSON.stringify({ op, d }) })
}
vi.stubGlobal('WebSocket', FakeSocket)

const connect = (ask = async (): Promise<string | null> => 'clave') => {
  connectOutboundWebSocket('ws://obs', ask)
  return FakeSocket.all.at(-1) as FakeSocket
}

test('a cue waits until OBS has let the desk in', async () => {
  const obs = connect()
  obs.open()
  obs.say(0, { rpcVersion: 1, authentication: { salt: 'a', challenge: 'b' } })
  // The greeting leaves the state at `open`, so the cue is queued until the welcome with op 2.
  const isSent = sendOutbound('cue')
  // The answer is hashed asynchronously, so it has to be waited for.
  await vi.waitFor(() => expect(obs.sent).toHaveLength(1))
  expect(obs.sent[0]).not.toContain('clave')
  obs.say(2, {})
  expect([await isSent, obs.sent[1], outboundState()]).toEqual([true, 'cue', 'ready'])
})

test('a server that says nothing takes cues after a moment', async () => {
  const server = connect()
  server.open()
  // No greeting comes, so the cue goes out once the 400 ms of silence are over.
  expect(await sendOutbound('cue')).toBe(true)
  expect(server.sent).toEqual(['cue'])
})

test('a wrong password is told, and the cue that waited counts as not sent', async () => {
  const obs = connect()
  obs.open()
  obs.say(0, { rpcVersion: 1, authentication: { salt: 'a', challenge: 'b' } })
  const isSent = sendOutbound('cue')
  // Closing counts as a refused password only after one has been given, hence the wait for the
  // answer.
  await vi.waitFor(() => expect(obs.sent).toHaveLength(1))
  obs.close()
  expect(await isSent).toBe(false)
  expect(sentCues.entries()[0]?.summary).toBe('No aceptó la contraseña')
})

test('of a connection that was replaced nothing more is heard', async () => {
  const [first, second] = [connect(), connect()]
  second.open()
  // Long enough for the delayed closing of the first socket, yet well below the 400 ms after which
  // the second would be `ready` instead of `open`.
  await new Promise((resolve) => setTimeout(resolve, 20))
  first.onclose()
  expect(outboundState()).toBe('open')
  connectOutboundWebSocket('obs', async () => '')
  expect(outboundState()).toBe('invalid')
})
