import { page } from './page'

/** Milliseconds. A host that is too busy to answer must not hold up a launch. */
const PATIENCE = 300

/** Tells a file from the one that takes its place; empty when there is none, nothing when nobody can tell. */
export async function stampOf(address = ''): Promise<string | undefined> {
  // What was picked by hand answers no such question.
  if (!address || /^(blob|data):/.test(address)) return undefined
  const asked = { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) } as const
  return fetch(page.mediaAddress(address), asked).then(
    ({ headers }) => headers.get('etag') ?? '',
    () => undefined,
  )
}
