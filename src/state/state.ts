import { loadState } from './load-state'
import { store } from './store'
import { takeOver } from './take-over'

export type { State, View } from './load-state'

/** The one state of this window. Lists and records in it are replaced whole: read them from here each time. */
export const state = loadState(store)

store.onChange((keys, elsewhere) => {
  if (elsewhere) takeOver(state, keys, store)
})
