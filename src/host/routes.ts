import type { IncomingMessage, ServerResponse } from 'node:http'
import { isRecord } from '#model/basics/plain-data'
import { commandInPath, decoded } from '#model/control/command-path'
import type { ExternalCommandMessage } from '#model/desk/bridge'
import { LARGEST_PACK, TOO_LARGE } from '#model/packs/pack-size'
import { TOO_MANY_COMMANDS } from '#model/phones/remote-snapshot'
import { askFirst, showPicture } from './ask-first'
import type { DeskRoom } from './desk-room'
import { isUnnamed, mayCommand } from './may-command'
import type { Told } from './operations'
import { parseJson, readBody, readParts } from './read-body'
import { isForHostAlone, readCommand } from './read-command'
import type { ReceivedPacks } from './received-packs'
import type { Viewers } from './viewers'

/** Bytes of what a phone tells: the longest is the crew's rundown. */
const LARGEST_OF_PHONE = 1024 * 1024

/** Ends a request with a status of its own. */
export class Refusal extends Error {
  readonly status: number

  constructor(status: number, reason?: string) {
    super(reason)
    this.status = status
  }
}

interface Asked {
  request: IncomingMessage
  response: ServerResponse
  /** Without the query. */
  path: string
  query: URLSearchParams
}

/** What it answers is sent as JSON. One that answers nothing has sent something itself. */
type Answer = (asked: Asked) => unknown

interface Route {
  /** The whole path, or with a star how it begins. */
  path: string
  method?: string
  answer: Answer
}

export interface Desk {
  /** Of the pages that run. */
  version: () => string
  told: Pick<Told, 'latestFrames' | 'outputKeys' | 'bridgeState'>
  viewers: Viewers
  room: DeskRoom
  packs: ReceivedPacks
  /** Hands a command from the network to the console, unless that is behind. */
  command: (message: ExternalCommandMessage) => boolean
}

/** Whoever changes something on the desk passes here, and whoever reads what phones read. */
function refuseStrangers({ headers }: IncomingMessage): void {
  if (!mayCommand(headers)) throw new Refusal(403)
}

/** For what an address alone can do. A browser that names no page gets one that does. */
const unlessUnnamed =
  (page: (response: ServerResponse) => void, answer: Answer): Answer =>
  (asked) => {
    refuseStrangers(asked.request)
    return isUnnamed(asked.request.headers) ? page(asked.response) : answer(asked)
  }

/** What the network can ask of the desk. The first route that fits answers. */
export const createRoutes = ({ version, told, viewers, room, packs, command }: Desk): Route[] => {
  function send(message: ExternalCommandMessage): void {
    if (!command(message)) throw new Refusal(503, TOO_MANY_COMMANDS)
  }

  function pass(message: ExternalCommandMessage) {
    if (isForHostAlone(message.cmd)) throw new Refusal(403)
    send(message)
    return { ok: true, cmd: message.cmd, arg: message.arg }
  }

  const obey = unlessUnnamed(askFirst, async ({ request, query }) => {
    const message = await readCommand(request, query)
    if (!message) throw new Refusal(413)
    return pass(message)
  })

  async function takePack(request: IncomingMessage) {
    const parts = await readParts(request, LARGEST_PACK)
    if (!parts) throw new Refusal(413, TOO_LARGE)
    const { id, fault } = await packs.keep(new Blob(parts))
    if (fault) throw new Refusal(400, fault)
    if (id) send({ cmd: 'install_pack', arg: id })
    return { ok: true }
  }

  let packBefore: Promise<unknown> = Promise.resolve()

  /** One at a time is read: each may fill a quarter of a gigabyte. */
  const installPack: Answer = ({ request }) => {
    refuseStrangers(request)
    const taken = packBefore.then(() => takePack(request))
    packBefore = taken.catch(() => {})
    return taken
  }

  async function bodyOfPhone(request: IncomingMessage): Promise<Record<string, unknown>> {
    refuseStrangers(request)
    const text = await readBody(request, LARGEST_OF_PHONE)
    if (text === undefined) throw new Refusal(413)
    const body = parseJson(text)
    return isRecord(body) ? body : {}
  }

  return [
    { path: '/api/status', answer: () => ({ ok: true, app: `Zolva VJ Studio v${version()}` }) },
    { path: '/api/import_pack', method: 'POST', answer: installPack },
    {
      path: '/out/*',
      answer: unlessUnnamed(showPicture, ({ response, path }) => viewers.add(response, outputIn(path))),
    },
    {
      path: '/api/state',
      answer({ request }) {
        refuseStrangers(request)
        return { ok: true, state: told.bridgeState }
      },
    },
    {
      path: '/api/remote_state',
      answer({ request }) {
        refuseStrangers(request)
        return room.snapshot()
      },
    },
    { path: '/api/remote_cmd', answer: async ({ request }) => room.tap(await bodyOfPhone(request)) },
    {
      path: '/api.php',
      answer: async ({ request, query }) => room.answer(query.get('action') ?? '', await bodyOfPhone(request)),
    },
    { path: '/api/trigger*', answer: obey },
    { path: '/cmd*', answer: obey },
    { path: '/api/*', answer: unlessUnnamed(askFirst, ({ path }) => pass(commandInPath(path))) },
  ]
}

/** What follows "/out/" in the address; the whole master picture when nothing does. */
const outputIn = (path: string) => decoded(path.slice('/out/'.length)).trim() || 'main'

export const isFor = ({ path, method }: Route, asked: Asked): boolean =>
  (path.endsWith('*') ? asked.path.startsWith(path.slice(0, -1)) : asked.path === path) &&
  (!method || method === asked.request.method)
