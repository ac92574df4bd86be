/*
 * Pins down the rules on which folder may import from which, and the text matching they rest on.
 * importsOf finds the paths in a source text, faultOf judges one such path, usedOfLive names what
 * is taken from live, and isSetIn finds assignments to a field of the state.
 */
import { expect, test } from 'vitest'
import { faultOf, importsOf, isSetIn, usedOfLive } from '../../scripts/check-layers.js'

// The importing file keeps its extension and the imported path has none. An undefined fault means
// the import is allowed: live may import library, but not the other way round.
test.each([
  ['model/layer.ts', 'draw/surface', 'looks up: ask for it by a topic or by actions'],
  ['library/scenes/library.ts', 'live/take', 'looks up: ask for it by a topic or by actions'],
  ['live/take.ts', 'library/scenes/library', undefined],
  ['views/home/card.ts', 'views/worship/deck', 'views never import one another'],
  ['views/home/catalogue/card.ts', 'views/home/monitors', undefined],
  ['host/windows.ts', 'state/store', 'imports host, rooms, model alone'],
  [
    'phones/remote/remote.ts',
    'state/actions',
    'imports phones, model, styles, ui/controls/typed, ui/controls/press-once, ui/lists/refuse-strays alone',
  ],
  ['pages/remoto.ts', 'phones/remote/remote', undefined],
  ['views/home/card.ts', 'phones/remote/remote', 'phones have pages of their own'],
  ['live/output-windows.ts', 'host/windows', 'pages reach the host by its bridge'],
  ['draw/surface.ts', 'testing/about', 'only tests import what is there for tests'],
])('%s importing #%s: %s', (file, imported, fault) => {
  expect(faultOf(file, imported)).toBe(fault)
})

// Relative paths are resolved from model/scenes, so '../../live/take' and '#live/take' give the
// same result. An extension that is written stays, and a package such as lit-html gives an empty
// list.
test.each([
  ["import { a } from '#live/take'", 'live/take'],
  ["import {\n  a,\n} from '../../live/take'", 'live/take'],
  ["import '../../views/home/home.css'", 'views/home/home.css'],
  ["export * from '../../live/take'", 'live/take'],
  ["export { a } from '#live/take'", 'live/take'],
  ["const a = await import('../../live/take')", 'live/take'],
  ["import(\n  /* @vite-ignore */ '#live/take'\n)", 'live/take'],
  ["new Worker(new URL('../../live/work.ts', import.meta.url))", 'live/work.ts'],
  ["import { b } from './neighbour'", 'model/scenes/neighbour'],
  ["import { html } from 'lit-html'", undefined],
])('%j in model/scenes imports %s', (text, imported) => {
  expect(importsOf('model/scenes/layer.ts', text)).toEqual(imported ? [imported] : [])
})

// The exported name counts, even behind an alias or a namespace. In the last row takeScene comes
// from ui, so only `a` is used of live.
test.each([
  ["import { takeScene, type A } from '#live/switcher/take'", 'takeScene'],
  ["import {\n  takeScene,\n} from '../../live/switcher/take'", 'takeScene'],
  ["import { takeScene as take } from '#live/switcher/take'", 'takeScene'],
  ["import * as switcher from '#live/switcher/take'\nswitcher.takeScene(press)", 'takeScene'],
  ["export { takeScene } from '#live/switcher/take'", 'takeScene'],
  ["import { a } from '#live/a'\nimport { takeScene } from '#ui/b'\nactions.takeScene?.(press)", 'a'],
])('%j in a view uses %s of live', (text, name) => {
  const used = usedOfLive('views/home/card.ts', text)
  expect(used).toContain(name)
  // Without this, the last row would pass even if takeScene were wrongly reported beside `a`.
  expect(used.includes('takeScene')).toBe(name === 'takeScene')
})

// A comparison with === is no assignment, a longer name such as presetsShown is another field, and
// the value may start on the next line.
test.each([
  ['state.presets = []', true],
  ['state.presets =\n    before.length > 0 ? before : []', true],
  ['if (state.presets === before) return', false],
  ['state.presetsShown = []', false],
])('%j sets the presets: %s', (text, expected) => {
  expect(isSetIn(text, 'presets')).toBe(expected)
})
