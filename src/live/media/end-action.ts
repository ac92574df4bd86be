import { isMediaAssetOffline } from '#library/media/offline'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { stopVideoAtOnce } from '../stop-media'
import { takePreviewToProgram } from '../take'

export type EndAction =
  'back_to_preset' | 'go_specific_preset' | 'next_video' | 'loop_one' | 'go_logo' | 'go_black' | 'hold_last'

/** What follows a video that does not loop; each start of the desk begins with the first. */
export const endAction: { choice: EndAction; presetId: string } = { choice: 'back_to_preset', presetId: '' }

export function chooseEndAction(chosen: Partial<typeof endAction>): void {
  Object.assign(endAction, chosen)
  raise('playlist')
}

const ways: Record<EndAction, () => void> = {
  back_to_preset: () => actions.stopLiveProgramVideo?.(),
  go_specific_preset() {
    if (state.presets.some(({ id }) => id === endAction.presetId)) {
      actions.preparePresetInPreview?.(endAction.presetId)
      takePreviewToProgram()
    }
    stopVideoAtOnce()
  },
  next_video() {
    // The operator may have another entry open by now.
    const onAir = state.eventVideosPlaylist.findIndex(({ id }) => id === state.activePgmVideoItem?.id)
    const last = onAir < 0 ? state.activeEventVideoIdx : onAir
    // What is crossed out there would leave the hall with a frozen picture.
    const next = state.eventVideosPlaylist.findIndex((entry, index) => index > last && !isMediaAssetOffline(entry))
    if (next < 0) return
    actions.loadEventVideoByIndex?.(next)
    actions.launchMediaObjectToLive?.(state.eventVideosPlaylist[next], true)
  },
  loop_one() {},
  go_logo() {
    if (!state.isLogoMode) actions.toggleLogo?.()
    stopVideoAtOnce()
  },
  go_black() {
    if (!state.isBlackout) actions.toggleBlackout?.()
    stopVideoAtOnce()
  },
  // It stands on its last picture.
  hold_last() {},
}

export const runEndAction = (): void => ways[endAction.choice]()
