/*
 * Tests the layer card in a real page, from the input element to the state. open puts a new layer
 * on a base layer and draws; enter and choose act on the fields as a user would; each change is
 * written to the scene and drawn again, so the checks can read both the page and layer(). The
 * state is shared by the tests, so each one opens its own scene first.
 */
import { render } from 'lit-html'
import { afterEach, expect, test } from 'vitest'
import { editLayer, editScene, openScene, setLayer } from '#live/editor/edit-scene'
import type { Layer, LayerType } from '#model/scenes/layer'
import { createBaseSolidLayer, createLayerObject } from '#model/scenes/layer-factory'
import { getLiveCountdownElapsedSec, setLiveCountdownElapsedSec } from '#state/countdown'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import clipUrl from '#testing/clip.webm?url'
import pictureUrl from '#testing/picture.svg?url'
import { layerControls } from './layer-controls'

/**
 * Index 0 is the base layer. Read anew at each call, since a change may put another object in its
 * place.
 */
const layer = () => state.editorScene.layers[1] as Layer

/** The settings of a new layer, as they are after each change. */
function open(type: LayerType, fields: Partial<Layer> = {}): void {
  const added = { ...createLayerObject('fondos', type, ''), ...fields }
  openScene({ id: 'a', name: 'A', layers: [createBaseSolidLayer(), added] })
  draw()
}

function draw(): void {
  // Draws after each write, or the fields would still show the layer before the change.
  const change = (end: typeof setLayer) => (changes: Partial<Layer>) => {
    end(layer().id, changes)
    draw()
  }
  render(layerControls(layer(), { drag: change(editLayer), set: change(setLayer) }), document.body)
}

const field = (id: string) => document.getElementById(id) as HTMLInputElement

function enter(id: string, value: string | boolean): void {
  const input = field(id)
  if (typeof value === 'boolean') input.checked = value
  else input.value = value
  // Sends both events, as a control may listen to either: one while a value moves, one when it is
  // settled.
  for (const event of ['input', 'change']) input.dispatchEvent(new Event(event, { bubbles: true }))
}

async function choose(address: string, name: string): Promise<void> {
  const blob = await (await fetch(address)).blob()
  const files = [new File([blob], name, { type: blob.type })]
  // A script can't fill files with a plain list, so the property is put over it; configurable lets
  // a later choice on the same element replace it.
  Object.defineProperty(field('layer-file'), 'files', { value: files, configurable: true })
  field('layer-file').dispatchEvent(new Event('change'))
}

afterEach(() => {
  // Puts a plain scene back in the program, so that a video or countdown left there by one test
  // can't sway the next.
  state.programScene = { id: 'b', name: 'B', layers: [createBaseSolidLayer()] }
})

test('a colour of its own is used at once, and settings come and go with the style', () => {
  open('bg_curtains')
  expect(field('layer-groupWave').closest('label')?.hidden).toBe(true)
  enter('layer-curtainStyle', 'led_tubes')
  expect(field('layer-groupWave').closest('label')?.hidden).toBe(false)

  enter('layer-colour1', '#ff0000')
  expect(layer()).toMatchObject({ useCustomPalette: true, layerColors: ['#1e3a8a', '#ff0000', '#fef3c7'] })
  expect(field('layer-useCustomPalette').checked).toBe(true)
})

test('a stored 0 of the speed stays, one of a count is none, and an unknown choice reads as the first', () => {
  open('bg_aurora', { speed: 0, pillarCount: 0, blend: 'xor' })
  // Both are stored as 0, but only the count falls back to its usual value.
  expect(['speed', 'pillarCount'].map((name) => field(`layer-${name}Value`).textContent)).toEqual(['0x', '22'])
  expect(field('layer-blend').value).toBe('source-over')
  expect(layer().blend).toBe('xor')
})

test('an own flag stands in the layer, and what is no picture changes nothing', async () => {
  open('bg_flag_mesh')
  // The name ends in .png but the content is a video, so the name alone mustn't decide.
  await choose(clipUrl, 'Bandera.png')
  await expect.poll(statusHint).toContain('"Bandera.png"')
  expect(layer().countryCode).toBe('AR')
  await choose(pictureUrl, 'Bandera.svg')
  await expect.poll(() => layer().countryCode).toBe('CUSTOM')
  expect(layer().flagDataUrl).toMatch(/^data:image/)
})

test('a video that gives way to another one leaves the bank, unless a scene still shows it', async () => {
  state.videoLoopsBank = []
  open('gen_videoloop')
  const names = () => state.videoLoopsBank.map(({ name }) => name)
  for (const name of ['Mar', 'Alba', 'Luz']) {
    await choose(clipUrl, `${name}.webm`)
    await expect.poll(() => layer().name).toBe(`Loop · ${name}.webm`)
    // From here the program shows Alba. This holds only if later changes make a new scene instead
    // of altering this one.
    if (name === 'Alba') state.programScene = state.editorScene
  }
  // Mar went when Alba came, as no scene showed it; Alba stays for the program when Luz comes.
  await expect.poll(names).toEqual(['Alba', 'Luz'])
  expect(layer()).toMatchObject({
    loopUrl: state.videoLoopsBank[1]?.url,
    thumbDataUrl: expect.stringMatching(/^data:image/),
  })
})

test('a countdown that is edited begins anew, but never the one that the hall reads', () => {
  open('placa_text')
  setLiveCountdownElapsedSec(100)
  enter('item-isClock0', true)
  // Leaves room for time that passes between the change and the check.
  expect(getLiveCountdownElapsedSec()).toBeLessThan(10)

  // A copy of its own with the same ids, so the countdown edited below is also the one in the
  // program.
  state.programScene = structuredClone(state.editorScene)
  editScene({ name: 'Otra' })
  setLiveCountdownElapsedSec(100)
  enter('item-clockSec0', '60')
  expect(layer().textItems?.[0]).toMatchObject({ isClock: true, clockSec: 60 })
  // Starting anew would bring this near 0; the edit itself is still stored.
  expect(getLiveCountdownElapsedSec()).toBeGreaterThan(99)
})
