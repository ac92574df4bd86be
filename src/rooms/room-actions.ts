import { chance } from '#model/basics/chance'
import { asRecord } from '#model/basics/plain-data'
import { calledBy, NO_CONSOLE, TOO_MANY_COMMANDS } from '#model/phones/remote-snapshot'
import { takeableProduction } from '#model/production/read-production'
import { readCall, readPhoneChange, readTap } from './read-request'
import {
  addTap,
  type CallTarget,
  fetchTaps,
  isConsoleThere,
  placeCall,
  type Room,
  shownCall,
  takeProduction,
  takeReport,
} from './room'

type Json = Record<string, unknown>

interface Question {
  body: Json
  /** On the monotonic clock: the time of day may be set. */
  now: number
  newId: () => string
}

interface Answer {
  /** The room as it is from now on; missing when nothing changed. */
  room?: Room
  reply: Json
}

const refusal = (error: string): Answer => ({ reply: { ok: false, error } })

/** The time of day, and the clock that the crew's timers run by. */
const clocksAt = (now: number) => ({ serverTimeMs: chance.wallClock(), timerClockMs: now })

const suggestionsOf = ({ calls }: Room) => ({
  lastVehiclePlate: calls.vehicles?.value ?? '',
  lastKidNumber: calls.kids?.value ?? '',
})

const callIn = (room: Room, target: CallTarget, call: Partial<ReturnType<typeof shownCall>> = {}) => ({
  [calledBy[target]]: call.value ?? '',
  updatedAt: room.calls[target]?.updatedAt ?? 0,
  visible: call.visible ?? false,
})

const callOf = (room: Room, target: CallTarget) => callIn(room, target, shownCall(room, target))

/** As the console has to hear it: what was asked for, whatever shows so far. */
const askedCallOf = (room: Room, target: CallTarget) => callIn(room, target, room.calls[target])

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
      ...clocksAt(now),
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

  get_production: ({ production }) => ({ reply: { ok: true, production } }),

  /** Who names the stamp of the record that was changed, or null for none, replaces no other one. */
  update_production(room, { body, now }) {
    const payload = takeableProduction(body.payload)
    if (!payload) return refusal('El programa no se pudo leer')
    const { replaces = room.production?.updatedAt ?? null } = body
    if (replaces !== (room.production?.updatedAt ?? null)) {
      const { production = null } = room
      return { reply: { ok: false, error: 'El programa cambió mientras tanto', production, ...clocksAt(now) } }
    }
    const next = takeProduction(room, payload, now, readPhoneChange(body))
    return { room: next, reply: { ok: true, ...clocksAt(now), productionUpdatedAt: next.production?.updatedAt } }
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
        ...clocksAt(now),
        productionUpdatedAt: next.production?.updatedAt,
      },
    }
  },
}
