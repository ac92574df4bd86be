/*
 * Checks in which form parts of the state reach the store, and how style folders and the buses in
 * use are derived from the state. The spy on write lets each call through and remembers its
 * sources, which lastWritten turns into values. The tests share one state, so each sets what it
 * needs.
 */
import { expect, test, vi } from 'vitest'
import { getActiveOutputBusTags } from './bus-tags'
import { save } from './save'
import { state } from './state'
import { store } from './store'
import { ensureWorshipStyleFolder } from './style-folders'

const write = vi.spyOn(store, 'write')

/** What the last save would store. */
const lastWritten = () =>
  Object.fromEntries(
    Object.entries(write.mock.lastCall?.[0] ?? {}).map(([key, value]) => [
      key,
      typeof value === 'function' ? value() : value,
    ]),
  )

test('the scenes of videos opened for this run only are not stored', () => {
  const video = { name: 'Video', isMediaLoopPreset: true, layers: [] }
  state.presets = [
    { ...video, id: 'a', loopUrl: 'blob:http://desk/1' },
    { ...video, id: 'b', loopUrl: 'file:///loops/1.mp4' },
  ]
  save('presets')
  // A blob: address ends with the page that made it, so only the second scene stays. The list is
  // handed over as a list, not as text.
  expect(lastWritten().zolvavj_presets_v40).toEqual([state.presets[1]])
})

test('a flag is stored as 1 or 0', () => {
  state.closeSongGoToLogo = false
  save('closeSongGoToLogo')
  expect(lastWritten().zolvavj_close_song_logo_v52).toBe('0')
})

test.each([
  ['  Jóvenes ', 'Jóvenes'],
  ['   ', 'General'],
  [undefined, 'General'],
  ['Todas', 'Todas'],
])('the style folder %j is called %s and listed once', (given, name) => {
  expect(ensureWorshipStyleFolder(given)).toBe(name)
  // A second call must not list the folder again.
  ensureWorshipStyleFolder(given)
  expect(state.worshipThemeFolders.filter((folder) => folder === name)).toHaveLength(name === 'Todas' ? 0 : 1)
})

test('the buses in use are those of the enabled screens', () => {
  const screen = { id: 's', name: 'S', x: 0, y: 0, w: 1, h: 1 }
  // Tags are trimmed, and a screen counts as enabled unless it says otherwise.
  state.screens = [
    { ...screen, tag: 'LED' },
    { ...screen, tag: ' STAGE ' },
    { ...screen, tag: 'LOBBY', enabled: false },
    screen,
  ]
  expect(getActiveOutputBusTags()).toEqual(['LED', 'STAGE'])
})
