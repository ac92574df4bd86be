/*
 * Runs the booted app in a browser page and checks what the studio does to the state, the store
 * and the messages that another window hears. The app is booted once; before each test two
 * overlays are put into the state and the name field is awaited, so each test starts with 'Aviso'
 * chosen and drawn. State, store and modules are shared by all tests, so whatever beforeEach does
 * not set can carry over from one to the next.
 */
import { pressedHere } from '#state/press'
import '#styles/console.css'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { boot } from '#app/boot'
import { editOverlay } from '#live/editor/edit-overlay'
import { toggleOverlayLiveNow } from '#live/switcher/overlays'
import type { StateUpdate } from '#model/desk/messages'
import { createBaseSolidLayer, createLayerObject } from '#model/scenes/layer-factory'
import { linesOfOverlay } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { getLiveCountdownElapsedSec, setLiveCountdownElapsedSec } from '#state/countdown'
import { raise } from '#state/hub'
import { loadState } from '#state/load-state'
import { save } from '#state/save'
import { state } from '#state/state'
import { store } from '#state/store'
import { heard, heardTypes } from '#testing/other-window'

/**
 * The plate has to be the last layer, because plateOf takes it from there. The name equals the id,
 * so 'Aviso' serves for editOverlay as well as for named.
 */
const overlay = (id: string, ...textItems: PlacaTextItem[]): ScenePreset => ({
  id,
  name: id,
  isOverlay: true,
  streamFormatMode: 'sth_gone',
  palette: ['#000000', '#111111', '#222222', '#333333'],
  layers: [createBaseSolidLayer(), { ...createLayerObject('placas', 'placa_text', ''), textItems }],
})

beforeAll(async () => {
  // Set before boot, because the inspector opens its first fold only from an inner height of 900;
  // the palette button that a test clicks lies in that fold.
  await page.viewport(1600, 1000)
  boot()
})

beforeEach(async () => {
  state.presets = [
    overlay('Reloj', { id: 'c', isClock: true, clockSec: 600 }),
    overlay('Aviso', { id: 'a', text: 'Uno' }, { id: 'b', text: 'Dos' }, { id: 'c', text: 'Tres' }),
  ]
  state.activeOverlayIds = []
  raise('presets')
  editOverlay('Aviso')
  // The field is drawn some time after the choice. Without this wait a test could type into the
  // field while it still shows the overlay of the test before.
  await expect.poll(() => byId<HTMLInputElement>('ovStudioNameInput')?.value).toBe('Aviso')
})

/**
 * The cast hides that an element can be missing, hence the ?. in the poll above.
 */
const byId = <E extends HTMLElement>(id: string) => document.getElementById(id) as E
const named = (name: string) => state.presets.find((each) => each.name === name) as ScenePreset
const plateOf = (name: string) => named(name).layers.at(-1)
/**
 * Looked up at each call, so that a line is found again after the list has been redrawn. The index
 * starts at 0.
 */
const line = (index: number) => document.querySelectorAll<HTMLElement>('.text-line')[index] as HTMLElement
const open = (index: number) => userEvent.click(line(index).querySelector('.line-more') as Element)

/**
 * One step of a drag: input without change, so the control does not count as let go. The value is
 * set first, because listeners read it from the element.
 */
function drag(id: string, value: string): void {
  byId<HTMLInputElement>(id).value = value
  byId(id).dispatchEvent(new Event('input', { bubbles: true }))
}

async function told(): Promise<StateUpdate | undefined> {
  await heardTypes()
  // Several updates may have been heard; only the newest shows the state after the last step.
  return heard.findLast((message): message is StateUpdate => message.type === 'STATE_UPDATE')
}

test('a countdown plate is made while another countdown runs in the hall, and then takes its place', async () => {
  toggleOverlayLiveNow(pressedHere(), 'Reloj')
  // Marks the running countdown, so that a restart caused by the edits below would show as a
  // number under 100 in the check before the launch.
  setLiveCountdownElapsedSec(100)
  await userEvent.click(byId('ovStudioNewBtn'))
  await userEvent.fill(byId('ovStudioNameInput'), 'Faltan')
  await open(0)
  await userEvent.click(line(0).querySelector('[type=checkbox]') as Element)
  await userEvent.fill(line(0).querySelector('[type=number]') as Element, '90')
  await open(1)
  expect(line(1).querySelector('[type=checkbox]')).toBeDisabled()
  await userEvent.selectOptions(byId('ovStudioStreamFmtSelect'), 'corner_badge')
  await userEvent.click(document.querySelector('[data-ov-badge-corner=top_right]') as Element)
  expect(getLiveCountdownElapsedSec()).toBeGreaterThanOrEqual(100)

  await userEvent.click(byId('ovStudioToggleLiveBtn'))
  const { id } = named('Faltan')
  const update = await told()
  // Only the new id is left: launching this plate took 'Reloj' off the air.
  expect(update).toMatchObject({ activeOverlayIds: [id], countdownSync: { paused: false } })
  // The old countdown stood at 100 or more, so a value below 50 shows that the new one began
  // afresh.
  expect(update?.countdownSync.elapsedSec).toBeLessThan(50)
  const stored = loadState(store).presets.find((each) => each.id === id) as ScenePreset
  // The stored preset and the one that was sent must agree, and the form must stand on the preset
  // as well as on its plate.
  for (const shown of [stored, update?.presets.find((each) => each.id === id)]) {
    expect(shown).toMatchObject({ streamFormatMode: 'corner_badge' })
    expect(shown?.layers.at(-1)).toMatchObject({
      streamFormatMode: 'corner_badge',
      streamBadgeCfg: { corner: 'top_right' },
      textItems: [{ isClock: true, clockSec: 90 }, { isClock: false }],
    })
  }
  await expect.element(byId('ovStudioToggleLiveBtn')).toHaveTextContent('🔴 EN AIRE (Clic para Apagar)')
})

test('a control changes its own field, in the hall with each step and in the store when it is let go', async () => {
  // A save that still waits would take the drag along.
  await save('presets')
  const before = plateOf('Aviso')
  drag('ovBoxPadSlider', '40')
  // The whole plate is compared: the padding is 40 and the other fields are those of before.
  expect(plateOf('Aviso')).toEqual({ ...before, blockBoxPad: 40 })
  expect(named('Aviso').streamFormatMode).toBe('sth_gone')
  await expect.poll(() => byId('ovBoxPadVal').textContent).toBe('40px')
  // Loads from the store at each call, since the state already holds 40 during the drag.
  const padding = () =>
    loadState(store)
      .presets.find(({ name }) => name === 'Aviso')
      ?.layers.at(-1)?.blockBoxPad
  expect(padding()).not.toBe(40)
  byId('ovBoxPadSlider').dispatchEvent(new Event('change', { bubbles: true }))
  expect(padding()).toBe(40)
})

test('a double click on ✕ removes one line', async () => {
  // After the first click the next line may lie under the pointer. If the second click counted
  // too, only 'Tres' would be left.
  await userEvent.dblClick(line(0).querySelector('.line-remove') as Element)
  expect(linesOfOverlay(named('Aviso')).map(({ text }) => text)).toEqual(['Dos', 'Tres'])
})

test('the first palette is the second one, and the first line stands out', async () => {
  // The index starts at 0 and is advanced before it is used, so the first press applies entry 1.
  // It lives in the palette module: a press in an earlier test would shift the colours expected
  // here.
  await userEvent.click(byId('ovShufflePaletteBtn'))
  expect(named('Aviso').palette).toEqual(['#120c05', '#2b1b08', '#fbbf24', '#fef3c7'])
  expect(plateOf('Aviso')).toMatchObject({ blockBoxColor: '#120c05', blockBorderColor: '#fbbf24' })
  expect(linesOfOverlay(named('Aviso')).map(({ color }) => color)).toEqual(['#fef3c7', '#fbbf24', '#fbbf24'])
})

test('what the studio needs is made when an overlay is chosen; on air nobody reads the sample texts', async () => {
  // A base layer only, with neither plate nor palette. The two overlays differ just in being on
  // air, which is why 'x' gets two sample lines and 'y' none.
  const bare = { id: 'x', name: 'x', isOverlay: true, layers: [createBaseSolidLayer()] }
  state.presets = [bare, { ...bare, id: 'y', name: 'y' }]
  state.activeOverlayIds = ['y']
  editOverlay('x')
  editOverlay('y')
  expect([linesOfOverlay(named('x')).length, linesOfOverlay(named('y')).length]).toEqual([2, 0])
  expect(named('x').palette).toHaveLength(4)
})

test('an overlay that was deleted elsewhere stays away, and the next one is shown', async () => {
  const name = byId<HTMLInputElement>('ovStudioNameInput')
  state.presets = state.presets.filter((each) => each.name !== 'Aviso')
  // The field still belongs to the overlay that has just been taken out of the state, so this text
  // is meant for an id that is gone. It must neither bring 'Aviso' back nor rename 'Reloj'.
  drag('ovStudioNameInput', 'Otro')
  expect(state.presets.map((each) => each.name)).toEqual(['Reloj'])
  await expect.poll(() => name.value).toBe('Reloj')
})
