import { store } from '#state/store'
import { readRecord } from '#state/stored-values'
import { type Joined, notJoined } from './join-rundowns'

/** Each computer has a building of its own: without the usual beginning Drive carries it to no other. */
const KEY = 'joined_rundowns'

interface Kept extends Joined {
  room: string
}

/** Phones change the rundowns also while there is no console: the next one has to know what both rooms had. */
export function keptJoined(room: string): Joined {
  const kept = readRecord<Kept>(store, KEY)
  return kept?.room === room ? kept : notJoined
}

export function keepJoined(room: string, joined: Joined): void {
  store.write({ [KEY]: JSON.stringify({ ...joined, room } satisfies Kept) })
}
