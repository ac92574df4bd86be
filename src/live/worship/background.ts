import { goesOnAir } from '#live/switcher/off-air'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { takePreviewToProgram } from '#live/switcher/take'
import { state } from '#state/state'

/** Puts a scene of the catalogue on air. One that is there already only comes out from under a film. */
export function takeBackground(presetId?: string): void {
  if (!presetId || !state.presets.some(({ id }) => id === presetId)) return
  if (presetId === state.liveProgramPresetId) {
    goesOnAir('take')
    return
  }
  preparePresetInPreview(presetId)
  takePreviewToProgram()
}
