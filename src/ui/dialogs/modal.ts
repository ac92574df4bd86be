import { render, type TemplateResult } from 'lit-html'
import { coverSpot } from '#ui/frame/cover-spot'

/** A double click on what opens a dialog must not answer it, too: its buttons may lie under the pointer. */
function dropSecondHalf(event: MouseEvent): void {
  if (event.detail > 1) event.stopPropagation()
}

/** The second half of that double click, like any press beside the dialog, leaves the keyboard to the field that waits for a name. */
function keepFocus(event: MouseEvent): void {
  const isBeside = event.target === event.currentTarget
  const isField = (event.target as Element).closest('input, select, textarea')
  if (isBeside || (event.detail > 1 && !isField)) event.preventDefault()
}

function coverWhenClosed(event: MouseEvent): void {
  if (!(event.currentTarget as HTMLDialogElement).open) coverSpot(event)
}

interface Opened {
  dialog: HTMLDialogElement
  leave?: () => void
}

/** In the order in which they were opened. */
let opened: Opened[] = []

const topmost = () => opened.findLast(({ dialog }) => dialog.open)

/** A button that is disabled by its own click leaves the keyboard to the page, where Escape clears what is on air. */
document.addEventListener(
  'keydown',
  (event) => {
    const top = topmost()
    if (!top || top.dialog.contains(event.target as Node)) return
    event.stopPropagation()
    top.dialog.focus()
    if (event.key === 'Escape') top.leave?.()
  },
  true,
)

function keepKeys(event: KeyboardEvent): void {
  event.stopPropagation()
  // The one on top may have closed just now, by the same key.
  if (event.key === 'Escape') opened.find(({ dialog }) => dialog === event.currentTarget)?.leave?.()
}

/**
 * The one element of a dialog, made at first use. It lies over the whole page and keeps the keyboard;
 * keys pressed while it is open reach no other handler. Nothing closes it but its own answers, and Escape where it can be left.
 */
export function showModal(id: string, content: TemplateResult, leave?: () => void): HTMLDialogElement {
  let dialog = document.getElementById(id) as HTMLDialogElement | null
  if (!dialog) {
    dialog = document.createElement('dialog')
    dialog.id = id
    dialog.className = 'dialog'
    dialog.tabIndex = -1
    dialog.addEventListener('cancel', (event) => event.preventDefault())
    dialog.addEventListener('keydown', keepKeys)
    dialog.addEventListener('mousedown', keepFocus)
    dialog.addEventListener('click', dropSecondHalf, true)
    dialog.addEventListener('click', coverWhenClosed)
    document.body.append(dialog)
  }
  render(content, dialog)
  if (!dialog.open) {
    opened = [...opened.filter((each) => each.dialog.open), { dialog, leave }]
    dialog.showModal()
  }
  // The browser would choose the first button, and the next Enter might delete a folder.
  dialog.focus()
  return dialog
}

/** Draws a dialog anew, once it was shown. */
export function redrawModal(id: string, content: () => TemplateResult): void {
  const dialog = document.getElementById(id)
  if (dialog) render(content(), dialog)
}

export function hideModal(id: string): void {
  const dialog = document.getElementById(id) as HTMLDialogElement | null
  dialog?.close()
  // Until the next frame its button would keep the keyboard, and with it the next key of a quick hand.
  const focused = document.activeElement as HTMLElement | null
  if (dialog?.contains(focused)) focused?.blur()
}
