/*
 * Mounts a group of three monitors that belong to different modes and checks which canvases can be
 * seen after a mode was stored, clicked or set by number.
 */
import { expect, test } from 'vitest'
import { store } from '#state/store'
import { type MonitorMode, monitorGroup } from './monitors'

const modes = [4, 2, 1, 0] as const

function mountGroup(key: string) {
  document.body.innerHTML = '<div id="root"></div>'
  const monitor = (canvas: string, ...shownIn: MonitorMode[]) => ({
    canvas,
    modes: shownIn,
    caption: () => canvas,
    paint: () => {},
  })
  const group = monitorGroup({
    id: 'group',
    view: 'home',
    attribute: 'data-mode',
    modes: modes.map((mode) => [mode, String(mode)] as const),
    key,
    usualMode: 2,
    monitors: [monitor('program', 4, 2, 1), monitor('stream', 4), monitor('preview', 4, 2)],
    topics: [],
  })
  group.mount(document.getElementById('root') as HTMLElement)
  return group
}

const shown = () =>
  [...document.querySelectorAll('canvas')].filter((canvas) => canvas.checkVisibility()).map(({ id }) => id)

// An empty text is falsy and gives way to the usual 2, while "0" is a text with content and stays
// 0, which hides the group. "all" becomes NaN and, like 3, matches no mode, so it ends at 2 as
// well.
test.each([
  ['nothing', '', ['program', 'preview']],
  ['four', '4', ['program', 'stream', 'preview']],
  ['none', '0', []],
  ['a mode that there is not', '3', ['program', 'preview']],
  ['a text', 'all', ['program', 'preview']],
])('%s stored shows its monitors, the program first', (_what, stored, expected) => {
  // Written before mounting, because the group reads its key once, when it is made.
  store.write({ test_modes: stored })
  mountGroup('test_modes')
  expect(shown()).toEqual(expected)
})

test('a chosen mode is kept; one that there is not counts as the usual one', async () => {
  const { setMode } = mountGroup('test_chosen')
  document.querySelector<HTMLElement>('[data-mode="1"]')?.click()
  await expect.poll(shown).toEqual(['program'])
  expect(store.text('test_chosen')).toBe('1')
  // The fallback is what gets stored, so the key holds "2" and not "3".
  setMode(3)
  await expect.poll(shown).toEqual(['program', 'preview'])
  expect(store.text('test_chosen')).toBe('2')
})
