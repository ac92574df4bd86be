import https from 'node:https'
import { text } from 'node:stream/consumers'

/** Milliseconds without a byte. */
const LONGEST_SILENCE = 25_000
const MOST_REDIRECTS = 5

const answerOf = (address: URL) =>
  new Promise<{ status: number; location?: string; body: string }>((resolve, reject) => {
    const request = https.get(address, { timeout: LONGEST_SILENCE }, (response) => {
      const { statusCode: status = 0, headers } = response
      text(response).then((body) => resolve({ status, location: headers.location, body }), reject)
    })
    request.on('timeout', () => request.destroy(new Error('El servidor dejó de responder.')))
    request.on('error', reject)
  })

/** Downloads a text by https alone, also after a redirect. */
export async function fetchUrlTextRaw(address: string): Promise<string> {
  let next = new URL(address)
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    if (next.protocol !== 'https:') throw new Error('La dirección de la actualización no es segura (https).')
    const { status, location, body } = await answerOf(next)
    if (status < 200 || status >= 400) throw new Error(`HTTP ${status}`)
    if (status < 300 || !location) return body
    next = new URL(location, next)
  }
  throw new Error('La dirección de la actualización lleva de una a otra sin fin.')
}
