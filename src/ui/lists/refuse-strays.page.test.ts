/*
 * Double-clicks where the first click puts something else under the pointer, and checks that the
 * second does nothing there while a later click works. The clicks come from the browser's own
 * input, since `refuseStrays` passes over untrusted events.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { refuseStrays } from './refuse-strays'

test('the second half of a double click that closes a dialog is not meant for what lay under it', async () => {
  document.body.innerHTML = `
    <main><button id="below" style="position: fixed; inset: 0">0</button></main>
    <dialog style="position: fixed; inset: 0"><button id="close">Cerrar</button></dialog>`
  const below = document.getElementById('below') as HTMLElement
  const close = document.getElementById('close') as HTMLElement
  const dialog = document.querySelector('dialog') as HTMLDialogElement
  // The dialog stands outside this root; its click is still noted, because the listener is on the
  // document.
  refuseStrays(document.querySelector('main') as HTMLElement)
  below.onclick = () => (below.textContent = String(Number(below.textContent) + 1))
  close.onclick = () => dialog.close()
  dialog.showModal()
  await userEvent.dblClick(page.elementLocator(close))
  expect(dialog.open).toBe(false)
  expect(below.textContent).toBe('0')
  // Has to outlast `QUICK`, or the next click would count as a second one and be refused.
  await new Promise((resolve) => setTimeout(resolve, 600))
  await userEvent.click(page.elementLocator(below))
  expect(below.textContent).toBe('1')
})

test('nor for a box that the first half has moved under the hand', async () => {
  document.body.innerHTML = `
    <main data-id="a">
      <label class="check" hidden style="position: fixed; inset: 0"><input type="checkbox" style="width: 100%; height: 100%" /></label>
      <p id="words" style="position: fixed; inset: 0">Letra</p>
    </main>`
  const words = document.getElementById('words') as HTMLElement
  const box = document.querySelector('label') as HTMLElement
  refuseStrays(document.querySelector('main') as HTMLElement)
  // Text and box share the entry `a`; only the `.check` label gives them different names in
  // `nameOf`.
  words.onclick = () => {
    words.hidden = true
    words.style.display = 'none'
    box.hidden = false
  }
  await userEvent.dblClick(page.elementLocator(words))
  // A box ticks by default action, so stopping the event alone would not keep it empty.
  expect(box.querySelector('input')?.checked).toBe(false)
  await new Promise((resolve) => setTimeout(resolve, 600))
  await userEvent.click(page.elementLocator(box))
  expect(box.querySelector('input')?.checked).toBe(true)
})
