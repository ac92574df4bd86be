import { randomUUID } from 'node:crypto'
import { chance } from '#model/basics/chance'
import { isRecord } from '#model/basics/plain-data'
import { emptyRoom, type Production, type Room } from './room'
import { roomActions } from './room-actions'

interface Shelf {
  /** What was kept before the last restart. */
  read: () => unknown
  write: (production: Production) => void
}

const isProduction = (value: unknown): value is Production =>
  isRecord(value) && isRecord(value.payload) && typeof value.updatedAt === 'number'

/** A room that answers its phones and its console. Only the crew's rundown outlives a restart. */
export function keepRoom({ read, write }: Shelf) {
  const stored = read()
  let room: Room = { ...emptyRoom(), ...(isProduction(stored) && { production: stored }) }

  return {
    /** Changes the room by hand, for a host that knows its console without being asked. */
    change(step: (before: Room) => Room): void {
      room = step(room)
    },
    /** Nothing when there is no such action. */
    answer(action: string, body: unknown): Record<string, unknown> | undefined {
      const act = Object.hasOwn(roomActions, action) ? roomActions[action] : undefined
      if (!act) return undefined
      const answer = act(room, { body: isRecord(body) ? body : {}, now: chance.monotonic(), newId: randomUUID })
      const before = room.production
      room = answer.room ?? room
      if (room.production && room.production !== before) write(room.production)
      return answer.reply
    },
  }
}

export type KeptRoom = ReturnType<typeof keepRoom>
