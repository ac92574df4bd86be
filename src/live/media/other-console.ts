import { elsewhere } from '#live/switcher/stop-media'
import { post } from '#live/windows/live-sync'
import type { LiveSyncMessage, VideoOnAir } from '#model/desk/messages'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { leaveAir } from './video'

/**
 * Of what both consoles play, the hall has what came last. What was here leaves without a word: the windows know already.
 * Answers whether something has taken the hall from this console.
 */
export function leaveAirToOtherConsole(message: LiveSyncMessage): boolean {
  switch (message.type) {
    case 'VIDEO_SYNC':
      if (message.active) return hearOfVideo(message)
      if (elsewhere.video) Object.assign(elsewhere, { video: 0, ended: elsewhere.video })
      raise('playlist')
      return leaveAir()
    case 'IMAGE_SYNC':
      elsewhere.image = message.active && (message.isSeeThrough ? 'pinned' : 'loose')
      elsewhere.names.image = message.active ? message.name : ''
      raise('playlist')
      return pictureLeaves() || elsewhere.image === 'loose'
    case 'AUDIO_SYNC':
      elsewhere.audio = message.active
      return false
    default:
      return false
  }
}

/** It is told four times a second. */
function hearOfVideo({ name, launchedAt, visualEnabled }: VideoOnAir): boolean {
  const { isEventVideoOnAir, activePgmVideoItem } = state
  if (isEventVideoOnAir && (activePgmVideoItem?.launchedAt ?? 0) >= launchedAt) return false
  if (launchedAt === elsewhere.ended) {
    // This was on its way when it was ended, and the windows may have heard it last.
    post({ type: 'VIDEO_SYNC', active: false })
    return false
  }
  const isNew = elsewhere.video !== launchedAt
  elsewhere.video = launchedAt
  elsewhere.names.video = visualEnabled ? name : ''
  if (isNew) raise('playlist')
  return leaveAir() || (isNew && visualEnabled)
}

function pictureLeaves(): boolean {
  if (!state.isEventImageOnAir) return false
  state.isEventImageOnAir = false
  raise('playlist')
  return true
}
