import { join } from 'node:path'
import { chance } from '#model/basics/chance'
import { asRecord, isRecord } from '#model/basics/plain-data'
import type { BridgeState, ExternalCommandMessage } from '#model/desk/bridge'
import { TOO_MANY_COMMANDS } from '#model/phones/remote-snapshot'
import { keepRoom } from '#rooms/keep-room'
import { readCall, readTap } from '#rooms/read-request'
import { takeReport } from '#rooms/room'
import { readJsonSafe, writeJsonSafe } from './host-files'

type Json = Record<string, unknown>

const refusal = { ok: false, error: TOO_MANY_COMMANDS }

/** Where the building's phones meet the desk. It answers as the relay does, but the console hears each of them at once. */
export function openDeskRoom(dataFolder: string, command: (message: ExternalCommandMessage) => boolean) {
  const file = join(dataFolder, 'production.json')
  const room = keepRoom({
    read: () => readJsonSafe<unknown>(file, undefined),
    write: (production) => void writeJsonSafe(file, production),
  })

  function tap(body: Json): Json {
    const asked = readTap(body)
    const isTaken = !asked || command({ cmd: 'zolva_pwa_remote_cmd', arg: asked.cmd, payload: asked.args })
    return isTaken ? { ok: true } : refusal
  }

  function call(body: Json): Json {
    const asked = readCall(body)
    const reply = room.answer('trigger', body) ?? {}
    const isTaken = !asked || !reply.ok || command({ cmd: 'zolva_mobile_trigger', payload: { ...asked } })
    return isTaken ? reply : refusal
  }

  return {
    tap,
    /** What phones see of the desk; nothing while there is no console. */
    snapshot: () => room.answer('get', {})?.remoteSnapshot,
    /** The console has told its state. */
    takeState({ remoteSnapshot, templates }: BridgeState): void {
      const report = {
        remoteSnapshot: isRecord(remoteSnapshot) ? remoteSnapshot : null,
        templates: asRecord(templates),
      }
      room.change((before) => takeReport(before, report, chance.monotonic()))
    },
    answer(action: string, body: Json): Json {
      if (action === 'remote_cmd') return tap(body)
      if (action === 'trigger') return call(body)
      // Nobody else speaks for the console: it tells its state by the bridge.
      const reply = action === 'sync_from_pc' ? undefined : room.answer(action, body)
      return reply ?? { ok: false, error: 'Acción desconocida' }
    },
  }
}

export type DeskRoom = ReturnType<typeof openDeskRoom>
