import type { TransitionType } from '#core/model/shown-state'
import { state } from '#core/state/state'

/** The transition chosen in the top bar. A take or toggle reads it, and what it starts keeps it to the end. */
export const switcher: { type: TransitionType; milliseconds: string } = { type: 'fade', milliseconds: '800' }

export function readSwitcher(): void {
  state.transitionType = switcher.type
  state.transitionDuration =
    switcher.type === 'cut' ? 0 : Math.max(50, Number.parseInt(switcher.milliseconds, 10) || 800)
}
