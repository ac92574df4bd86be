import { state } from '#state/state'
import { preparePresetInPreview } from '../prepare-preset'
import { takePreviewToProgram } from '../take'

/** Puts a scene of the catalogue on air, unless it is there. */
export function takeBackground(presetId?: string): void {
  if (!presetId || presetId === state.liveProgramPresetId || !state.presets.some(({ id }) => id === presetId)) return
  preparePresetInPreview(presetId)
  takePreviewToProgram()
}
