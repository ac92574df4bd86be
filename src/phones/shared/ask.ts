/** Milliseconds. A server that never answers must not use up the few connections of a browser. */
const PATIENCE = 6000

/** Reads JSON, or posts a body and reads the answer. Throws when there is none. */
export async function ask(address: string, body?: object): Promise<unknown> {
  const response = await fetch(address, {
    cache: 'no-store',
    signal: AbortSignal.timeout(PATIENCE),
    ...(body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }),
  })
  return response.json()
}

/** The room is beside the page: at the relay, or in the building at the desk itself. */
export function askRoom(token: string, action: string, body?: object): Promise<unknown> {
  const time = body ? '' : `&_t=${Date.now()}`
  return ask(`api.php?action=${action}&token=${encodeURIComponent(token)}${time}`, body)
}
