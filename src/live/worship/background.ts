import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'

/** Puts a scene of the catalogue on air. One that is there already only comes out from under a film. */
export function takeBackground(press: Press, presetId?: string): void {
  if (!presetId || !state.presets.some(({ id }) => id === presetId)) return
  if (presetId === state.liveProgramPresetId) {
    actions.goesOnAir?.(press, 'take')
    return
  }
  actions.takeScene?.(press, presetId)
}
