import { isRecord } from '#model/basics/plain-data'
import { askRoom } from './ask'

/** What a room answers: `ok` when it did what was asked, else the reason. */
export type RoomReply = Readonly<Record<string, unknown>>

/** Answers nothing when nobody did. */
export async function hearRoom(token: string, action: string, body?: object): Promise<RoomReply | undefined> {
  const reply = await askRoom(token, action, body).catch(() => undefined)
  return isRecord(reply) ? reply : undefined
}
