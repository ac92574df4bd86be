/*
 * Installs style packs and compares what state holds afterwards. A pack given as an object or as
 * text goes straight to installParsedZolvapackObject, while an exported file passes through
 * readStylePack and its result goes to installPack. Records are matched by id, which is why the
 * cases cover repeated installs and a scene that changes its kind. Installing writes to the shared
 * state, so the lists compared here are set back before each case.
 */
import { beforeEach, expect, test } from 'vitest'
import { stylePackFile } from '#library/packs/export-pack'
import { getInstalledPacksMap } from '#library/packs/pack-stamps'
import { readStylePack } from '#library/packs/read-pack'
import { toggleOverlayLiveNow } from '#live/switcher/overlays'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { PINNED_EMPTY_ID } from '#model/scenes/scene'
import { DEFAULT_WORSHIP_THEMES } from '#model/songs/default-text-themes'
import { DEFAULT_STREAM_OUTPUT_CONFIG } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { installPack, installParsedZolvapackObject } from './install-pack'

beforeEach(() => {
  // The arrays are spread into new ones, so a change to a list in state does not reach the
  // defaults that later cases compare with.
  Object.assign(state, {
    presets: [...DEFAULT_PRESETS],
    folders: ['Todos'],
    worshipThemes: [...DEFAULT_WORSHIP_THEMES],
    streamTextThemes: [...DEFAULT_STREAM_TEXT_THEMES],
    streamOutputConfig: DEFAULT_STREAM_OUTPUT_CONFIG,
    activeOverlayIds: [],
  })
})

const idsOf = (records: readonly { id: string }[]) => records.map(({ id }) => id)

test('a pack lands in its folders, and a second time leaves one of each record', async () => {
  const pack = {
    id: 'alba',
    category: 'Mañana',
    presets: [{ id: 'a', name: 'A' }, { id: 'b', name: 'B', folder: 'Sol' }, { id: 'c' }],
    overlays: [{ id: 'o', name: 'O', layers: [] }],
    styles: [{ id: 't', name: 'T', folder: 'Letras' }],
    streamPresets: [{ id: 's', name: 'S', font: 'Inter' }],
    streamStyle: { subtitleSize: 44 },
  }
  const before = state.presets.length
  // The titles differ but the ids do not: two installs add three scenes (a, b and o), not six.
  for (const title of ['Primera', 'Segunda']) {
    const installed = await installParsedZolvapackObject({ ...pack, title })
    expect(installed).toEqual({ countP: 2, countO: 1, countT: 1, countS: 1, appliedStream: true, isKept: true })
  }
  expect(idsOf(state.presets).slice(0, 4)).toEqual([PINNED_EMPTY_ID, 'o', 'b', 'a'])
  expect(state.presets).toHaveLength(before + 3)
  expect(state.presets[1]).toMatchObject({ folder: 'Overlays Web', isOverlay: true })
  // The overlay came with no layers and receives a hidden base layer.
  expect(state.presets[1]?.layers[0]).toMatchObject({ isBase: true, visible: false })
  expect(state.folders).toEqual(['Todos', 'Mañana', 'Sol', 'Overlays Web'])
  expect(state.worshipThemes.at(-1)).toMatchObject({ id: 't', folder: 'Letras', refPos: 'bottom_center' })
  expect(state.worshipThemeFolders).toContain('Letras')
  expect(state.streamTextThemes.at(-1)).toMatchObject({ id: 's', bgMaskMode: 'none_transparent' })
  expect(state.streamOutputConfig).toEqual({ ...DEFAULT_STREAM_OUTPUT_CONFIG, subtitleSize: 44 })
  expect(getInstalledPacksMap().get('alba')).toBeGreaterThan(0)
})

test('what was exported comes back as it was', async () => {
  const ids = new Set([...idsOf(DEFAULT_PRESETS), ...idsOf(DEFAULT_WORSHIP_THEMES)])
  const file = stylePackFile({ title: 'Canción & Más', category: '', description: '', ids, withStream: true })
  // The ó, the ampersand with its spaces and the á each become one underscore, and the rest is in
  // lower case.
  expect(file.name).toMatch(/^pack_canci_n_m_s_\d{4}\.zolvapack\.json$/)
  // The fixed empty scene stands first and stays; the pack has to bring back the others.
  state.presets = DEFAULT_PRESETS.slice(0, 1)
  state.worshipThemes = []
  state.streamTextThemes = []
  await installPack(await readStylePack(file))
  const byId = (records: readonly { id: string }[]) => new Map(records.map((record) => [record.id, record]))
  expect(byId(state.worshipThemes)).toEqual(byId(DEFAULT_WORSHIP_THEMES))
  expect(byId(state.streamTextThemes)).toEqual(byId(DEFAULT_STREAM_TEXT_THEMES))
  expect(state.presets).toHaveLength(DEFAULT_PRESETS.length)
  // A scene without isOverlay comes back with an explicit false, so the default fills it in before
  // comparing.
  for (const { isOverlay = false, ...scene } of DEFAULT_PRESETS.slice(1))
    expect(byId(state.presets).get(scene.id)).toEqual({ ...scene, isOverlay })
})

test('an overlay on air that becomes a background leaves at once, and the fixed scene stays', async () => {
  const overlay = DEFAULT_PRESETS.find(({ isOverlay }) => isOverlay)
  toggleOverlayLiveNow(pressedHere(), overlay?.id ?? '')
  // Gives the overlay an alpha entry too, so that the case shows both this and its active id
  // going.
  state.overlayAlphas.set(overlay?.id ?? '', 1)
  const empty = state.presets[0]
  // The pack claims these marks for its scene, and the loop at the end checks that none of them
  // was taken over.
  const marks = { isPinnedEmpty: true, isMediaLoopPreset: true, linkedMediaLoopId: 'clip' }
  await installParsedZolvapackObject({
    presets: [
      { id: overlay?.id, name: 'Muro', ...marks },
      { id: PINNED_EMPTY_ID, name: 'Otro' },
    ],
  })
  expect(state.activeOverlayIds).toEqual([])
  expect(state.overlayAlphas.size).toBe(0)
  expect(state.presets[0]).toBe(empty)
  const installed = state.presets.find(({ id }) => id === overlay?.id)
  expect(installed).toMatchObject({ name: 'Muro', isOverlay: false })
  for (const mark of Object.keys(marks)) expect(installed).not.toHaveProperty(mark)
})

test('pictures come as large as outputs show them, and what is none is left out', async () => {
  const canvas = new OffscreenCanvas(6000, 3000)
  canvas.getContext('2d')?.fillRect(0, 0, 3000, 3000)
  const address = await new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    canvas.convertToBlob().then((blob) => reader.readAsDataURL(blob))
  })
  const layers = [
    { type: 'mod_png', pngDataUrl: address },
    { type: 'mod_png', pngDataUrl: 'data:text/html,<script>alert(1)</script>' },
    { type: 'gen_nothing', loopUrl: `data:video/mp4,${'x'.repeat(9_000_000)}` },
  ]
  const { presets } = await readStylePack(JSON.stringify({ presets: [{ id: 'p', name: '<b>P</b>', layers }] }))
  // A layer that the pack did not list comes first, so its own three start at index 1.
  const [, large, html, film] = presets[0]?.layers ?? []
  const image = Object.assign(new Image(), { src: large?.pngDataUrl })
  await image.decode()
  expect(image.naturalHeight).toBe(state.masterHeight)
  expect([html?.pngDataUrl, film?.loopUrl]).toEqual(['', ''])
})

// Text is parsed before it is judged, so a lone brace counts as damaged. The string of small
// records holds 2,000,001 of them, far above the half million in its message.
test.each<[string, unknown, string]>([
  ['a list', [], 'Formato .zolvapack.json inválido'],
  ['nothing', null, 'Formato .zolvapack.json inválido'],
  ['no JSON', '{', 'El archivo está dañado'],
  ['ten thousand scenes', { presets: Array(10_000).fill({ name: 'X' }) }, '10000 elementos'],
  ['millions of small records', `{"x":[${'{},'.repeat(2_000_000)}{}]}`, 'medio millón'],
  ['what the relay refuses', { ok: false, error: 'No está' }, 'No está'],
])('%s is refused, and changes nothing', async (_what, pack, reason) => {
  // Keeping the reference shows that a refusal leaves the very same array in place, not an equal
  // copy.
  const before = state.presets
  await expect(installParsedZolvapackObject(pack)).rejects.toThrow(reason)
  expect(state.presets).toBe(before)
})
