/*
 * Follows redirects by itself, one request in each round, so that the scheme of every address is
 * checked before it is asked.
 */
import { askWeb, MEGABYTE } from '../ask-web'

/** Milliseconds without a byte. */
const LONGEST_SILENCE = 25_000
const MOST_REDIRECTS = 5
const LARGEST = 256 * MEGABYTE

/** Downloads a text by https alone, also after a redirect. */
export async function fetchUrlTextRaw(address: string): Promise<string> {
  let next = new URL(address)
  // Five redirects allow six requests, as the first one follows none.
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    if (next.protocol !== 'https:') throw new Error('La dirección de la actualización no es segura (https).')
    const { status, headers, body } = await askWeb(next, { timeout: LONGEST_SILENCE, most: LARGEST })
    if (status < 200 || status >= 400) throw new Error(`HTTP ${status}`)
    if (status < 300 || !headers.location) return body.toString()
    // A relative location is resolved against the current address: "bundle" after /moved leads to
    // /bundle.
    next = new URL(headers.location, next)
  }
  throw new Error('La dirección de la actualización lleva de una a otra sin fin.')
}
