import { onFadeEnd } from '#live/frames/frame-loop'
import { comingFor } from '#live/media/on-its-way'
import { broadcastState } from '#live/windows/live-sync'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'

/** Fades out what is on air, or takes it off at once. Then the logo comes, if the operator has chosen that and nothing else does. */
export function closeLiveWorshipSong(press: Press, { immediate = false, skipLogo = false } = {}): void {
  const live = state.liveWorshipState
  if (!live.active || (live.closing && !immediate)) return
  state.liveWorshipState = immediate
    ? { ...live, active: false, closing: false, masterFadeAlpha: 0 }
    : { ...live, closing: true }
  raise('worship')
  broadcastState()
  if (!live.closing) emitInternalEventForAutomation('on_song_close', { name: live.title })
  const hasLogo = state.logoSource.type !== 'none' && !state.isLogoMode && !comingFor('logo')
  if (!skipLogo && state.closeSongGoToLogo && hasLogo) actions.toggleLogo?.(press)
}

// Output windows see the end of the fade by themselves.
onFadeEnd((fade) => {
  if (fade === 'worship') raise('worship')
})
