import { isMediaAssetOffline } from '#library/media/offline'
import { isCalledOff } from '#live/switcher/off-air'
import { stopVideoAtOnce } from '#live/switcher/stop-media'
import { takeScene } from '#live/switcher/take'
import type { EndAction, MediaPlaylistEntry } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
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
async function launchFrom(press: Press, place: number): Promise<void> {
  if (place < 0) return
  actions.loadEventVideoByIndex?.(place)
  const entry = state.eventVideosPlaylist[place]
  const isOnAir = await actions.launchMediaObjectToLive?.(press, entry, true)
  if (isCalledOff(press, 'video')) return
  if (!isOnAir) await launchFrom(press, placeAfter(place))
  // It has no picture that takes the place of the last one.
  else if (entry && typeOf(entry) === 'audio') actions.stopLiveProgramVideo?.(press)
}

/** What will follow the video on air without a hand. */
export const followsByItself = (): MediaPlaylistEntry | undefined =>
  state.videoEnd.choice === 'next_video' ? state.eventVideosPlaylist[placeOfNext()] : undefined

const ways: Record<EndAction, (press: Press) => void> = {
  back_to_preset: (press) => actions.stopLiveProgramVideo?.(press),
  go_specific_preset(press) {
    takeScene(press, state.videoEnd.presetId)
    stopVideoAtOnce()
  },
  next_video: (press) => void launchFrom(press, placeOfNext()),
  loop_one() {},
  go_logo(press) {
    if (!state.isLogoMode) actions.toggleLogo?.(press)
    stopVideoAtOnce()
  },
  go_black(press) {
    if (!state.isBlackout) actions.toggleBlackout?.(press)
    stopVideoAtOnce()
  },
  // It stands on its last picture.
  hold_last() {},
}

export const runEndAction = (press: Press): void => ways[state.videoEnd.choice](press)
