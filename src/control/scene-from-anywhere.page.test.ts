/*
 * Runs the real switcher actions on a small state and checks what ends up on air and in preview,
 * whether a phone, a favourite, another program, a second console or the operator pressed. Each
 * test starts with scene A in both places, fires its presses and then reads the state. A take
 * swaps the two places, so a press counted once too often shows as the old scene coming back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { takeOnAir } from '#live/switcher/take'
import { chance } from '#model/basics/chance'
import { nothingOnAir } from '#model/media/program-media'
import { actions } from '#state/actions'
import { type Press, pressedHere, pressedInSecond, pressedOutside } from '#state/press'
import { state } from '#state/state'
import { executeRemoteMobileCommand as tap } from './phones/commands'
import { executeExternalTrigger } from './verbs'

const scene = (id: string) => ({ id, name: id, layers: [] })
const song = {
  id: 's',
  title: 'Himno',
  bgPresetId: 'C',
  slides: [{ tag: '', text: 'Santo', isBlank: false, metaTags: {} }],
}

const take = () => actions.takePreviewToProgram?.(pressedHere())

beforeEach(() => {
  offerSwitcherActions()
  Object.assign(actions, { preparePresetInPreview })
  Object.assign(state, nothingOnAir(), {
    presets: [...['A', 'B', 'C'].map(scene), { ...scene('O'), isOverlay: true }],
    activeOverlayIds: [],
    programScene: scene('A'),
    liveProgramPresetId: 'A',
    songsDb: [song],
    events: [{ id: 'ev', name: '', items: [{ id: 'i', kind: 'preset', presetId: 'C', name: 'C' }] }],
    activeEventId: 'ev',
    extPresetAutoTake: true,
  })
  preparePresetInPreview('A')
})

// All rows lead to scene C: the setlist through the item of the active event, the song through its
// bgPresetId, the others by the id itself.
test.each<[string, () => void]>([
  ['the setlist on a phone', () => tap('setlist_trigger', { idx: 0 })],
  ['the song of a phone', () => tap('song_go_live', { id: 's' })],
  ['a favourite', () => triggerQuickFavoriteItem(pressedHere(), { uid: '', kind: 'preset', refId: 'C', name: '' })],
  ['another program', () => executeExternalTrigger(pressedOutside(), 'preset', 'C')],
  ['a cue', () => executeExternalTrigger(pressedOutside(), 'cue', 'C')],
])('%s brings a scene, and what is prepared comes with the next take', (_, fire) => {
  preparePresetInPreview('B', true)
  fire()
  expect([state.liveProgramPresetId, state.selectedPreviewPresetId]).toEqual(['C', 'B'])
  take()
  expect(state.liveProgramPresetId).toBe('B')
})

test('where nothing new is prepared, the scene that goes waits in preview', () => {
  tap('preset_live', { id: 'C' })
  // The second tap finds C on air already. It must not put C into preview over A, the scene that
  // went.
  tap('preset_live', { id: 'C' })
  expect([state.liveProgramPresetId, state.selectedPreviewPresetId]).toEqual(['C', 'A'])
})

test('a second console that takes what is on air while the operator takes another scene leaves hers there', () => {
  preparePresetInPreview('B', true)
  take()
  takeInSecond('A')
  expect(state.liveProgramPresetId).toBe('B')
})

const overlay = (press: Press) => actions.toggleOverlay?.(press, 'O')
const panic = (press: Press) => actions.panicCleanAllAndGoToLogo?.(press)
const takeB = (press: Press) => actions.takeScene?.(press, 'B')
const takeC = (press: Press) => actions.takeScene?.(press, 'C')

test.each([
  ['a scene and then another one', takeB, takeC, ['C']],
  ['the panic and then an overlay', panic, overlay, ['A', 'O']],
  ['an overlay and then the panic', overlay, panic, ['A']],
])('%s, the first one in the second console and heard late: the later one counts', (_, first, then, onAir) => {
  // The later press is handled first, and the one stamped 1 ms earlier comes after it. Going by
  // arrival, B would replace C in the first row and the panic would remove O in the second.
  const at = chance.monotonic()
  then({ ...pressedHere(), at: at + 1 })
  first(pressedInSecond(vi.fn(), { at }))
  expect([state.liveProgramPresetId, ...state.activeOverlayIds]).toEqual(onAir)
})

/**
 * Tests further up may use this constant, since their bodies run only after the whole module has
 * been evaluated.
 */
const takeInSecond = (id: string) => actions.takeScene?.(pressedInSecond(vi.fn()), id)

test.each([
  ['the second', [() => takeInSecond('B'), take]],
  ['the main one', [take, () => takeInSecond('B')]],
])('two consoles that take the same scene at once do so once, %s first', (_, presses) => {
  // With the first press B goes on air and A falls back to preview. If the operator's take then
  // counted as a second one, it would bring A back, so both orders must end with B and A.
  preparePresetInPreview('B', true)
  for (const press of presses) press()
  expect([state.liveProgramPresetId, state.selectedPreviewPresetId]).toEqual(['B', 'A'])
})

test('a busy console that comes late to its own click still knows that both took at once', async () => {
  preparePresetInPreview('B', true)
  // The takes of the tests before must be older.
  await new Promise((resolve) => setTimeout(resolve, 1600))
  // This press is 1500 ms old and the click below 1400 ms, so they lie 100 ms apart although both
  // are handled only now.
  actions.takeScene?.(pressedInSecond(vi.fn(), { at: chance.monotonic() - 1500 }), 'B')
  const click = new MouseEvent('click')
  // A constructed event carries the time of its making, so an own property covers the inherited
  // one. The take runs inside the listener while the click is being dispatched, and dispatchEvent
  // returns only when it is done.
  Object.defineProperty(click, 'timeStamp', { value: performance.now() - 1400 })
  addEventListener('click', take, { once: true })
  dispatchEvent(click)
  expect(state.liveProgramPresetId).toBe('B')
})

test('an operator and a phone that take at once do so once', () => {
  preparePresetInPreview('B', true)
  // Read before the operator's take, so the phone's tap still refers to what was on air then. Were
  // it obeyed, A would return from preview.
  const seen = takeOnAir()
  take()
  tap('take', { seen })
  expect(state.liveProgramPresetId).toBe('B')
  tap('take', { seen: takeOnAir() - 1 })
  expect(state.liveProgramPresetId).toBe('B')

  preparePresetInPreview('C', true)
  // Here the phone is up to date, so its tap brings C. The operator's take right behind it must
  // not swap B back.
  tap('take', { seen: takeOnAir() })
  take()
  expect(state.liveProgramPresetId).toBe('C')
})
