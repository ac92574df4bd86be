/*
 * Checks in a real page that the second half of a double click is swallowed after the first half
 * has closed a menu, a context menu or a dialog. Each way opens one of the three and returns the
 * selector of the button to press in it.
 */
import '#styles/console.css'
import { html, render } from 'lit-html'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { menu } from '#ui/controls/menu'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askConfirm } from '#ui/dialogs/messages'

const ways: Record<string, () => string> = {
  menu() {
    document.querySelector<HTMLElement>('[popovertarget]')?.click()
    return '.menu button'
  },
  'context menu'() {
    openZolvaUniversalContextMenu(new MouseEvent('contextmenu', { clientX: 50, clientY: 50 }), '', [{ label: 'Poner' }])
    return '.ctx-action'
  },
  dialog() {
    void askConfirm('¿Poner?')
    return 'dialog .btn-primary'
  },
}

test.each(Object.keys(ways))('a double click in a %s that closes presses nothing below it', async (way) => {
  const take = vi.fn()
  // The button fills the window and listens to both events, so a press that falls through is
  // counted wherever it lands.
  const page = html`
    <button style="position: fixed; inset: 0" @click=${take} @mousedown=${take}>VIVO</button>
    ${menu({ id: 'test_menu', title: 'Más' }, html`<button>Poner</button>`)}
  `
  const root = document.body.appendChild(document.createElement('div'))
  render(page, root)
  await userEvent.dblClick(document.querySelector(ways[way]?.() ?? '') as HTMLElement)
  expect(take).not.toHaveBeenCalled()
  await userEvent.click(root.querySelector('button') as HTMLElement)
  // One click brings a mousedown and a click, hence two calls: the page takes presses again.
  expect(take).toHaveBeenCalledTimes(2)
  root.remove()
})
