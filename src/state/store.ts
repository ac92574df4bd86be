import { STORE } from './database'
import { openStore } from './open-store'

/** The stored texts by key. Whoever imports this starts when all of them are in memory. */
export const store = await openStore(STORE)

// The host calls it before the page goes.
Object.assign(globalThis, { saveAll: () => store.write({}) })
