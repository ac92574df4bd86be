import { broadcastState } from '#live/windows/live-sync'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Takes the text off the main picture and brings it back. The stream and the stage go on showing it. */
export function toggleHideMainLyrics(): void {
  const live = state.liveWorshipState
  if (!live.active) return
  state.liveWorshipState = { ...live, hideMainText: !live.hideMainText }
  raise('worship')
  broadcastState()
}
