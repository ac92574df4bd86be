/*
 * Runs the companion bridge on a free port and speaks to it as a control surface, a desk and a
 * website would. The tests share that one bridge, started by the import.
 */
import { once } from 'node:events'
import { Server as OscServer } from 'node-osc'
import { expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { freePort } from '#testing/free-port'

const port = await freePort()
// The bridge reads both globals while it loads, so they are stubbed before the import.
vi.stubGlobal('PORT', port)
vi.stubGlobal('ADDRESS', '')
await import('./companion-bridge')

const ask = async (path: string, headers = {}) => (await fetch(`http://localhost:${port}${path}`, { headers })).text()

test('what a control surface asks for reaches the console, whose cues go on to the lights', async () => {
  await vi.waitFor(async () => expect(await ask('/status')).toBe(`Zolva VJ Companion Bridge activo en puerto ${port}`))
  const desk = new WebSocket(`ws://localhost:${port}`, { origin: 'http://desk.localhost' })
  await once(desk, 'open')
  // Listening starts before the command goes out, or the message could pass unheard.
  const heard = once(desk, 'message')
  // The path is decoded and cut: `song%3As1` arrives as `song:s1`, while `more` and the query are
  // dropped.
  expect(JSON.parse(await ask('/api/cue/song%3As1/more?now'))).toEqual({ ok: true, clients: 1 })
  expect(JSON.parse(String((await heard)[0]))).toEqual({ type: 'EXTERNAL_CMD', cmd: 'cue', arg: 'song:s1' })

  const lights = new OscServer(0, '127.0.0.1')
  await once(lights, 'listening')
  const arrival = once(lights, 'message')
  const packet = { host: '127.0.0.1', port: lights.port, address: '/luz/1', arg: 'Himno' }
  desk.send(JSON.stringify({ type: 'OSC_OUT', ...packet }))
  expect((await arrival)[0]).toEqual(['/luz/1', 'Himno'])
  lights.close()
  desk.close()
})

test('a website neither commands nor listens', async () => {
  const website = { origin: 'https://example.com' }
  expect(await ask('/api/take', website)).toBe('{"ok":false}')
  const spy = new WebSocket(`ws://localhost:${port}`, website)
  // A refused handshake reaches the client as an error that names the status.
  const [refused] = await once(spy, 'error')
  expect(String(refused)).toContain('401')
})
