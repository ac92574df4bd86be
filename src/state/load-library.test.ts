/*
 * Checks how stored scenes, folders and setlists become the library at start, with damaged
 * entries, built-in scenes and keys of older versions mixed in. Values pass through a made-up
 * store into the loaders, and the results are compared mostly by id, since order matters as much
 * as content. What is expected of built-in scenes is worked out from `DEFAULT_PRESETS`, whose
 * first entry has to be the pinned empty one.
 */
import { expect, test } from 'vitest'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { PINNED_EMPTY_ID } from '#model/scenes/scene'
import { storing } from '#testing/storing'
import { loadLibrary, loadMergedFolders, loadMergedPresets } from './load-library'

type Values = Record<string, unknown>

const scene = (id: string, more = {}) => ({ id, name: id, layers: [], ...more })
const builtInIds = DEFAULT_PRESETS.map(({ id }) => id)
const without = (...ids: string[]) => builtInIds.filter((id) => !ids.includes(id))
const loadedIds = (values: Values) => loadMergedPresets(storing(values)).map(({ id }) => id)

test.each([
  ['an empty store', {}],
  ['an empty list', { zolvavj_presets_v40: [] }],
  ['a text that is no JSON', { zolvavj_presets_v40: '[{"id":' }],
  ['a value that is no list', { zolvavj_presets_v40: { id: 'mine' } }],
  ['entries that are no scenes', { zolvavj_presets_v40: [null, 7, ['x']] }],
])('%s gives the built-in scenes', (_, values) => {
  // An empty list gets here by a way of its own: no scene is kept, and the merge then adds every
  // built-in one in turn, which leaves their order unchanged.
  expect(loadedIds(values)).toEqual(builtInIds)
})

test('built-in scenes that are missing come back: the empty one first, the others at the end', () => {
  const [, second, third, fourth] = builtInIds
  // The store lacks three built-in scenes. The empty one is put in front, even before "mine"; the
  // second and fourth are appended in their built-in order, not back at their old places.
  const kept = without(PINNED_EMPTY_ID, second, fourth).map((id) => scene(id))
  const values = { zolvavj_presets_v40: [scene('mine'), ...kept] }
  const rest = without(PINNED_EMPTY_ID, second, third, fourth)
  expect(loadedIds(values)).toEqual([PINNED_EMPTY_ID, 'mine', third, ...rest, second, fourth])
})

test('scenes of older versions follow the first one, the newest version wins', () => {
  const mine = scene('mine')
  const presets = loadMergedPresets(
    storing({
      zolvavj_presets_v40: [...DEFAULT_PRESETS, mine],
      morvane_presets_v30: 'broken',
      morvane_presets_v27: [scene('A', { name: 'newer' }), scene('B'), scene('mine', { name: 'older' })],
      morvane_presets_v25: [scene('C'), scene('A'), scene(builtInIds[3]), scene(''), null],
    }),
  )
  // Keys are read from the newest version to the oldest, and each scene goes in at index 1, ahead
  // of those before it: A, then B, then C gives C, B, A. A second A, a known id, an empty id and
  // null are passed over.
  expect(presets.map(({ id }) => id)).toEqual([PINNED_EMPTY_ID, 'C', 'B', 'A', ...builtInIds.slice(1), 'mine'])
  expect(presets.find(({ id }) => id === 'A')?.name).toBe('newer')
  expect(presets.at(-1)?.name).toBe('mine')
})

test('a damaged scene does not stop the start, and every one has a name and a base', () => {
  const damaged = [
    scene('a', { name: 2026, layers: [null, 5] }),
    scene('b', { name: undefined, layers: 'none', isOverlay: true, palette: '#ff0000', vignette: null }),
  ]
  // The built-in scenes are loaded as well, so the two damaged ones are picked out by id.
  const [a, b] = loadMergedPresets(storing({ zolvavj_presets_v40: damaged })).filter(({ id }) => /^[ab]$/.test(id))
  // The unusable layers are dropped and the one that is left is the added base: visible in an
  // ordinary scene, hidden in an overlay.
  expect([a.layers.length, a.layers[0].visible]).toEqual([1, true])
  expect([b.layers.length, b.layers[0].visible]).toEqual([1, false])
  expect([a.name, b.name]).toEqual(['2026', ''])
  // Either would fail the drawing of the whole scene.
  expect(b).not.toHaveProperty('palette')
  expect(b).not.toHaveProperty('vignette')
})

test('a damaged text of a plate leaves the others', () => {
  const text = { id: 't1', text: 'Bienvenidos' }
  const layers = [
    { type: 'placa_text', textItems: [null, text], streamOverride: { textItems: 'none' } },
    { type: 'placa_text', textItems: null, streamOverride: null },
  ]
  const presets = loadMergedPresets(storing({ zolvavj_presets_v40: [scene('mine', { layers })] }))
  // The added base comes first, so the stored plates begin at index 1. A list of texts that is no
  // list becomes an empty one, also inside the stream override.
  expect(presets.find(({ id }) => id === 'mine')?.layers.slice(1)).toMatchObject([
    { type: 'placa_text', textItems: [text], streamOverride: { textItems: [] } },
    { type: 'placa_text', textItems: [] },
  ])
})

test('folders of older versions are added; "Favoritos" is no folder', () => {
  const values = {
    zolvavj_folders_v40: ['Todos', 'Jóvenes', 'Favoritos', 'Todos', 3],
    morvane_folders_v29: ['Navidad', '', 'Jóvenes'],
    morvane_folders_v27: ['Retiro', 'Favoritos'],
  }
  // Stored folders keep their order and older ones follow, v29 before v27. The number, the empty
  // name and repeated names are gone, and "Favoritos" is left out whichever key it came from.
  expect(loadMergedFolders(storing(values))).toEqual(['Todos', 'Jóvenes', 'Navidad', 'Retiro'])
})

test('only the untouched example leaves the setlists', () => {
  const example = { id: 'ev_1', name: 'Reunión General Domingo · 10:00 AM', items: [] }
  const load = (events: unknown[]) => loadLibrary(storing({ zolvavj_events_v40: events }))
  const others = [
    { ...example, name: 'Domingo' },
    { ...example, id: 'ev_2' },
  ]
  // Id and name must both match for the example to be dropped; a setlist that shares just one of
  // them is the operator's own and stays.
  expect(load([example]).events).toEqual([])
  // No active setlist is stored, so the first one left becomes active.
  expect(load(others)).toMatchObject({ events: others, activeEventId: 'ev_1' })
})

test('the first ordinary scene stands in preview, on program and in the editor, each with a copy of its own', () => {
  const overlay = scene('overlay', { isOverlay: true })
  const library = loadLibrary(storing({ zolvavj_presets_v40: [overlay, scene('mine')] }))
  // The pinned empty scene and the overlay both stand before "mine" in the list, but neither
  // counts as ordinary.
  expect(library.liveProgramPresetId).toBe('mine')
  expect(library.programScene).toEqual(library.presets.find(({ id }) => id === 'mine'))
  // Emptying the layers of one copy shows whether the others share its array: program and editor
  // must still have their base.
  library.previewScene.layers.length = 0
  expect([library.programScene.layers, library.editorScene.layers]).toMatchObject([
    [{ isBase: true }],
    [{ isBase: true }],
  ])
})
