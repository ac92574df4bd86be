import { beforeLeaving } from './before-leaving'
import { STORE } from './database'
import { openStore } from './open-store'

/** The stored texts by key. Whoever imports this starts when all of them are in memory. */
export const store = await openStore(STORE)

beforeLeaving(() => store.write({}))
