import { expect, test } from 'vitest'
import { faultOf, importsOf } from '../../scripts/check-layers.js'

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
