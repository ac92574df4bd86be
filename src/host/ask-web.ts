import http, { type IncomingHttpHeaders } from 'node:http'
import https from 'node:https'
import { buffer } from 'node:stream/consumers'

interface WebReply {
  status: number
  headers: IncomingHttpHeaders
  body: Buffer
}

/** One request. It fails when nothing moves for as long as `timeout` says. */
export const askWeb = (address: string, options: https.RequestOptions, body?: string | Uint8Array): Promise<WebReply> =>
  new Promise((resolve, reject) => {
    const client = address.startsWith('https') ? https : http
    const request = client.request(address, options, (response) => {
      const { statusCode: status = 0, headers } = response
      buffer(response).then((body) => resolve({ status, headers, body }), reject)
    })
    request.on('timeout', () => request.destroy(new Error(`No answer for ${Number(options.timeout) / 1000} s`)))
    request.on('error', reject)
    request.end(body)
  })
