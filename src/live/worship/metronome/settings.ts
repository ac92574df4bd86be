import { withFields } from '#model/basics/plain-data'
import type { LiveWorshipState, PreviewWorshipItem, WorshipAutoBarsState } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** Passages have no bars: nobody sees or sets how long their slides last, and only the operator turns them. */
export const hasBars = ({ itemType }: LiveWorshipState | PreviewWorshipItem): boolean => itemType !== 'verse'

type Switches = Pick<WorshipAutoBarsState, 'enabled' | 'metronomeAudio'>

/** Of two consoles one advances the slides: what the second one switches on runs there alone, and never starts by itself. */
let ofSecondConsole: Switches = { enabled: false, metronomeAudio: false }

/** What runs in this window. */
export const switches = (): Switches => (state.IS_COMPANION_CONTROL_WIN ? ofSecondConsole : state.worshipAutoBarsState)

export function changeAutoBars(changes: Partial<WorshipAutoBarsState>): void {
  const changed = withFields(state.worshipAutoBarsState, changes)
  if (changed === state.worshipAutoBarsState) return
  state.worshipAutoBarsState = changed
  save('worshipAutoBarsState')
  raise('worship')
}

export function switchAutoBars(changes: Partial<Switches>): void {
  if (!state.IS_COMPANION_CONTROL_WIN) {
    changeAutoBars(changes)
    return
  }
  ofSecondConsole = { ...ofSecondConsole, ...changes }
  raise('worship')
}
