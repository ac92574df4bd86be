/*
 * Plays phones against rooms kept in memory and checks what a room's rundown holds once their
 * changes have crossed. A phone is a closure around one KnownRundown value, which every step,
 * request and reply replaces with a new one. A press only changes that value; sending passes the
 * whole record to the room, and a refusal brings back what stands there, on which the phone's own
 * steps are done again. The order in which phones press, read and send makes each case, so those
 * lines can't be rearranged.
 */
import { expect, test } from 'vitest'
import {
  type ProductionRundownState,
  type ProductionStep,
  productionAtStart,
} from '#model/production/production-records'
import {
  addRundownItem,
  deleteRundownItem,
  moveRundownItem,
  updateRundownCustomField,
} from '#model/production/rundown-operations'
import {
  adjustCustomMinutes,
  forTimerIn,
  nextCue,
  selectCue,
  toggleTimerPlayPause,
} from '#model/production/timer-operations'
import { computeActiveTimerInfo } from '#model/production/timer-readout'
import { keepRoom } from '#rooms/keep-room'
import { isUnsent, notYetKnown, requestOf, withRequest, withStep, withStored, withTaken } from './own-steps'

/**
 * Fixed, so that the clock readings come out the same on every run.
 */
const NOW = 1_800_000_000_000
const typed = { title: 'Anuncios', hours: '0', minutes: '5', seconds: '0', isFixed: false, time: '' }
const add =
  (id: string): ProductionStep =>
  (before) =>
    addRundownItem(before, id, { ...typed, title: id }, {})

/** A room with blocks a, b and c, and phones that have read it. */
function openRoom() {
  // Nothing is read from storage and nothing written, so each room starts without a rundown and
  // shares none with other tests.
  const room = keepRoom({ read: () => undefined, write: () => {} })
  // The answer goes through JSON as it would over a network: a phone gets a copy of its own,
  // without the fields that are undefined.
  const ask = (action: string, body = {}) => JSON.parse(JSON.stringify(room.answer(action, body)))
  ask('update_production', { payload: ['a', 'b', 'c'].reduce((before, id) => add(id)(before), productionAtStart()) })
  const stored = (): ProductionRundownState => ask('get').production.payload

  function phone() {
    let known = withStored(notYetKnown(productionAtStart()), ask('get').production)
    // The raised count must be stored before the request is built. It marks the steps that go out
    // for the first time, and by that mark a later reply tells which of them the room has.
    const request = () => {
      known = withRequest(known)
      return requestOf(known)
    }
    return {
      record: () => known.record,
      press: (step: ProductionStep) => (known = withStep(known, step)),
      read: () => (known = withStored(known, ask('get').production)),
      // The room gets the request but `known` learns nothing of the reply, so the steps stay in
      // `own` with the count they first went out with.
      sendWithoutAnswer: () => ask('update_production', request()),
      /** Until nothing is left. Answers how often that was. */
      send(): number {
        let requests = 0
        // The limit of 9 ends the loop if a room keeps refusing; the test then fails instead of
        // hanging.
        for (; isUnsent(known) && requests < 9; requests++) {
          const sent = request()
          const reply = ask('update_production', sent)
          known = reply.ok ? withTaken(known, sent, reply.productionUpdatedAt) : withStored(known, reply.production)
        }
        return requests
      },
    }
  }
  return {
    ask,
    stored,
    phone,
    ids: () =>
      stored()
        .rundown.map(({ id }) => id)
        .join(' '),
  }
}

test('who starts the clock and who adds a block at the same moment both have their way', () => {
  const { phone, stored, ids } = openRoom()
  const [sound, lights] = [phone(), phone()]
  sound.press((before) => toggleTimerPlayPause(before, NOW))
  lights.press(add('d'))
  lights.press((before) => moveRundownItem(before, 'd', -1))
  lights.send()
  // Both phones read the same stamp and lights sent first. The first request of sound is therefore
  // refused, its start is done again on the rundown with d, and the second request is taken.
  expect(sound.send()).toBe(2)
  expect(ids()).toBe('a b d c')
  // Block a lasts 5 minutes, so 10 seconds after the start 4:50 are left.
  expect(computeActiveTimerInfo(stored(), NOW + 10_000).text).toBe('00:04:50')
  lights.read()
  expect(lights.record()).toEqual(sound.record())
})

test('what the room took counts once, also when its answer was lost and others have gone on from there', () => {
  const { phone, stored, ids } = openRoom()
  const [sound, lights] = [phone(), phone()]
  sound.press(add('d'))
  sound.press((before) => adjustCustomMinutes(before, 1))
  sound.sendWithoutAnswer()
  sound.press(add('e'))
  sound.sendWithoutAnswer()
  lights.read()
  lights.press((before) => deleteRundownItem(before, 'd'))
  lights.send()
  // This request is refused because lights has replaced the rundown. The reply names the last
  // count taken from this phone, and withStored drops the steps sent up to then, so d isn't added
  // a second time.
  sound.send()
  expect(ids()).toBe('a b c e')
  // 5 minutes and the added one make 360 seconds; a minute counted twice would give 420.
  expect(stored().timer.remainingSec).toBe(360)
})

// Each row gives a name, the slow step built from what its phone saw, the fast step, and the
// expected fields. In the first row both press "next" at block 0: tied to the timer it saw, the
// slow one changes nothing when it is done again, so the index is 1 and not 2. In the last row b
// moves down to make a c b, and the lookup by id then finds it at index 2.
test.each<[string, (seen: ProductionRundownState) => ProductionStep, ProductionStep, object]>([
  ['"next" moves on once', (seen) => forTimerIn(seen, nextCue), nextCue, { activeIndex: 1 }],
  [
    'a start is not that of another block',
    (seen) => forTimerIn(seen, (before) => toggleTimerPlayPause(before, NOW)),
    nextCue,
    { activeIndex: 1, timer: { status: 'stopped' } },
  ],
  [
    'a text goes with its block',
    () => (before) => updateRundownCustomField(before, 'b', 'col-area', 'Coro'),
    (before) => deleteRundownItem(before, 'b'),
    { rundown: [{ id: 'a' }, { id: 'c' }] },
  ],
  [
    'a block that was moved is the one that runs',
    () => (before) =>
      selectCue(
        before,
        before.rundown.findIndex(({ id }) => id === 'b'),
        NOW,
      ),
    (before) => moveRundownItem(before, 'b', 1),
    { activeIndex: 2, timer: { status: 'running' } },
  ],
])('%s, when somebody else was faster', (_, slow, fast, expected) => {
  const { phone, stored } = openRoom()
  const [first, second] = [phone(), phone()]
  // The slow step is pressed before the fast one is sent, so it is built on the old rundown and
  // has to be done again on the new one.
  second.press(slow(second.record()))
  first.press(fast)
  first.send()
  second.send()
  expect(stored()).toMatchObject(expected)
})

test('a block for which there is no room any more holds up nothing else', () => {
  const { phone, ask, stored } = openRoom()
  const sound = phone()
  sound.press(add('d'))
  sound.press((before) => ({ ...before, autoContinue: true }))
  // With 500 blocks in the room, adding d is left out when the steps are done again, while the
  // step for autoContinue still goes through.
  const rundown = Array.from({ length: 500 }, (_, index) => ({ id: `${index}`, title: 'X' }))
  ask('update_production', { payload: { ...stored(), rundown } })
  sound.send()
  expect(stored()).toMatchObject({ autoContinue: true, rundown: { length: 500 } })
})

test('a room that has lost its rundown gets it back with the next change', () => {
  const [before, after] = [openRoom(), keepRoom({ read: () => undefined, write: () => {} })]
  const known = withStored(notYetKnown(productionAtStart()), before.ask('get').production)
  const refused = withRequest(withStep(known, add('d')))
  const reply = after.answer('update_production', requestOf(refused))
  // The empty room has no payload to give back, so withStored keeps the record and only sets the
  // stamp to null. The next request then claims to replace nothing, and the room takes it.
  const again = withStored(refused, reply?.production)
  expect(after.answer('update_production', requestOf(again))).toMatchObject({ ok: true })
  expect(again.record.rundown).toHaveLength(4)
})
