/*
 * Takes decks on air, steps, sorts and deletes them, and checks both the state and what other
 * windows receive. Messages to the other window gather in heard, and heardTypes is awaited before
 * they are read. State and actions are shared by the tests: beforeEach resets just the decks, the
 * selection and the live deck, so a test that swaps the deck actions or the console's role puts
 * them back itself.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { deletePresentationDeckFromIdb, savePresentationDeckToIdb } from '#library/decks/deck-store'
import { selectDeck } from '#library/decks/decks'
import { goesOnAir } from '#live/switcher/off-air'
import { askMainConsole } from '#live/windows/ask-main'
import { joinLiveSync } from '#live/windows/control-windows'
import type { PresAhead, PresSync } from '#model/desk/messages'
import { livePresentationAtStart, type PresentationDeck } from '#model/media/media-records'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { on } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { heard, heardTypes, otherWindow } from '#testing/other-window'
import { closeLivePresentation } from './close'
import { deleteDeck, moveSlide, setSlideNotes } from './edit-deck'
import { goLiveWithPresentation } from './go-live'
import { setDeckLook } from './look'
import { offerDeckActions, startDecks } from './start-decks'
import { jumpToPresentationSlide, stepPresentationSlide } from './step'
import { emitLivePresentationSync, tellPreparedSlide } from './tell'
import { withDeckOf } from './with-deck'

/**
 * One slide for each letter: "abc" gives three slides whose pictures hold the letters a, b and c,
 * so a test can tell by the text which slide it sees. The index of a slide starts at 1, while
 * slideIdx counts from 0.
 */
const deck = (id: string, slides: string): PresentationDeck => ({
  id,
  title: `Clase ${id}`,
  kindBadge: 'PDF',
  createdAt: 1,
  slideCount: slides.length,
  slides: [...slides].map((text, index) => ({
    index: index + 1,
    label: text,
    dataUrl: `data:image/jpeg;base64,${btoa(text)}`,
  })),
})

const events: string[] = []
// Kept as "event title slide", with the slide left out where the event has none, as on closing.
onAutomationEvent((event, { name, slide }) => events.push(`${event} ${name}${slide ? ` ${slide}` : ''}`))

offerDeckActions()

beforeEach(async () => {
  // Lets messages of the test before arrive first, so that they don't land in the emptied list.
  await heardTypes()
  heard.length = 0
  events.length = 0
  Object.assign(state, {
    presentationsDb: [deck('A', 'abc'), deck('B', 'xy')],
    selectedPresentationId: 'A',
    pvwPresentationSlideIdx: 0,
    livePresentationState: livePresentationAtStart(),
  })
})

afterEach(() => {
  // Comes before the real timers return, as an interval made by the fake clock has to be cleared
  // by it too.
  closeLivePresentation(true)
  vi.useRealTimers()
})

/** The letter of the slide on air, as other windows load it. */
async function seenInHall(): Promise<string | undefined> {
  await heardTypes()
  const seen = heard.findLast((message): message is PresSync => message.type === 'PRES_SYNC')?.state
  return seen?.active ? (await fetch(seen.curSlideUrl)).text() : undefined
}

/**
 * Reads the letter straight from the state, without messages, so it also works under fake timers.
 */
const onAir = () => atob(state.livePresentationState.curSlideUrl.split(',')[1] ?? '')

test('a deck goes on air, moves up to its last slide, gives way to another, and leaves', async () => {
  const closeLiveWorshipSong = vi.fn()
  Object.assign(actions, { closeLiveWorshipSong })
  state.liveWorshipState = { ...liveWorshipAtStart(), active: true }
  expect(goLiveWithPresentation(pressedHere(), 'A', 1)).toBe(true)
  expect(closeLiveWorshipSong).toHaveBeenCalledWith(expect.anything(), { skipLogo: true })
  expect(await seenInHall()).toBe('b')
  // The deck as a whole fades in, so its first slide needs no fade of its own.
  expect(state.livePresentationState).toMatchObject({ alpha: 0.02, slideFadeAlpha: 1, totalSlides: 3 })

  stepPresentationSlide(pressedHere(), 1)
  // Already on the last slide: c stays, and the events below show no second step.
  stepPresentationSlide(pressedHere(), 1)
  expect(await seenInHall()).toBe('c')
  expect(state.livePresentationState.slideFadeAlpha).toBe(0.02)

  // Stands for a deck in the middle of its fade. The deck that replaces it goes on from 0.7 and
  // doesn't start again at 0.02.
  state.livePresentationState = { ...state.livePresentationState, alpha: 0.7 }
  goLiveWithPresentation(pressedHere(), 'B')
  expect(await seenInHall()).toBe('x')
  expect(state.livePresentationState).toMatchObject({ alpha: 0.7, slideFadeAlpha: 1 })

  closeLivePresentation()
  closeLivePresentation()
  // For the other windows a closing deck is off already, though it is still active in the state.
  // The second close adds no event.
  expect(await seenInHall()).toBeUndefined()
  expect(state.livePresentationState).toMatchObject({ active: true, closing: true })
  expect(events).toEqual([
    'on_pres_start Clase A 2',
    'on_pres_slide Clase A 3',
    'on_pres_start Clase B 1',
    'on_pres_close Clase B',
  ])
})

test('without a deck on air the steps move in the preview, and a deck without slides stays off', () => {
  // Deck A has three slides, so the preview goes from 0 to 1, and the step by 5 stops at 2.
  expect([stepPresentationSlide(pressedHere(), 1), stepPresentationSlide(pressedHere(), 5)]).toEqual([true, true])
  expect(state.pvwPresentationSlideIdx).toBe(2)
  // Without a deck named and none on air, a jump is refused; the next one names B and puts it on
  // air.
  expect(jumpToPresentationSlide(pressedHere(), 1)).toBe(false)
  expect(state.livePresentationState.active).toBe(false)
  expect(jumpToPresentationSlide(pressedHere(), 1, 'B', true)).toBe(true)
  expect(onAir()).toBe('y')
  // An unknown deck is refused and leaves the one on air alone.
  expect(goLiveWithPresentation(pressedHere(), 'deleted')).toBe(false)
  expect(onAir()).toBe('y')
  state.presentationsDb = []
  expect([goLiveWithPresentation(pressedHere(), ''), stepPresentationSlide(pressedHere(), 1)]).toEqual([false, false])
})

test('a deck that moves by itself goes round; steps by hand leave its time alone, and closing ends it', () => {
  vi.useFakeTimers()
  setDeckLook({ autoAdvanceSec: 5, transType: 'cut' })
  goLiveWithPresentation(pressedHere(), 'A')
  // The timer fires at 5, 10 and 15 seconds. The step by hand at 3 seconds shows b, and the timer
  // moves on to c at 5. Had the step started the count anew, b would still be there.
  const slides = [3000, 2000, 5000, 5000].map((milliseconds) => {
    if (milliseconds === 2000) stepPresentationSlide(pressedHere(), 1)
    vi.advanceTimersByTime(milliseconds)
    return onAir()
  })
  expect(slides).toEqual(['a', 'c', 'a', 'b'])
  closeLivePresentation()
  // Long enough for four more turns, had the timer gone on.
  vi.advanceTimersByTime(20_000)
  expect(onAir()).toBe('b')
})

test('the slide on air stays while the deck is sorted, and the next one is the one that follows now', async () => {
  goLiveWithPresentation(pressedHere(), 'A', 1)
  // The order is now b, a, c: b stays on air at place 0, and a follows it.
  await moveSlide('A', 1, 0)
  expect([await seenInHall(), state.livePresentationState.slideIdx]).toEqual(['b', 0])
  await setSlideNotes('A', 0, ' Leer ')
  expect(state.livePresentationState.notes).toBe('Leer')
  stepPresentationSlide(pressedHere(), 1)
  expect(await seenInHall()).toBe('a')
})

test('windows load the slide that waits in preview while the presentations are on show', async () => {
  state.homeCenterSubTab = 'presentations'
  tellPreparedSlide()
  selectDeck('B', 1)
  tellPreparedSlide()
  // Nothing has changed since the last call, so three calls give two messages.
  tellPreparedSlide()
  state.homeCenterSubTab = 'presets'
  expect(await heardTypes()).toEqual(['PRES_AHEAD', 'PRES_AHEAD'])
  const { slideUrl } = heard.at(-1) as PresAhead
  expect(await (await fetch(slideUrl)).text()).toBe('y')
})

test('the second console has the deck on air stepped, and moves its own preview while there is none', async () => {
  joinLiveSync()
  const shown = { ...state.livePresentationState, active: true, presId: 'B' }
  // The actions offered below for the second console replace these, which the end of the test puts
  // back.
  const here = { ...actions }
  state.IS_COMPANION_CONTROL_WIN = true
  offerDeckActions()
  askMainConsole()
  actions.stepPresentationSlide?.(pressedHere(), 1)
  expect(state.pvwPresentationSlideIdx).toBe(1)
  otherWindow.postMessage({ type: 'PRES_SYNC', state: shown } satisfies PresSync)
  await heardTypes()
  // Leaves just what the next two calls send.
  heard.length = 0
  actions.stepPresentationSlide?.(pressedHere(), 1)
  actions.jumpToPresentationSlide?.(pressedHere(), 2)
  await heardTypes()
  // The step goes to the main console as a request. The jump names no deck and moves the preview
  // here to 2, while the slide on air stays at 0.
  expect(heard).toMatchObject([{ cmd: 'ask', action: 'stepPresentationSlide', args: [1] }])
  expect(state).toMatchObject({ pvwPresentationSlideIdx: 2, livePresentationState: { presId: 'B', slideIdx: 0 } })
  state.IS_COMPANION_CONTROL_WIN = false
  Object.assign(actions, here)
})

test('a deck that the second console still reads does not come after what was pressed since', async () => {
  const here = { ...actions }
  onTestFinished(async () => {
    Object.assign(actions, here)
    await deletePresentationDeckFromIdb('late')
  })
  await savePresentationDeckToIdb(deck('late', 'ab'))
  askMainConsole()
  // Taken before the deck is read from the store. The request carries this time, not the time at
  // which reading ended.
  const press = pressedHere()
  withDeckOf(press, { id: 'late' }, ({ id }) => actions.goLiveWithPresentation?.(press, id))
  await vi.waitFor(async () => expect(await heardTypes()).toContain('COMPANION_CMD'))
  expect(heard).toContainEqual(expect.objectContaining({ action: 'goLiveWithPresentation', at: press.at }))
  // A later press puts text on air, so the deck of the older press is refused, while a fresh press
  // may still start one.
  goesOnAir(pressedHere(), 'text')
  expect([press, pressedHere()].map((each) => goLiveWithPresentation(each, 'A'))).toEqual([false, true])
})

test('a deck that is deleted leaves the air at once', async () => {
  goLiveWithPresentation(pressedHere(), 'A')
  await deleteDeck('A')
  expect(await seenInHall()).toBeUndefined()
  // Deleting doesn't wait for a fade, and the selection passes to the deck that is left.
  expect(state.livePresentationState).toMatchObject({ active: false, alpha: 0 })
  expect(state.selectedPresentationId).toBe('B')
})

test('after a crash the windows go on showing the slide, which the console finds in its deck before it reads the others', async () => {
  for (const stored of state.presentationsDb) await savePresentationDeckToIdb(stored)
  // As after a restart: the decks are stored, but none is in memory yet.
  state.presentationsDb = []
  const decksWhenTold: number[] = []
  on('decks', () => decksWhenTold.push(state.presentationsDb.length))
  state.livePresentationState = { ...state.livePresentationState, active: true, presId: 'A', slideIdx: 1 }
  emitLivePresentationSync()
  // While the deck can't be found nothing is sent, so the windows keep the slide they have.
  expect(await heardTypes()).toEqual([])
  await startDecks()
  expect(await seenInHall()).toBe('b')
  // The first notice comes with one deck loaded, the one on air, before the rest are read.
  expect(decksWhenTold[0]).toBe(1)
  expect(state.presentationsDb.map(({ id }) => id)).toEqual(['A', 'B'])

  // No deck C is stored, so what was on air can't be brought back and the windows are told that it
  // is off.
  Object.assign(state, { presentationsDb: [], livePresentationState: { ...state.livePresentationState, presId: 'C' } })
  await startDecks()
  expect(await seenInHall()).toBeUndefined()
})
