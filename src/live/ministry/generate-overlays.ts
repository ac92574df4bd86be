import { reducedPicture } from '#library/reduced-picture'
import { addFolders } from '#library/scenes/folders'
import { setPresets, withFirst } from '#library/scenes/presets'
import { isMinistryOverlay, MINISTRY_FOLDER, ministryOverlays } from '#model/ministry/ministry-overlays'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Above a plate the logo is small, and each overlay has a copy of its own. */
const LOGO_PART = 1 / 4

/**
 * Makes the church's overlays anew from its cards and shows their folder. Those on air stay there and change everywhere
 * at once. Answers whether the store kept them.
 */
export async function generateMinistryOverlaysPack(): Promise<boolean> {
  const { ministryLogoDataUrl: logo } = state
  const small = logo && (await reducedPicture(logo, LOGO_PART).catch(() => logo))
  const others = state.presets.filter((scene) => !isMinistryOverlay(scene))
  addFolders([MINISTRY_FOLDER])
  const isKept = setPresets(withFirst(ministryOverlays(state.ministryInfo, small), others))
  state.activeFolder = MINISTRY_FOLDER
  raise('catalogue')
  return isKept
}
