import { isMediaAssetOffline } from '#library/media/offline'
import type { EndAction, MediaPlaylistEntry } from '#model/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { stopVideoAtOnce } from '../stop-media'
import { takePreviewToProgram } from '../take'

export function chooseEndAction(chosen: Partial<typeof state.videoEnd>): void {
  state.videoEnd = { ...state.videoEnd, ...chosen }
  raise('playlist')
}

/** The place in the playlist of what comes after the video on air; below 0 when nothing does. */
function placeOfNext(): number {
  // The operator may have another entry open by now.
  const onAir = state.eventVideosPlaylist.findIndex(({ id }) => id === state.activePgmVideoItem?.id)
  const last = onAir < 0 ? state.activeEventVideoIdx : onAir
  // What is crossed out there would leave the hall with a frozen picture.
  return state.eventVideosPlaylist.findIndex((entry, index) => index > last && !isMediaAssetOffline(entry))
}

/** What will follow the video on air without a hand. */
export const followsByItself = (): MediaPlaylistEntry | undefined =>
  state.videoEnd.choice === 'next_video' ? state.eventVideosPlaylist[placeOfNext()] : undefined

const ways: Record<EndAction, () => void> = {
  back_to_preset: () => actions.stopLiveProgramVideo?.(),
  go_specific_preset() {
    if (state.presets.some(({ id }) => id === state.videoEnd.presetId)) {
      actions.preparePresetInPreview?.(state.videoEnd.presetId)
      takePreviewToProgram()
    }
    stopVideoAtOnce()
  },
  next_video() {
    const next = placeOfNext()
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

export const runEndAction = (): void => ways[state.videoEnd.choice]()
