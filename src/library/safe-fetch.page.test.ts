import { afterEach, expect, test, vi } from 'vitest'
import type { MorvaneDesktop, WebAnswer } from '#model/desk/bridge'
import { zolvaSafeFetchJson, zolvaSafeFetchText } from './safe-fetch'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  // The host is a plain assignment that the two calls above don't undo; left there, it would
  // answer in the next test.
  window.morvaneDesktop = undefined
})

const hostAnswers = (answer: () => Promise<WebAnswer>) => {
  window.morvaneDesktop = { fetchUrl: answer } as unknown as MorvaneDesktop
}
const webAnswers = (body: string, status: number) => {
  const web = vi.fn(async () => new Response(body, { status }))
  vi.stubGlobal('fetch', web)
  return web
}

// The web has '[2]' ready in each case, so '[1]' can only come from the host. A refusal, an error
// and a rejected call must all lead on to the web.
test.each<[string, (() => Promise<WebAnswer>) | undefined, string]>([
  ['the host', async () => ({ ok: true, status: 200, body: '[1]' }), '[1]'],
  ['the page without a host', undefined, '[2]'],
  ['the page when the host is refused', async () => ({ ok: false, status: 403, body: 'no' }), '[2]'],
  ['the page when the host finds nobody', async () => ({ ok: false, error: 'No answer' }), '[2]'],
  ['the page when the host is gone', () => Promise.reject(new Error('Closed')), '[2]'],
])('a text comes from %s', async (_from, host, expected) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  if (host) hostAnswers(host)
  webAnswers('[2]', 200)
  expect(await zolvaSafeFetchText('https://songs.example/1')).toBe(expected)
})

test('a failure reaches the caller', async () => {
  webAnswers('not here', 404)
  await expect(zolvaSafeFetchText('https://songs.example/1')).rejects.toThrow('HTTP 404')
  // A page of HTML with status 200 passes as text, and fails only when it is parsed as JSON.
  webAnswers('<html>', 200)
  await expect(zolvaSafeFetchJson('https://songs.example/1')).rejects.toThrow(SyntaxError)
})

test('an answer without end is given up', async () => {
  const part = new Uint8Array(2 ** 20)
  // Each pull hands over another 1 MiB and the stream is never closed, so only the limit on size
  // can end the reading.
  const endless = new ReadableStream({ pull: (controller) => controller.enqueue(part) })
  vi.stubGlobal('fetch', async () => new Response(endless))
  await expect(zolvaSafeFetchText('https://songs.example/1')).rejects.toThrow('64 MB')
})
