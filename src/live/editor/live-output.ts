import { broadcastState } from '#live/windows/live-sync'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Lets the hall see each change of the edited scene, or brings back what is on program. */
export function setEditorLive(isLive: boolean): void {
  if (state.editorLiveBroadcast === isLive || state.IS_COMPANION_CONTROL_WIN) return
  state.editorLiveBroadcast = isLive
  raise('editor', 'onAir')
  broadcastState()
}
