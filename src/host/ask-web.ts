import http, { type IncomingHttpHeaders, type IncomingMessage } from 'node:http'
import https from 'node:https'

interface WebReply {
  status: number
  headers: IncomingHttpHeaders
  body: Buffer
}

interface WebOptions extends https.RequestOptions {
  /** Bytes of the longest answer. */
  most?: number
  /** Milliseconds for all of it, however steadily it comes. */
  longest?: number
}

export const MEGABYTE = 1024 * 1024
export const MINUTE = 60_000

/** What an answer holds of the host's memory is missing for the hall. */
async function readWhole(response: IncomingMessage, most: number): Promise<Buffer> {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of response as AsyncIterable<Buffer>) {
    size += part.length
    if (size > most) throw new Error(`La respuesta pasa de ${Math.round(most / MEGABYTE)} MB, el máximo`)
    parts.push(part)
  }
  return Buffer.concat(parts)
}

/** One request. It fails when nothing moves for as long as `timeout` says, and when the answer has no end. */
export const askWeb = (
  address: string | URL,
  { most = 64 * MEGABYTE, longest = 10 * MINUTE, ...options }: WebOptions,
  body?: string | Uint8Array,
): Promise<WebReply> =>
  new Promise((resolve, reject) => {
    const client = new URL(address).protocol === 'https:' ? https : http
    // Each has a connection of its own: one left from before may be closing at this moment.
    const headers = { connection: 'close', ...options.headers }
    const request = client.request(address, { ...options, headers }, (response) => {
      const { statusCode: status = 0, headers } = response
      readWhole(response, most).then((body) => resolve({ status, headers, body }), reject)
    })
    const end = (time: number) => request.destroy(new Error(`Sin respuesta completa en ${time / 1000} s`))
    const timer = setTimeout(end, longest, longest)
    request.on('timeout', () => end(Number(options.timeout)))
    request.on('error', reject)
    request.on('close', () => clearTimeout(timer))
    request.end(body)
  })
