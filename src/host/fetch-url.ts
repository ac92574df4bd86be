import http from 'node:http'
import https from 'node:https'
import { buffer } from 'node:stream/consumers'
import { decodeText } from '#model/basics/decode-text'
import type { WebAnswer, WebRequest } from '#model/desk/bridge'

interface Reply {
  status: number
  location?: string
  body: string
}

/** One web request for a page, which could not read the answer itself. One redirect is followed, by the same protocol. */
export async function fetchUrl({ url, opts = {} }: WebRequest, longestSilence = 12_000): Promise<WebAnswer> {
  const client = url.startsWith('https') ? https : http

  const ask = (address: string, options: https.RequestOptions, body?: string) =>
    new Promise<Reply>((resolve, reject) => {
      const request = client.request(address, { ...options, timeout: longestSilence }, (response) => {
        const { statusCode: status = 0, headers } = response
        buffer(response).then((body) => resolve({ status, location: headers.location, body: decodeText(body) }), reject)
      })
      request.on('timeout', () => request.destroy(new Error(`No answer for ${longestSilence / 1000} s`)))
      request.on('error', reject)
      request.end(body)
    })

  try {
    const { method = 'GET', headers = {}, body } = opts
    const first = await ask(url, { method, headers }, body)
    if (first.status >= 300 && first.status < 400 && first.location) {
      const second = await ask(first.location, {})
      return { ok: second.status < 400, status: second.status, body: second.body }
    }
    return { ok: first.status >= 200 && first.status < 400, status: first.status, body: first.body }
  } catch (error) {
    return { ok: false, error: (error as Error).message }
  }
}
