import { decodeText } from '#model/basics/decode-text'
import { readReply } from '#model/basics/read-reply'

/** Milliseconds for all of an answer, also over a slow line. */
const PATIENCE = 600_000

const failed = (error: Error) => ({ ok: false as const, error: error.message })

/**
 * The text at an address on the web. The host is asked first, since it may read what other sites keep from pages.
 * Fails with the reason when nobody gets it.
 */
export async function zolvaSafeFetchText(url: string): Promise<string> {
  const answer = await window.morvaneDesktop?.fetchUrl({ url }).catch(failed)
  if (answer?.ok && typeof answer.body === 'string') return answer.body
  if (answer && 'error' in answer) console.warn(`The host could not read ${url}: ${answer.error}`)

  const reply = await fetch(url, { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) })
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
  return decodeText(await readReply(reply))
}

export const zolvaSafeFetchJson = async (url: string): Promise<unknown> => JSON.parse(await zolvaSafeFetchText(url))
