import { decodeText } from '#model/basics/decode-text'
import type { WebAnswer, WebRequest } from '#model/desk/bridge'
import { askWeb } from './ask-web'

/** One web request for a page, which could not read the answer itself. One redirect is followed, by the same protocol. */
export async function fetchUrl({ url, opts = {} }: WebRequest, timeout = 12_000): Promise<WebAnswer> {
  const protocol = url.startsWith('https') ? 'https:' : 'http:'
  try {
    const { method = 'GET', headers = {}, body } = opts
    const first = await askWeb(url, { method, headers, timeout }, body)
    const { location } = first.headers
    if (first.status >= 300 && first.status < 400 && location) {
      if (new URL(location).protocol !== protocol) throw new Error(`The answer leads to another protocol: ${location}`)
      const second = await askWeb(location, { timeout })
      return { ok: second.status < 400, status: second.status, body: decodeText(second.body) }
    }
    return { ok: first.status >= 200 && first.status < 400, status: first.status, body: decodeText(first.body) }
  } catch (error) {
    return { ok: false, error: (error as Error).message }
  }
}
