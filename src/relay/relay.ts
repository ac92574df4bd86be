import { createHash } from 'node:crypto'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import send from 'send'
import { readJsonSafe, writeJsonSafe } from '#host/host-files'
import { parseJson, readBody } from '#host/read-body'
import { PACK_ENDING } from '#model/packs/pack-catalogue'
import { type KeptRoom, keepRoom } from '#rooms/keep-room'
import { openActions } from './open-actions'
import type { RelaySettings } from './settings'

/** The console's state with the thumbnails of two slides, and room to spare. */
const LONGEST_BODY = 2_000_000
/** What may be asked without a key is short. */
const LONGEST_OPEN_BODY = 20_000
/** Milliseconds that a wrong key waits for its answer, however many there are. */
const REFUSAL = 1000

const headers = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, OPTIONS',
  'access-control-allow-headers': 'Content-Type',
  // A console asks every second, and its browser would ask each time whether it may.
  'access-control-max-age': '7200',
  'cache-control': 'no-store',
  // Addresses carry the room's key.
  'referrer-policy': 'no-referrer',
}

/** Where consoles and phones meet that are not in one building. Serves the phones' pages and the gallery of packs, too. */
export function createRelay(settings: RelaySettings, pagesFolder: string) {
  const rooms = new Map<string, KeptRoom>(
    settings.rooms.map((key) => {
      const file = join(settings.dataFolder, `${createHash('sha256').update(key).digest('hex')}.json`)
      const shelf = {
        read: () => readJsonSafe<unknown>(file, undefined),
        write: (production: unknown) => void writeJsonSafe(file, production),
      }
      return [key, keepRoom(shelf)]
    }),
  )

  async function answer(request: IncomingMessage, address: URL): Promise<unknown> {
    const action = address.searchParams.get('action') ?? ''
    const open = Object.hasOwn(openActions, action) ? openActions[action] : undefined
    const room = rooms.get(address.searchParams.get('token') ?? '')
    if (!open && !room) {
      await wait(REFUSAL)
      return { ok: false, error: 'Clave de sala incorrecta' }
    }
    // Nobody's body is read before the key is known to be right.
    const text = await readBody(request, open ? LONGEST_OPEN_BODY : LONGEST_BODY)
    if (text === undefined) return { ok: false, error: 'El pedido es demasiado grande' }
    const body = parseJson(text)
    if (open) return open({ query: address.searchParams, body, settings })
    return room?.answer(action, body) ?? { ok: false, error: 'Acción desconocida' }
  }

  async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const address = new URL(request.url ?? '/', 'http://relay')
    for (const [name, value] of Object.entries(headers)) response.setHeader(name, value)
    if (request.method === 'OPTIONS') {
      response.writeHead(204).end()
    } else if (address.pathname.endsWith('/api.php')) {
      const reply = JSON.stringify(await answer(request, address))
      response.writeHead(200, { 'content-type': 'application/json' }).end(reply)
    } else if (address.pathname.startsWith('/packs/') && address.pathname.endsWith(PACK_ENDING)) {
      send(request, address.pathname.slice('/packs'.length), { root: settings.packsFolder }).pipe(response)
    } else {
      send(request, address.pathname, { root: pagesFolder, cacheControl: false }).pipe(response)
    }
  }

  return createServer((request, response) => {
    serve(request, response).catch((error: Error) => {
      // Without the address: the room's key stands in it.
      console.error(`A request failed: ${error.message}`)
      if (!response.headersSent) response.writeHead(400)
      response.end()
    })
  })
}
