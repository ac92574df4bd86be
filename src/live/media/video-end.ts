import { emitInternalEventForAutomation } from '#state/automation'
import { state } from '#state/state'
import { byItself } from '../off-air'
import { restart } from './clip-player'
import { endAction, runEndAction } from './end-action'

const listeners: (() => void)[] = []

/** Hears when the program video has ended, once its end action has run. */
export const onVideoEnd = (listener: () => void): void => void listeners.push(listener)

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
      runEndAction()
    }
    for (const listener of listeners) listener()
  })
}
