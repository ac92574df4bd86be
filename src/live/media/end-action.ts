import { isMediaAssetOffline } from '#library/media/offline'
import { laterAsNow, launchesSoFar } from '#live/switcher/off-air'
import { stopVideoAtOnce } from '#live/switcher/stop-media'
import { takePreviewToProgram } from '#live/switcher/take'
import type { EndAction, MediaPlaylistEntry } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { typeOf } from './is-on-air'

export function chooseEndAction(chosen: Partial<typeof state.videoEnd>): void {
  state.videoEnd = { ...state.videoEnd, ...chosen }
  raise('playlist')
}

/** Below 0 when nothing comes after this place. What is crossed out there would leave the hall with a frozen picture. */
const placeAfter = (place: number): number =>
  state.eventVideosPlaylist.findIndex((entry, index) => index > place && !isMediaAssetOffline(entry))

/** The place in the playlist of what comes after the video on air. */
function placeOfNext(): number {
  // The operator may have another entry open by now.
  const onAir = state.eventVideosPlaylist.findIndex(({ id }) => id === state.activePgmVideoItem?.id)
  return placeAfter(onAir < 0 ? state.activeEventVideoIdx : onAir)
}

/** That a file is broken shows only when it is loaded: the one after it comes in its place. */
async function launchFrom(place: number): Promise<void> {
  if (place < 0) return
  const goOn = laterAsNow(launchFrom)
  actions.loadEventVideoByIndex?.(place)
  const entry = state.eventVideosPlaylist[place]
  const launching = actions.launchMediaObjectToLive?.(entry, true)
  const launch = launchesSoFar()
  const isOnAir = await launching
  if (launch !== launchesSoFar()) return
  if (!isOnAir) await goOn(placeAfter(place))
  // It has no picture that takes the place of the last one.
  else if (entry && typeOf(entry) === 'audio') actions.stopLiveProgramVideo?.()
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
  next_video: () => void launchFrom(placeOfNext()),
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
