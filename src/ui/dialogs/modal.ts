import { render, type TemplateResult } from 'lit-html'

/** A double click on what opens a dialog must not answer it, too: its buttons may lie under the pointer. */
function dropSecondHalf(event: MouseEvent): void {
  if (event.detail > 1) event.stopPropagation()
}

/**
 * The one element of a dialog, made at first use. It lies over the whole page and keeps the keyboard;
 * keys pressed in it reach no other handler. Nothing closes it but its own answers.
 */
export function showModal(id: string, content: TemplateResult): HTMLDialogElement {
  let dialog = document.getElementById(id) as HTMLDialogElement | null
  if (!dialog) {
    dialog = document.createElement('dialog')
    dialog.id = id
    dialog.className = 'dialog'
    dialog.tabIndex = -1
    dialog.addEventListener('cancel', (event) => event.preventDefault())
    dialog.addEventListener('keydown', (event) => event.stopPropagation())
    dialog.addEventListener('click', dropSecondHalf, true)
    document.body.append(dialog)
  }
  render(content, dialog)
  if (!dialog.open) dialog.showModal()
  // The browser would choose the first button, and the next Enter might delete a folder.
  dialog.focus()
  return dialog
}

export const hideModal = (id: string): void => (document.getElementById(id) as HTMLDialogElement | null)?.close()
