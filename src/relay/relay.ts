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
/** Milliseconds: whoever tries keys gets one answer in this time. */
const REFUSAL = 1000
/** So many wrong keys wait for their answer at once; more are turned away. */
const MOST_REFUSALS = 100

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
  let refusals = 0

  async function answer(request: IncomingMessage, address: URL): Promise<unknown> {
    const action = address.searchParams.get('action') ?? ''
    const text = await readBody(request, LONGEST_BODY)
    if (text === undefined) return { ok: false, error: 'El pedido es demasiado grande' }
    const body = parseJson(text)
    const open = Object.hasOwn(openActions, action) ? openActions[action] : undefined
    if (open) return open({ query: address.searchParams, text, body, settings })
    const room = rooms.get(address.searchParams.get('token') ?? '')
    if (room) return room.answer(action, body) ?? { ok: false, error: 'Acción desconocida' }
    if (refusals < MOST_REFUSALS) {
      refusals++
      await wait(REFUSAL)
      refusals--
    }
    return { ok: false, error: 'Clave de sala incorrecta' }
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
