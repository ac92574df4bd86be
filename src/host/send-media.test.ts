/*
 * Serves one large temporary file through `sendMedia` on a real server and checks how ranges, a
 * missing file and a shrinking one are answered. The tests share the file, and the last one cuts
 * it short, so those that count on its full size have to run before.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs'
import { Agent, createServer, get, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { sendMedia } from './send-media'

const folder = mkdtempSync(join(tmpdir(), 'zolva-media-'))
/**
 * The percent sign begins no valid escape: decoding this name like an address would throw.
 */
const video = join(folder, 'vídeo 100%.mp4')
const server = createServer((request, response) =>
  sendMedia(request, response, request.url === '/gone' ? `${video}.gone` : video),
)
const agent = new Agent({ keepAlive: true })

beforeAll(async () => {
  // Bytes count from 0, so the last is 19999999, and 'bytes=-5' begins at 20000000 - 5 = 19999995.
  writeFileSync(video, Buffer.alloc(20_000_000))
  await once(server.listen(0, '127.0.0.1'), 'listening')
})

afterAll(() => {
  agent.destroy()
  server.close()
  rmSync(folder, { recursive: true })
})

async function ask(range?: string, path = '/'): Promise<IncomingMessage> {
  const { port } = server.address() as AddressInfo
  const [response] = await once(get({ port, path, agent, headers: range ? { range } : {} }), 'response')
  return response
}

test.each([
  [undefined, 200, undefined],
  ['bytes=0-', 206, 'bytes 0-19999999/20000000'],
  ['bytes=19999990-', 206, 'bytes 19999990-19999999/20000000'],
  ['bytes=-5', 206, 'bytes 19999995-19999999/20000000'],
  ['bytes=20000000-', 416, 'bytes */20000000'],
])('a player that asks for %s gets %d with %s', async (range, status, contentRange) => {
  const response = await ask(range)
  expect([response.statusCode, response.headers['content-range']]).toEqual([status, contentRange])
  // Drops the rest of the body, which nobody reads.
  response.destroy()
})

test('a file that is gone is told, and one that shrinks under a player is cut off', async () => {
  expect((await ask('bytes=0-', '/gone')).statusCode).toBe(404)
  const response = await ask('bytes=0-')
  // The headers have promised 20000000 bytes and the body is still unread, so the cut comes in the
  // middle of sending.
  truncateSync(video, 1000)
  await expect(once(response.resume(), 'end')).rejects.toThrow('aborted')
})
