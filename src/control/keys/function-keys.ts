import { chance } from '#model/basics/chance'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { showView } from '#state/views'
import { isAssigned } from './key-map'

/** Opens a tab of the texts with the cursor in its field. It stands there once the view is drawn, and before the next letter. */
function findText(tab: typeof state.worshipLibSubTab, fieldId: string): void {
  state.worshipLibSubTab = tab
  showView('worship')
  queueMicrotask(() => {
    const field = document.getElementById(fieldId) as HTMLInputElement | null
    field?.focus()
    // What was searched before gives way to the next letter.
    field?.select()
  })
}

const keys: Partial<Record<string, () => void>> = {
  F1: () => showView('home'),
  F2: () => showView('worship'),
  F3: () => showView('alerts'),
  F5: () => findText('songs', 'worshipSearchInput'),
  F6: () => findText('bible', 'bibleQuickTypeInput'),
}

/** Milliseconds between the two presses that clean the screen. */
const QUICK = 420

let escapedAt = -Infinity

/** Tells whether this is the second of two quick presses. A third one begins anew. */
function isSecondEscape(): boolean {
  const now = chance.monotonic()
  const isSecond = now - escapedAt < QUICK
  escapedAt = isSecond ? -Infinity : now
  return isSecond
}

/** Works everywhere, also in a field; only Escape is left to fields, menus and dialogs. Listens before the keys of the text on air. */
export function answerFunctionKeys(): void {
  window.addEventListener('keydown', (event) => {
    const { key, repeat, ctrlKey, altKey, metaKey } = event
    if (ctrlKey || altKey || metaKey) return
    const press = isAssigned(event.code) ? undefined : keys[key]
    if (press) {
      event.preventDefault()
      if (!repeat) press()
    } else if (
      key === 'Escape' &&
      !repeat &&
      !event.defaultPrevented &&
      !document.activeElement?.matches('input, textarea, select')
    ) {
      if (!isSecondEscape()) return
      event.preventDefault()
      actions.panicCleanAllAndGoToLogo?.(pressedHere())
    }
  })
}
