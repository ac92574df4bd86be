import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { fireUnifiedExternalCueById } from '../cues/catalogue'
import { showsDecks } from '../step-slides'
import { executeExternalTrigger } from '../verbs'

/** What a key does. */
interface KeyPress {
  run: () => void
  /** The places that have another use for the key. */
  keptBy: string
}

const hasText = () => state.liveWorshipState.active
const hasDeck = () => state.livePresentationState.active
export const hasSlides = (): boolean => hasText() || hasDeck() || showsDecks()

/** These leave the key alone while they would change nothing: it walks through lists and scrolls. */
const meant = new Map([
  ['slide_next', hasSlides],
  ['slide_prev', hasSlides],
  ['slide_clear', () => hasText() || hasDeck()],
])

const fields = 'input, textarea, select'
const texts = 'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button])'
/** What somebody has reached with the keyboard, who presses it with these. */
const pressed = `${fields}, button, a, summary`

/** The slides on air have their keys also where these have nothing else to do. */
const keptFromSlides: Partial<Record<string, string>> = {
  Escape: texts,
  // A verse was typed there that is on air by now.
  ArrowLeft: 'textarea, select, input:not(:placeholder-shown)',
  ArrowRight: 'textarea, select, input:not(:placeholder-shown)',
}

const keptFrom = (code: string) => (code === 'Space' || code === 'Enter' ? pressed : fields)

/** The one main function of a key, and all cues that have it. */
function assigned(code: string): KeyPress[] {
  const { midiMappings, customPresetTriggers } = state
  const mapping = midiMappings.find(({ key }) => key === code)
  const cueIds = Object.keys(customPresetTriggers).filter((id) => customPresetTriggers[id]?.key === code)
  const isMeant = mapping && (meant.get(mapping.action)?.() ?? true)
  const keptBy = (mapping && meant.has(mapping.action) && keptFromSlides[code]) || keptFrom(code)
  return [
    ...(isMeant ? [{ run: () => executeExternalTrigger(pressedHere(), mapping.action), keptBy }] : []),
    ...cueIds.map((id) => ({ run: () => fireUnifiedExternalCueById(pressedHere(), id), keptBy: keptFrom(code) })),
  ]
}

/** Whether the operator has given this key something to do. */
export const isAssigned = (code: string): boolean =>
  [...state.midiMappings, ...Object.values(state.customPresetTriggers)].some(({ key }) => key !== '' && key === code)

export function pressesOf(code: string): KeyPress[] {
  if (!code) return []
  if (code !== 'F9' || isAssigned(code)) return assigned(code)
  return hasText() ? [{ run: () => actions.toggleHideMainLyrics?.(), keptBy: texts }] : []
}
