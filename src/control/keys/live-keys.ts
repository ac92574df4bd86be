import { hasSlides, pressesOf } from './key-map'
import { isFocusByMouse, takeKeysFromTheMouse } from './mouse-focus'

/** Whether left and right step the slides though a card has the keyboard. */
export const arrowsPassCards = (): boolean => isFocusByMouse() && hasSlides()

const above = 'dialog *, [popover] *, .zolva-ctx-menu *'

/**
 * The keys of the main functions, cues and slides on air. Menus, dialogs and cards come first; a key that is held down
 * counts once. In a field the first Escape only leaves it.
 */
export function answerLiveKeys(): void {
  takeKeysFromTheMouse(hasSlides)
  window.addEventListener('keydown', (event) => {
    const focused = document.activeElement as HTMLElement | null
    const isElsewhere = event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey
    if (isElsewhere || focused?.matches(above)) return
    const free = pressesOf(event.code).filter(({ keptBy }) => !focused?.matches(keptBy))
    if (free.length === 0) {
      // Escape leaves the field, so that the next one closes what is on air.
      // Only after the key's own work: a search field that it empties tells nobody without the keyboard.
      if (event.key === 'Escape' && focused?.matches('input, textarea, select')) setTimeout(() => focused.blur())
      return
    }
    event.preventDefault()
    if (!event.repeat) for (const { run } of free) run()
  })
}
