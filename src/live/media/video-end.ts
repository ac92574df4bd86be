import type { OnAirMedia } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { pressedByNobody } from '#state/press'
import { state } from '#state/state'
import { restart } from './clip-player'
import { runEndAction } from './end-action'
import { comingFor } from './on-its-way'

interface Follower {
  follow: () => void
  /** Whether it puts something in the place of the video. */
  hasNext: () => boolean
}

const followers: Follower[] = []

/** Hears when the program video has ended, once its end action has run. */
export const onVideoEnd = (follower: Follower): void => void followers.push(follower)

/** The scene would flash up between two announcements, and what follows them is no matter of the playlist. */
function isFollowedOtherwise({ isAnnouncement }: OnAirMedia, isBroken: boolean): boolean {
  const { choice } = state.videoEnd
  if (choice === 'next_video') return Boolean(isAnnouncement && state.folderSlideshowState.active)
  return choice === 'back_to_preset' && !isBroken && followers.some(({ hasNext }) => hasNext())
}

/** What the operator has pressed meanwhile comes next, and nothing by itself: the last picture stays until it is there. */
function staysForLaunch(player: HTMLVideoElement): boolean {
  const launch = comingFor('video')
  if (!launch) return false
  player.pause()
  const goOn = () => state.programVideoEl === player && videoHasEnded()
  launch.loading.then(goOn)
  return true
}

/** The program video has come to its end or its Out mark. */
export function videoHasEnded(): void {
  const { activePgmVideoItem: item, programVideoEl: player } = state
  if (!state.isEventVideoOnAir || !item || !player) return
  const startsOver = !player.error && (item.loopItem || state.videoEnd.choice === 'loop_one')
  if (!startsOver && staysForLaunch(player)) return
  if (startsOver) {
    restart(player, item)
  } else {
    const isBroken = player.error !== null
    player.pause()
    if (!isBroken) emitInternalEventForAutomation('on_video_end', { name: item.name ?? '', id: item.id ?? '' })
    if (!isFollowedOtherwise(item, isBroken)) runEndAction(pressedByNobody())
  }
  for (const { follow } of followers) follow()
}
