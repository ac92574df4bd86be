import { state } from '#state/state'
import { assign } from '../learning'

const modifiers = ['Shift', 'Control', 'Alt', 'AltGraph', 'Meta']

/** The next key is what a function or cue waits for, and means nothing else then. Escape leaves it without one. */
export function learnKeys(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      const { code, key, ctrlKey, altKey, metaKey } = event
      if (!state.learningKeyId || document.activeElement?.matches('input, textarea, select')) return
      // With these no key counts later either.
      if (modifiers.includes(key) || ctrlKey || altKey || metaKey) return
      event.preventDefault()
      event.stopImmediatePropagation()
      assign(state.learningKeyId, { key: code === 'Escape' ? '' : code })
    },
    true,
  )
}
