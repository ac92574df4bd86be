import { actions } from '#state/actions'
import { state } from '#state/state'
import { showsDecks, stepSlides } from './step-slides'

interface LiveKey {
  press: () => void
  /** Whether there is something that it would change. */
  isMeant: () => boolean
  /** The fields that have another use for it. */
  keptBy: string
}

const texts = 'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button])'
/** In an empty field the arrows have nothing to do: there a verse was typed that is on air by now. */
const fields = 'textarea, select, input:not(:placeholder-shown)'
const setByHand = 'select, [type=checkbox], [type=radio], [type=range], [type=color], [type=file]'

const hasText = () => state.liveWorshipState.active
const hasDeck = () => state.livePresentationState.active
const hasSlides = () => hasText() || hasDeck() || showsDecks()

function closeSlides(): void {
  if (hasText()) actions.closeLiveWorshipSong?.()
  if (hasDeck()) actions.closeLivePresentation?.()
}

const keys: Partial<Record<string, LiveKey>> = {
  F9: { press: () => actions.toggleHideMainLyrics?.(), isMeant: hasText, keptBy: texts },
  Escape: { press: closeSlides, isMeant: () => hasText() || hasDeck(), keptBy: texts },
  ArrowLeft: { press: () => stepSlides(-1), isMeant: hasSlides, keptBy: fields },
  ArrowRight: { press: () => stepSlides(1), isMeant: hasSlides, keptBy: fields },
}

/** A click leaves the keyboard where nobody means it to be. Who came by Tab goes on with the keys. */
let isByMouse = false

/** Whether left and right step the slides though a card has the keyboard. */
export const arrowsPassCards = (): boolean => isByMouse && hasSlides()

/** After a style was chosen with the mouse, the next arrow would show the hall another style in place of the next slide. */
function takeKeysFromTheMouse(): void {
  window.addEventListener('pointerdown', () => (isByMouse = true), true)
  window.addEventListener('keydown', ({ key }) => (isByMouse &&= key !== 'Tab'), true)
  window.addEventListener('change', ({ target }) => {
    const field = target as HTMLElement
    if (isByMouse && hasSlides() && field.matches(setByHand) && !field.closest('dialog')) field.blur()
  })
}

/**
 * The keys of the slides on air. Menus, dialogs and cards come first; a key that is held down counts once.
 * In a field the first Escape only leaves it.
 */
export function answerLiveKeys(): void {
  takeKeysFromTheMouse()
  window.addEventListener('keydown', (event) => {
    const key = keys[event.key]
    const isElsewhere = event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey
    if (!key || isElsewhere || !key.isMeant()) return
    const focused = document.activeElement as HTMLElement | null
    if (focused?.matches(key.keptBy)) {
      // Else who corrected a line on air has no key left to hide or close it.
      // Only after the key's own work: a search field that it empties tells nobody without the keyboard.
      if (event.key === 'Escape') setTimeout(() => focused.blur())
      return
    }
    event.preventDefault()
    if (!event.repeat) key.press()
  })
}
