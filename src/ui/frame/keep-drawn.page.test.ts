/*
 * Mounts small parts and menus in a real page and raises topics to see when templates run, what
 * stands in the page after a template threw, and how a menu gives way to Escape or to another
 * view. Drawing and closing may come later than the call that causes them, which is why such
 * results are polled for.
 */
import { html, render } from 'lit-html'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { menu } from '#ui/controls/menu'
import { keepDrawn } from './keep-drawn'

test('what is hidden is drawn when it is next shown, and once', async () => {
  const inFold = fold({ key: 'test_fold', title: 'Ajustes' }, html`<p id="inFold"></p>`)
  render(html`<section hidden><p id="inView"></p></section>${inFold}`, document.body)
  const root = (id: string) => document.getElementById(id) as HTMLElement
  const view = document.querySelector('section') as HTMLElement
  let name = 'uno'
  const draw = vi.fn(() => name)
  keepDrawn(root('inView'), 'worship', draw)
  keepDrawn(root('inFold'), 'worship', draw)

  name = 'dos'
  // Each await lets the microtasks queued so far run, so a redraw caused by one raise would show
  // up in the count.
  for (let i = 0; i < 3; i++) {
    raise('worship')
    await Promise.resolve()
  }
  // These are the two first draws, which keepDrawn makes even for a hidden part; the three raises
  // added none.
  expect(draw).toHaveBeenCalledTimes(2)

  // Showing the section tells nobody by itself. Waiting parts are looked at again on "view", a
  // toggle, a resize or after another draw, so the raise below is needed.
  view.hidden = false
  raise('view')
  await expect.poll(() => root('inView').textContent).toBe('dos')
  expect(root('inFold').textContent).toBe('uno')
  // Opening the fold fires the toggle event that gets its part drawn, without another raise.
  document.querySelector('summary')?.click()
  await expect.poll(() => root('inFold').textContent).toBe('dos')
  // Two first draws and one more for each part as it came into sight: 2 + 1 + 1.
  expect(draw).toHaveBeenCalledTimes(4)
})

test('a part that fails says so in its place and goes on when its fault is gone', async () => {
  render(html`<p id="broken"></p><p id="sound"></p>`, document.body)
  const root = (id: string) => document.getElementById(id) as HTMLElement
  let songs: string[] | undefined
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The join on undefined throws inside the template. guardPart catches it, so the next part is
  // still mounted and drawn.
  keepDrawn(root('broken'), 'worship', () => (songs as string[]).join())
  keepDrawn(root('sound'), 'worship', () => String(songs))
  expect([root('broken').dataset.fault, root('sound').textContent]).toEqual([
    expect.stringContaining('no se pudo mostrar'),
    'undefined',
  ])
  songs = ['uno', 'dos']
  raise('worship')
  await expect.poll(() => root('broken').textContent).toBe('uno,dos')
  expect(root('broken').dataset.fault).toBeUndefined()
})

test('Escape closes a menu and reaches nobody else, until it is closed', async () => {
  render(menu({ id: 'test_menu', title: 'Más' }, html`<button class="row-button">Vaciar</button>`), document.body)
  const panicked = vi.fn()
  document.addEventListener('keydown', panicked)
  const isOpen = () => document.getElementById('test_menu')?.matches(':popover-open')
  document.querySelector('button')?.click()
  await expect.poll(isOpen).toBe(true)
  await userEvent.keyboard('{Escape}')
  await expect.poll(isOpen).toBe(false)
  expect(panicked).not.toHaveBeenCalled()
  await userEvent.keyboard('{Escape}')
  // With the menu closed, the same key gets through to the document.
  expect(panicked).toHaveBeenCalledOnce()
  document.removeEventListener('keydown', panicked)
})

test('a menu closes when a key opens another view', async () => {
  render(menu({ id: 'test_menu', title: 'Más' }, html`<button class="row-button">Vaciar</button>`), document.body)
  document.querySelector('button')?.click()
  await expect.poll(() => document.querySelector(':popover-open')).toBeTruthy()
  state.activeView = 'worship'
  raise('view')
  await expect.poll(() => document.querySelector(':popover-open')).toBeNull()
})
