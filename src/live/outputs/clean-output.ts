import { raise } from '#state/hub'
import { state } from '#state/state'

/** Shows the master picture over the whole console, and fills the display if the system lets it. */
export function showCleanOutput(): void {
  state.isCleanOutputShown = true
  raise('outputs')
  document.documentElement.requestFullscreen().catch(() => {})
}

export function hideCleanOutput(): void {
  if (matchMedia('(display-mode: fullscreen)').matches) document.exitFullscreen().catch(() => {})
  if (!state.isCleanOutputShown) return
  state.isCleanOutputShown = false
  raise('outputs')
}
