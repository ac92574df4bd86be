import { asRecord, asText } from '#model/basics/plain-data'
import { NO_CONSOLE } from '#model/phones/remote-snapshot'
import { hearRoom, type RoomReply } from '../shared/hear-room'
import { keepAsking } from '../shared/keep-asking'
import { roomToken } from '../shared/room-token'

/** Where a room's answers have what belongs to one kind of call. */
export interface CallFields {
  target: 'vehicles' | 'kids'
  template: string
  suggestion: string
}

interface Watching extends CallFields {
  usualTemplate: string
  draw: () => void
  /** Hears what the room knows of the call. */
  take?: (call: Record<string, unknown>) => void
}

/** A call to somebody in the hall, as a phone knows it from the church's room. */
export function watchCall({ target, template, suggestion, usualTemplate, draw, take }: Watching) {
  const token = roomToken('zolva_bridge_token')
  const call = { isOnAir: false, template: usualTemplate, suggestion: '', fault: '' }
  let sent = 0
  let isSending = false

  function hear(reply: RoomReply): void {
    call.fault = reply.remoteSnapshot === null ? NO_CONSOLE : ''
    call.isOnAir = asRecord(reply[target]).visible === true
    call.template = asText(asRecord(reply.templates)[template]) || call.template
    call.suggestion = asText(asRecord(reply.suggestions)[suggestion]) || call.suggestion
  }

  const pollState = keepAsking({
    period: 1500,
    async ask() {
      if (isSending) return undefined
      const before = sent
      const reply = await hearRoom(token.value, 'get')
      // What was asked before a call went out knows nothing of it.
      return before === sent ? reply : undefined
    },
    take(reply) {
      if (!reply) return
      if (reply.ok) {
        hear(reply)
        take?.(asRecord(reply[target]))
      } else call.fault = asText(reply.error) || 'Token incorrecto'
      draw()
    },
  })

  return {
    call: call as Readonly<typeof call>,
    token,
    pollState,
    async sendTrigger(value: string, visible: boolean): Promise<void> {
      sent++
      isSending = true
      const reply = await hearRoom(token.value, 'trigger', { target, value, visible })
      isSending = false
      if (reply?.ok) hear(reply)
      else call.fault = reply ? asText(reply.error) || 'Error de autenticación' : 'Sin conexión con el servidor web'
      draw()
    },
  }
}
