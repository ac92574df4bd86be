import { asRecord, asText, isRecord } from '#model/basics/plain-data'
import { type ProductionRundownState, productionAtStart } from '#model/production/production-records'
import { readProduction } from '#model/production/read-production'
import { hearRoom, type RoomReply } from '../shared/hear-room'
import { keepAsking } from '../shared/keep-asking'
import { roomToken } from '../shared/room-token'

/** Milliseconds from one look to the next, and from a change to the next look. */
const PERIOD = 1200

/** Milliseconds without a letter after which a typed text goes out. */
const PAUSE = 450

type Step = (before: ProductionRundownState) => ProductionRundownState

/** What this device knows of one room. */
interface Link {
  /** Until the room has told its rundown, nothing may be changed: it would take the place of the crew's. */
  isRead: boolean
  /** Of the newest record seen or stored there. */
  stamp: number
  /** The device has changes that the room has yet to confirm. */
  isUnsent: boolean
  /** What went out since it last confirmed something. It may have arrived all the same. */
  unconfirmed: Set<string>
  changes: number
}

const newLink = (): Link => ({ isRead: false, stamp: 0, isUnsent: false, unconfirmed: new Set(), changes: 0 })

/** The crew's rundown, the same on every device that is in the room. */
export function shareProduction(draw: () => void) {
  const token = roomToken('zolva_bridge_token')
  const shown = { record: productionAtStart(), sync: '● CONECTANDO...', fault: '' }
  let link = newLink()
  /** By how much the room's clocks are ahead of this device's, which may have slept. */
  const ahead = { timeOfDay: 0, timers: 0 }
  let isSending = false
  let sentAt = Number.NEGATIVE_INFINITY
  /** What is being typed, by its place. */
  const typed = new Map<string, Step>()
  let pause: ReturnType<typeof setTimeout> | undefined

  function accept(reply: RoomReply): void {
    const { serverTimeMs, timerClockMs = serverTimeMs } = reply
    if (typeof serverTimeMs === 'number' && serverTimeMs) ahead.timeOfDay = serverTimeMs - Date.now()
    if (typeof timerClockMs === 'number' && timerClockMs) ahead.timers = timerClockMs - Date.now()
    if (link.isUnsent) return
    shown.fault = ''
    shown.sync = '🟢 SINCRONIZADO'
  }

  async function pushProductionUpdate(): Promise<void> {
    if (isSending) return
    isSending = true
    const here = link
    const payload = shown.record
    here.isUnsent = false
    here.unconfirmed.add(JSON.stringify(payload))
    const reply = await hearRoom(token.value, 'update_production', { payload })
    isSending = false
    sentAt = performance.now()
    if (here !== link) return
    if (reply?.ok) {
      here.stamp = Number(reply.productionUpdatedAt) || here.stamp
      here.unconfirmed.clear()
      accept(reply)
      // Changed while the last one was on its way.
      if (here.isUnsent) void pushProductionUpdate()
    } else {
      here.isUnsent = true
      shown.sync = reply ? '⚠ ERROR CLAVE' : '⚠ SIN CONEXIÓN'
      shown.fault = reply ? asText(reply.error) || 'Error de autenticación' : 'Sin conexión con el servidor web'
    }
    draw()
  }

  function takeRecord({ payload, updatedAt }: Record<string, unknown>): void {
    const stamp = Number(updatedAt) || 0
    if (!isRecord(payload) || (link.isRead && stamp <= link.stamp)) return
    link.stamp = stamp
    if (link.unconfirmed.has(JSON.stringify(payload))) return
    const taken: ProductionRundownState = { ...shown.record, ...readProduction(payload) }
    shown.record = [...typed.values()].reduce((record, step) => step(record), taken)
    link.isUnsent = false
    link.unconfirmed.clear()
  }

  const pollRemoteState = keepAsking({
    period: PERIOD,
    async ask() {
      const here = link
      const { changes } = here
      if (isSending || (here.isRead && performance.now() - sentAt < PERIOD)) return { isOld: true }
      const reply = await hearRoom(token.value, 'get')
      return { reply, isOld: here !== link || changes !== here.changes }
    },
    take(answer) {
      if (!answer || answer.isOld || isSending) return
      const { reply } = answer
      if (!reply) shown.sync = '⚠ SIN CONEXIÓN'
      else if (reply.ok) {
        takeRecord(asRecord(reply.production))
        link.isRead = true
        accept(reply)
        if (link.isUnsent) void pushProductionUpdate()
      } else {
        shown.fault = asText(reply.error) || 'Token incorrecto'
        shown.sync = '⚠ ERROR CLAVE'
      }
      draw()
    },
  })

  function change(step: Step): void {
    const next = step(shown.record)
    if (!link.isRead || next === shown.record) return
    shown.record = next
    link.isUnsent = true
    link.changes++
    draw()
    void pushProductionUpdate()
  }

  return {
    shown: shown as Readonly<typeof shown>,
    /** Whether the room's rundown is known, so that it can be changed. */
    isReady: () => link.isRead,
    /** The clocks of all devices, whatever this one's says. */
    wallClock: () => Date.now() + ahead.timeOfDay,
    timerClock: () => Date.now() + ahead.timers,
    change,
    /** For each letter of a text: the others read it once the hand rests. */
    type(place: string, step: Step): void {
      shown.record = step(shown.record)
      typed.set(place, step)
      clearTimeout(pause)
      pause = setTimeout(() => {
        typed.clear()
        change((record) => ({ ...record }))
      }, PAUSE)
      draw()
    },
    promptToken(): void {
      if (!token.change('Ingresá la Clave / Token del Puente:')) return
      link = newLink()
      typed.clear()
      clearTimeout(pause)
      draw()
      void pollRemoteState()
    },
  }
}
