import { store } from '#state/store'

/** Loads this console again, with what is stored now. What is on air stays there, as after a breakdown. */
export async function startAnew(): Promise<void> {
  await store.holdWrites()
  // Nobody closes the desk: there is nothing to ask.
  addEventListener('beforeunload', (event) => event.stopImmediatePropagation(), { capture: true })
  location.reload()
}
