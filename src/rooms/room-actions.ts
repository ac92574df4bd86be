import { asRecord } from '#model/basics/plain-data'
import { NO_CONSOLE, TOO_MANY_COMMANDS } from '#model/phones/remote-snapshot'
import { takeableProduction } from '#model/production/read-production'
import { readCall, readTap } from './read-request'
import {
  addTap,
  type CallTarget,
  fetchTaps,
  isCallShown,
  isConsoleThere,
  placeCall,
  type Room,
  takeProduction,
  takeReport,
} from './room'

type Json = Record<string, unknown>

interface Question {
  body: Json
  now: number
  newId: () => string
}

interface Answer {
  /** The room as it is from now on; missing when nothing changed. */
  room?: Room
  reply: Json
}

const refusal = (error: string): Answer => ({ reply: { ok: false, error } })

const suggestionsOf = ({ calls }: Room) => ({
  lastVehiclePlate: calls.vehicles?.value ?? '',
  lastKidNumber: calls.kids?.value ?? '',
})

const callOf = (room: Room, target: CallTarget) => ({
  [target === 'kids' ? 'number' : 'plate']: room.calls[target]?.value ?? '',
  updatedAt: room.calls[target]?.updatedAt ?? 0,
  visible: isCallShown(room, target),
})

/** As the console has to hear it: what was asked for, whatever shows so far. */
const askedCallOf = (room: Room, target: CallTarget) => ({
  ...callOf(room, target),
  visible: room.calls[target]?.visible ?? false,
})

/** What pages and consoles ask of a room, by the words of the address. */
export const roomActions: Readonly<Record<string, (room: Room, question: Question) => Answer>> = {
  get: (room, { now }) => ({
    reply: {
      ok: true,
      remoteSnapshot: isConsoleThere(room, now) ? room.remoteSnapshot : null,
      templates: room.templates,
      suggestions: suggestionsOf(room),
      vehicles: callOf(room, 'vehicles'),
      kids: callOf(room, 'kids'),
      ...(room.production && { production: room.production }),
      serverTimeMs: now,
    },
  }),

  trigger(room, { body, now }) {
    const call = readCall(body)
    if (!call) return refusal('Destino desconocido')
    if (!isConsoleThere(room, now)) return refusal(NO_CONSOLE)
    const { target, value, visible } = call
    const next = placeCall(room, target, value, visible, now)
    return { room: next, reply: { ok: true, [target]: callOf(next, target), suggestions: suggestionsOf(next) } }
  },

  remote_cmd(room, { body, now, newId }) {
    const tap = readTap(body)
    if (!tap) return refusal('Falta el comando')
    const next = addTap(room, { id: newId(), ...tap }, now)
    return next === room ? refusal(TOO_MANY_COMMANDS) : { room: next, reply: { ok: true } }
  },

  update_production(room, { body, now }) {
    const payload = takeableProduction(body.payload)
    if (!payload) return refusal('El programa no se pudo leer')
    const next = takeProduction(room, payload, now)
    return { room: next, reply: { ok: true, serverTimeMs: now, productionUpdatedAt: next.production?.updatedAt } }
  },

  sync_from_pc(room, { body, now }) {
    const run = Array.isArray(body.consumedCmdIds) ? body.consumedCmdIds : []
    const report = { remoteSnapshot: asRecord(body.remoteSnapshot), templates: asRecord(body.templates) }
    const told = takeReport(room, report, now)
    const next = fetchTaps(told, run, now)
    return {
      room: next,
      reply: {
        ok: true,
        pendingCmds: next.taps.map(({ id, cmd, args }) => ({ id, cmd, args })),
        vehicles: askedCallOf(next, 'vehicles'),
        kids: askedCallOf(next, 'kids'),
      },
    }
  },
}
