import { emitInternalEventForAutomation } from '#state/automation'
import { state } from '#state/state'
import { byItself } from '../off-air'
import { restart } from './clip-player'
import { endAction, runEndAction } from './end-action'

interface Follower {
  follow: () => void
  /** Whether it puts something in the place of the video. */
  hasNext: () => boolean
}

const followers: Follower[] = []

/** Hears when the program video has ended, once its end action has run. */
export const onVideoEnd = (follower: Follower): void => void followers.push(follower)

/** The scene would flash up between two announcements. */
const staysForNext = () => endAction.choice === 'back_to_preset' && followers.some(({ hasNext }) => hasNext())

/** The program video has come to its end or its Out mark. Nobody has pressed what follows now. */
export function videoHasEnded(): void {
  const { activePgmVideoItem: item, programVideoEl: player } = state
  if (!state.isEventVideoOnAir || !item || !player) return
  byItself(() => {
    if (player.error) {
      runEndAction()
    } else if (item.loopItem || endAction.choice === 'loop_one') {
      restart(player, item)
    } else {
      player.pause()
      emitInternalEventForAutomation('on_video_end', { name: item.name ?? '', id: item.id ?? '' })
      if (!staysForNext()) runEndAction()
    }
    for (const { follow } of followers) follow()
  })
}
