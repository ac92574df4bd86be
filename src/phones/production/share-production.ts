import { asText } from '#model/basics/plain-data'
import { type ProductionStep, productionAtStart } from '#model/production/production-records'
import { hearRoom, type RoomReply } from '../shared/hear-room'
import { keepAsking } from '../shared/keep-asking'
import { roomToken } from '../shared/room-token'
import {
  isUnsent,
  type KnownRundown,
  notYetKnown,
  requestOf,
  takes,
  withRequest,
  withStep,
  withStored,
  withTaken,
  withTextsDone,
} from './own-steps'

/** Milliseconds from one look to the next, and from a change to the next look. */
const PERIOD = 1200

/** Milliseconds without a letter after which a typed text goes out. */
const PAUSE = 450

/** The crew's rundown, the same on every device that is in the room. */
export function shareProduction(draw: () => void) {
  const token = roomToken('zolva_bridge_token')
  let known = notYetKnown(productionAtStart())
  /** Until the room has told its rundown, nothing may be changed: it would take the place of the crew's. */
  let isRead = false
  /** `refusal` tells why the last change was not taken, until one is. */
  const shown = { record: known.record, sync: '● CONECTANDO...', fault: '', refusal: '' }
  /** By how much the room's clocks are ahead of this device's, which may have slept. */
  const ahead = { timeOfDay: 0, timers: 0 }
  let isSending = false
  let sentAt = Number.NEGATIVE_INFINITY
  let pause: ReturnType<typeof setTimeout> | undefined

  function know(next: KnownRundown): void {
    known = next
    shown.record = next.record
  }

  function accept(reply: RoomReply): void {
    const { serverTimeMs, timerClockMs = serverTimeMs } = reply
    if (typeof serverTimeMs === 'number' && serverTimeMs) ahead.timeOfDay = serverTimeMs - Date.now()
    if (typeof timerClockMs === 'number' && timerClockMs) ahead.timers = timerClockMs - Date.now()
    if (isUnsent(known)) return
    shown.fault = ''
    shown.sync = '🟢 SINCRONIZADO'
  }

  function tellFault(reply: RoomReply | undefined): void {
    shown.sync = reply ? '⚠ ERROR CLAVE' : '⚠ SIN CONEXIÓN'
    shown.fault = reply ? asText(reply.error) || 'Error de autenticación' : 'Sin conexión con el servidor web'
  }

  async function pushProductionUpdate(): Promise<void> {
    if (isSending) return
    isSending = true
    know(withRequest(known))
    const request = requestOf(known)
    const reply = await hearRoom(token.value, 'update_production', request)
    isSending = false
    sentAt = performance.now()
    if (request.phone !== known.phone) return
    if (reply?.ok) know(withTaken(known, request, reply.productionUpdatedAt))
    else if (reply && 'production' in reply) know(withStored(known, reply.production))
    // Somebody else was faster, or there is more to send by now. A room that refuses what it has itself is asked later.
    const isToGoOn = reply?.ok || known.stamp !== request.replaces
    if (reply && isToGoOn) accept(reply)
    else tellFault(reply)
    if (isToGoOn && isUnsent(known)) void pushProductionUpdate()
    draw()
  }

  const pollRemoteState = keepAsking({
    period: PERIOD,
    async ask() {
      if (isSending || (isRead && performance.now() - sentAt < PERIOD)) return undefined
      const { phone, count } = known
      return { phone, count, reply: await hearRoom(token.value, 'get') }
    },
    take(answer) {
      // What was asked before a change went out is old.
      if (!answer || isSending || answer.phone !== known.phone || answer.count !== known.count) return
      const { reply } = answer
      if (!reply) shown.sync = '⚠ SIN CONEXIÓN'
      else if (reply.ok) {
        know(withStored(known, reply.production))
        isRead = true
        accept(reply)
        if (isUnsent(known)) void pushProductionUpdate()
      } else {
        shown.fault = asText(reply.error) || 'Token incorrecto'
        shown.sync = '⚠ ERROR CLAVE'
      }
      draw()
    },
  })

  /** Answers whether the rundown takes it, and tells the crew. */
  function isTaken(step: ProductionStep): boolean {
    const fits = takes(known, step)
    shown.refusal = fits ? '' : 'El programa es demasiado largo'
    return fits
  }

  function change(step: ProductionStep): boolean {
    if (!isRead || step(known.record) === known.record) return isRead
    const isDone = isTaken(step)
    if (isDone) know(withStep(known, step))
    draw()
    if (isDone) void pushProductionUpdate()
    return isDone
  }

  return {
    shown: shown as Readonly<typeof shown>,
    /** Whether the room's rundown is known, so that it can be changed. */
    isReady: () => isRead,
    /** The clocks of all devices, whatever this one's says. */
    wallClock: () => Date.now() + ahead.timeOfDay,
    timerClock: () => Date.now() + ahead.timers,
    /** The step is done once more on what others have made of the rundown meanwhile. Answers whether it fits in. */
    change,
    /** For each letter of a text: the others read it once the hand rests. */
    type(place: string, step: ProductionStep): void {
      if (isTaken(step)) know(withStep(known, step, place))
      clearTimeout(pause)
      pause = setTimeout(() => {
        know(withTextsDone(known))
        if (isUnsent(known)) void pushProductionUpdate()
      }, PAUSE)
      draw()
    },
    promptToken(): void {
      if (!token.change('Ingresá la Clave / Token del Puente:')) return
      know(notYetKnown(known.record))
      isRead = false
      clearTimeout(pause)
      draw()
      void pollRemoteState()
    },
  }
}
