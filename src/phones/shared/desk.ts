import { isRecord } from '#model/basics/plain-data'
import type { PhoneCommands } from '#model/phones/phone-commands'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { ask, askRoom } from './ask'
import { keepAsking } from './keep-asking'
import { roomToken } from './room-token'

/** Milliseconds after which a tap without an answer has not happened. The relay keeps one for ten seconds, and its answer takes several trips. */
const patience = { building: 5000, relay: 20_000 }

interface Watching {
  /** The path at which the desk itself serves the page. */
  localPath: string
  /** Milliseconds between two looks, and from a tap to the next one. */
  period: number
  afterTap: number
  /** Milliseconds that the phone trembles with a tap. */
  tremble: number
  /** Gets nothing when nobody answered, and null when there is no desk. */
  take: (snapshot: RemoteSnapshot | null | undefined) => void
}

/** The desk as a phone knows it: in the building or, through the relay, from anywhere. */
export function watchDesk({ localPath, period, afterTap, tremble, take }: Watching) {
  const isLocal = location.pathname === localPath
  const token = roomToken('zolvavj_room_token')

  async function look(): Promise<RemoteSnapshot | null> {
    const answer = isLocal ? await ask(`/api/remote_state?_t=${Date.now()}`) : await askRoom(token.value, 'get')
    const snapshot = isLocal ? answer : isRecord(answer) && answer.remoteSnapshot
    return isRecord(snapshot) ? (snapshot as unknown as RemoteSnapshot) : null
  }

  const lookNow = keepAsking({ period, ask: look, take })

  return {
    isLocal,
    token,
    patience: isLocal ? patience.building : patience.relay,
    lookNow,
    /** Answers whether it was sent, and not refused. */
    async tap<Name extends keyof PhoneCommands>(cmd: Name, args: PhoneCommands[Name]): Promise<boolean> {
      navigator.vibrate?.(tremble)
      const request = isLocal
        ? ask('/api/remote_cmd', { cmd, args })
        : askRoom(token.value, 'remote_cmd', { token: token.value, cmd, args })
      const isSent = await request.then(
        (reply) => !isRecord(reply) || reply.ok !== false,
        () => false,
      )
      if (isSent) setTimeout(lookNow, afterTap)
      return isSent
    },
  }
}

export type Desk = ReturnType<typeof watchDesk>
