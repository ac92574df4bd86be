/*
 * Runs the dialogs, the context menu and the lasso in a real browser page, with real key presses
 * where focus matters and built events where exact coordinates or click counts do. Many tests put
 * a spy on document or window to learn whether a key got past the open dialog or menu. Elements
 * are looked up by id and are shared between tests, so each test has to leave them closed and take
 * its own listeners away.
 */
import { html } from 'lit-html'
import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { element } from '#ui/frame/element'
import { openZolvaUniversalContextMenu } from './context-menu'
import { openDeleteFolderConfirmModal } from './delete-folder'
import { attachWindowsLassoSelection, type LassoGrid } from './lasso'
import { askConfirm, askToDelete, showAlert } from './messages'
import { hideModal, showModal } from './modal'
import { zolvaPromptModal } from './prompt'

const buttons = (id: string) => [...element(id).querySelectorAll('button')].map((button) => button.textContent?.trim())

// A modal dialog left open would keep the keyboard from the next test. Closing one that is already
// closed does nothing.
afterEach(() => {
  for (const dialog of document.querySelectorAll('dialog')) dialog.close()
})

// Typing replaces "Domingo" as a whole, so the suggestion has to be selected when the prompt
// opens. An emptied field answers with an empty string, which callers can tell from the null of
// Escape.
test.each([
  ['{Enter}', 'Domingo'],
  ['Noche{Enter}', 'Noche'],
  ['{Backspace}{Enter}', ''],
  ['Noche{Escape}', null],
])('the prompt answers %s with %j', async (keys, expected) => {
  const global = vi.fn()
  document.addEventListener('keydown', global)
  const answer = zolvaPromptModal('', 'Domingo')
  expect(element('zolvaPromptTitleLbl').textContent).toBe('Ingresá un nombre:')
  await userEvent.keyboard(keys)
  expect(await answer).toBe(expected)
  expect(global).not.toHaveBeenCalled()
  document.removeEventListener('keydown', global)
})

// The prompt opens on the first click, so the second lands while it is up and must neither ask
// again nor take the focus from the field. Exactly two answers prove that.
test('a double click on what asks for a name leaves the keyboard to the answer, and Escape cancels from anywhere', async () => {
  const opener = document.createElement('button')
  opener.textContent = '+ Salida'
  document.body.append(opener)
  const answers: (string | null)[] = []
  opener.onclick = async () => answers.push(await zolvaPromptModal('', 'Domingo'))
  await userEvent.dblClick(opener)
  await userEvent.keyboard('Noche{Enter}')
  await userEvent.click(opener)
  // Clicking the title takes the focus out of the field, so Escape has to work without it.
  await userEvent.click(element('zolvaPromptTitleLbl'))
  await userEvent.keyboard('{Escape}')
  await expect.poll(() => answers).toEqual(['Noche', null])
  opener.remove()
})

// Enter answers even in the field for several lines; only Shift+Enter breaks the line. The first
// row shows that a line break in the suggestion survives untouched.
test.each([
  ['{Enter}', 'Saludar\nOrar'],
  ['Leer{Shift>}{Enter}{/Shift}Orar{Enter}', 'Leer\nOrar'],
])('the prompt for several lines keeps them: %s', async (keys, expected) => {
  const answer = zolvaPromptModal('', 'Saludar\nOrar', 'many')
  await userEvent.keyboard(keys)
  expect(await answer).toBe(expected)
})

// Disabling the clicked button leaves the keyboard without a usable target inside the dialog, and
// Escape must still be caught. The alert lies on top, so the first Escape closes it alone and the
// second closes the dialog. The third finds nothing open and is the only one the window hears.
test('Escape closes a dialog and nothing behind it, also when its button was disabled by the click', async () => {
  const global = vi.fn()
  window.addEventListener('keydown', global)
  const download = ({ currentTarget }: Event) => {
    ;(currentTarget as HTMLButtonElement).disabled = true
  }
  const content = html`<button id="downloads" @click=${download}>Descargar</button>`
  const dialog = showModal('busy', content, () => hideModal('busy'))
  await userEvent.click(element('downloads'))
  showAlert('Listo')
  await userEvent.keyboard('{Escape}')
  expect(dialog.open).toBe(true)
  await userEvent.keyboard('{Escape}')
  expect(dialog.open).toBe(false)
  expect(global).not.toHaveBeenCalled()
  await userEvent.keyboard('{Escape}')
  expect(global).toHaveBeenCalledOnce()
  window.removeEventListener('keydown', global)
})

// Both messages share one element, so the second question is drawn only after the first is
// settled. Neither call blocks, which is why the test can go on before anything is answered.
test('messages wait for each other and the page goes on meanwhile', async () => {
  const first = showAlert('Uno')
  const second = askConfirm('¿Dos?')
  expect(element('zolvaMessageModal').textContent).toContain('Uno')
  await userEvent.keyboard('{Enter}')
  await first
  expect(element('zolvaMessageModal').textContent).toContain('¿Dos?')
  await userEvent.keyboard('{Escape}')
  expect(await second).toBe(false)
})

// The second, equal question is refused at once with false while the first still waits, so only
// one caller deletes. The ten equal alerts join the queue as one, and a single Enter is enough to
// close the dialog.
test('what is asked several times is answered once, and acted on once', async () => {
  const answers = [askToDelete('¿Eliminar?'), askToDelete('¿Eliminar?')]
  for (let taps = 0; taps < 10; taps++) showAlert('Falta el logo')
  element('zolvaMessageModal').querySelector<HTMLElement>('.btn-danger')?.click()
  expect(await Promise.all(answers)).toEqual([true, false])
  expect(element('zolvaMessageModal').textContent).toContain('Falta el logo')
  await userEvent.keyboard('{Enter}')
  expect(element('zolvaMessageModal')).toHaveProperty('open', false)
})

// The click on the text takes the focus from the buttons. Escape still counts as a refusal, so the
// promise settles instead of hanging.
test('Escape closes a message also after a click beside its buttons', async () => {
  const answer = askConfirm('¿Importar?')
  await userEvent.click(element('zolvaMessageModal').querySelector('.dialog-text') as HTMLElement)
  await userEvent.keyboard('{Escape}')
  expect(await answer).toBe(false)
})

// There is no await between the click and the key: whatever holds keys back from the page must be
// gone as soon as the answer is given, not a moment later.
test('the key that follows an answer at once is heard by the page', () => {
  const global = vi.fn()
  window.addEventListener('keydown', global)
  showAlert('Listo')
  ;(document.activeElement as HTMLElement).click()
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true }))
  expect(global).toHaveBeenCalledOnce()
  window.removeEventListener('keydown', global)
})

// For a deletion the focus starts on the first button, Cancelar, so Enter answers false.
test('a stray Enter deletes nothing', async () => {
  const answer = askToDelete('¿Eliminar "Noche de paz"?')
  await userEvent.keyboard('{Enter}')
  expect(await answer).toBe(false)
})

// A click with detail 2 is the second of a double click and must leave the question open. The
// scripted click() has detail 0 and counts. The answer arrives through a promise, hence the poll.
test('the second half of a double click answers no question', async () => {
  const answered = vi.fn()
  askConfirm('¿Eliminar?').then(answered)
  const accept = element('zolvaMessageModal').querySelector('.btn-primary') as HTMLElement
  accept.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 2 }))
  expect(element('zolvaMessageModal')).toHaveProperty('open', true)
  accept.click()
  await expect.poll(() => answered.mock.calls).toEqual([[true]])
})

// The folder name holds markup on purpose: the title must show it literally. Enter, space and
// Escape are pressed first, and none of them may reach the deletion.
test('a full folder can go with or without its files, an empty one only goes, and none by a stray key', async () => {
  const [kept, deleted] = [vi.fn(), vi.fn()]
  openDeleteFolderConfirmModal({
    folderName: '<b>Coro</b>',
    itemCount: 3,
    onDeleteWithFiles: deleted,
    onDeleteFolderOnly: kept,
  })
  await userEvent.keyboard('{Enter} {Escape}')
  expect(deleted).not.toHaveBeenCalled()
  expect(element('zolvaDelFldTitle').textContent).toBe('🗑 Eliminar carpeta "<b>Coro</b>"')
  expect(buttons('zolvaDeleteFolderModal')).toEqual([
    '🗑 Eliminar carpeta Y TODOS sus archivos (3)',
    '📁 Eliminar solo la carpeta (mover archivos a "General")',
    'Cancelar',
  ])
  // A scripted click needs no open dialog, only the button, which is still in the document after
  // the keys above.
  element('zolvaDelFldKeepFilesBtn').click()
  expect(kept).toHaveBeenCalledOnce()

  // Without callbacks the dialog must still open; only its two buttons are checked.
  openDeleteFolderConfirmModal({ folderName: 'Coro', itemCount: 0 })
  expect(buttons('zolvaDeleteFolderModal')).toEqual(['🗑 Eliminar carpeta vacía', 'Cancelar'])
})

test('the context menu stays inside the window and closes without acting', async () => {
  const chosen = vi.fn()
  // Without cancelable, preventDefault would have no effect and defaultPrevented would stay false.
  const at = new MouseEvent('contextmenu', { clientX: innerWidth - 1, clientY: innerHeight - 1, cancelable: true })
  openZolvaUniversalContextMenu(at, 'Fondo', [
    { label: 'Preparar', onClick: chosen },
    null,
    { label: 'Eliminar', danger: true },
  ])
  const menu = element('zolvaUniversalCtxMenu')
  expect(at.defaultPrevented).toBe(true)
  // 245 is the menu's assumed width of 235 plus the margin of 10. The height below is the estimate
  // for three entries, the null one included: 138, plus the same margin.
  expect(menu.style.left).toBe(`${innerWidth - 245}px`)
  expect(menu.style.top).toBe(`${innerHeight - (3 * 34 + 36) - 10}px`)

  document.body.click()
  expect(menu.classList.contains('open')).toBe(false)
  expect(chosen).not.toHaveBeenCalled()

  openZolvaUniversalContextMenu(at, 'Fondo', [{ label: 'Preparar', onClick: chosen }])
  menu.querySelector('button')?.click()
  expect(chosen).toHaveBeenCalledOnce()
})

// Button 2 puts the focus on the menu itself, so Enter has no entry to press. The very long label
// wraps and makes the menu taller than the estimate of 70 for one entry, so the bottom edge stays
// inside only if the measured height is used.
test('after a right click Enter chooses nothing, and Escape closes only the menu', async () => {
  const [chosen, global] = [vi.fn(), vi.fn()]
  document.addEventListener('keydown', global)
  const entries = [{ label: 'Poner '.repeat(60), onClick: chosen }]
  openZolvaUniversalContextMenu(new MouseEvent('contextmenu', { button: 2, clientY: innerHeight }), 'Fondo', entries)
  const menu = element('zolvaUniversalCtxMenu')
  expect(menu.getBoundingClientRect().bottom).toBeLessThanOrEqual(innerHeight)
  await userEvent.keyboard('{Enter}')
  expect(chosen).not.toHaveBeenCalled()
  // The Enter before was free to reach the document, so the spy is emptied and then judges Escape
  // alone.
  global.mockClear()
  await userEvent.keyboard('{Escape}')
  expect(menu.classList.contains('open')).toBe(false)
  expect(global).not.toHaveBeenCalled()
  document.removeEventListener('keydown', global)
})

// A MouseEvent without a button has button 0, as when the menu is opened by key, so the first
// entry gets the focus and one ArrowDown leads to the second. The card must have the focus again
// both after Escape and after a choice.
test('the context menu takes the keyboard and gives it back', async () => {
  const [first, second] = [vi.fn(), vi.fn()]
  const card = document.createElement('button')
  document.body.append(card)
  card.focus()
  const open = () =>
    openZolvaUniversalContextMenu(new MouseEvent('contextmenu'), 'Fondo', [
      { label: 'Preparar', onClick: first },
      { label: 'Eliminar', onClick: second },
    ])
  open()
  await userEvent.keyboard('{Escape}')
  expect(document.activeElement).toBe(card)
  open()
  await userEvent.keyboard('{ArrowDown}{Enter}')
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1])
  expect(document.activeElement).toBe(card)
  card.remove()
})

// Cards begin at 20, 120, 220 and 320 and are 80 wide. A band from 5 to 150 meets a and b; one
// from 5 to 12 is exactly 7 long, which is not yet a drag. A band to 390 would meet d, but the
// grid ends at 310, so d is left out.
test.each([
  { name: 'a plain drag takes what it touches', ctrlKey: false, to: 150, expected: ['a', 'b'] },
  { name: 'with Ctrl it adds', ctrlKey: true, to: 150, expected: ['a', 'b', 'x'] },
  { name: 'seven pixels are no drag', ctrlKey: false, to: 12, expected: ['x'] },
  { name: 'what is scrolled out of the grid stays out', ctrlKey: false, to: 390, expected: ['a', 'b', 'c'] },
])('lasso: $name', ({ ctrlKey, to, expected }) => {
  const grid: LassoGrid = document.createElement('div')
  grid.style.cssText = 'position:fixed;left:0;top:0;width:310px;height:100px;overflow:hidden'
  for (const [index, id] of ['a', 'b', 'c', 'd'].entries()) {
    const card = document.createElement('div')
    card.className = 'card'
    card.dataset.id = id
    card.style.cssText = `position:absolute;left:${20 + index * 100}px;top:20px;width:80px;height:50px`
    grid.append(card)
  }
  document.body.append(grid)
  // "x" belongs to no card and stands for an earlier selection: a plain drag drops it, Ctrl keeps
  // it.
  const selected = new Set(['x'])
  attachWindowsLassoSelection(grid, '.card', 'data-id', selected)
  const dragCard = vi.fn()
  grid.addEventListener('dragstart', dragCard)

  const mouse = (type: string, x: number, target: EventTarget, buttons = 1) =>
    target.dispatchEvent(new MouseEvent(type, { clientX: x, clientY: 30, ctrlKey, buttons, bubbles: true }))
  mouse('mousedown', 5, grid)
  // The grid must stop a card's own drag once the mouse is down, before the event bubbles up to
  // the spy.
  grid.firstElementChild?.dispatchEvent(new DragEvent('dragstart', { bubbles: true }))
  expect(dragCard).not.toHaveBeenCalled()
  mouse('mousemove', to, window)
  // Another window has seen the button let go.
  mouse('mousemove', 150, window, 0)
  // If no drag ever began, the band may not exist yet, and that counts as hidden.
  expect(document.getElementById('zolvaWinLassoBox')?.hidden ?? true).toBe(true)
  expect([...selected].sort()).toEqual(expected)
  grid.remove()
})
