/*
 * Runs the rundown and timer operations as functions from one state to the next. The clock time
 * goes in as an argument, so no test waits or fakes a clock. States usually derive from `three`,
 * blocks of 5, 10 and 15 minutes; `read` then tells what a screen would show so many seconds after
 * `start`. Where an operation must leave a state or a timer alone, `toBe` demands the very same
 * object back, not just an equal one. The last test turns to what is accepted from outside.
 */
import { expect, test } from 'vitest'
import { type ProductionExtraTimer, type ProductionRundownState, productionAtStart } from './production-records'
import { takeableProduction } from './read-production'
import {
  addRundownItem,
  deleteCustomColumn,
  deleteRundownItem,
  moveRundownItem,
  quickAddPresetColumn,
  saveEditedCue,
} from './rundown-operations'
import {
  adjustCustomMinutes,
  nextCue,
  resetCurrentTimer,
  selectCue,
  toggleTimerPlayPause,
  updateStepMins,
} from './timer-operations'
import { computeActiveTimerInfo } from './timer-readout'

type State = ProductionRundownState

/**
 * Lies 400 ms past a whole second on purpose, so that the rounding takes part: a block of 300 s
 * begun here ends at 1_800_000_300_000, not 400 ms after that.
 */
const start = 1_800_000_000_400
const later = (seconds: number) => start + 1000 * seconds

const cue = (id: string, minutes: number) => ({ id, title: id.toUpperCase(), durationSec: 60 * minutes })
const three: State = { ...productionAtStart(), rundown: [cue('a', 5), cue('b', 10), cue('c', 15)] }
/**
 * Untidy as people type: spaces around the title, no seconds, a time without seconds. It has to
 * come out as "ORACIÓN", 300 s and "19:05:00".
 */
const typed = { title: ' oración ', hours: '0', minutes: '5', seconds: '', isFixed: true, time: '19:05' }
const read = (state: State, seconds = 0) => computeActiveTimerInfo(state, later(seconds))
/**
 * The block's own timer stays as it is beside the extra one, which counts down unless `extra` says
 * otherwise.
 */
const withExtra = (extra: Partial<ProductionExtraTimer>): State => ({
  ...three,
  extra: { ...three.extra, active: true, ...extra },
})

test('a countdown warns in its last minute, passes zero within a second and counts on', () => {
  const running = selectCue(three, 0, start)
  // The seconds stand on both sides of each change: with 300 s to go, 240 leaves exactly 60, where
  // the warning begins, and 300 leaves 0, which still warns and is not yet overtime.
  const texts = [239, 240, 299, 300, 301].map((seconds) => {
    const { text, isWarning, isOvertime } = read(running, seconds)
    return `${text}${isWarning ? ' warns' : ''}${isOvertime ? ' is over' : ''}`
  })
  expect(texts).toEqual(['00:01:01', '00:01:00 warns', '00:00:01 warns', '00:00:00 warns', '+00:00:01 is over'])
  // Paused 310 s after the start, the timer keeps -10 as its remaining seconds, so the reading no
  // longer depends on the clock. Going on at 400 puts the end at second 390, and at 405 it is 15 s
  // over.
  const paused = toggleTimerPlayPause(running, later(310))
  expect(read(paused, 9999)).toMatchObject({ text: '+00:00:10', isOvertime: true, status: 'paused' })
  expect(read(toggleTimerPlayPause(paused, later(400)), 405).text).toBe('+00:00:15')
})

test('without blocks the timer counts how long it runs', () => {
  // With nothing planned the remaining time is 0, so pressing play puts the end at the present
  // second and everything after it counts as overtime.
  const empty = productionAtStart()
  expect(read(empty)).toMatchObject({ label: 'SIN BLOQUE', nextLabel: 'Fin del evento', text: '00:00:00' })
  expect(read(toggleTimerPlayPause(empty, start), 1).text).toBe('+00:00:01')
})

test('a step moves the timer, running or not', () => {
  // Steps stay between 1 and 120 minutes, and text that is no number falls back to 1.
  expect(['0', 'x', '500'].map((step) => updateStepMins(three, step).stepMinutes)).toEqual([1, 1, 120])
  const running = updateStepMins(selectCue(three, 0, start), '2')
  // 300 s and a step of 120 make 420; after 60 s, 360 are left.
  expect(read(adjustCustomMinutes(running, 1), 60).text).toBe('00:06:00')
  // Starts again from `running` without the added step: 240 s are left at the pause, and one step
  // back leaves 120.
  const paused = toggleTimerPlayPause(running, later(60))
  expect(read(adjustCustomMinutes(paused, -1), 60)).toMatchObject({ text: '00:02:00', status: 'paused' })
})

test('an extra timer is read and driven in place of the block, until it is reset or a block is chosen', () => {
  const up = withExtra({ mode: 'countup', label: '', elapsedSec: 120 })
  // An empty label gives way to the usual one for counting up. The next block is still B, because
  // the extra timer doesn't move the current block.
  expect(read(up)).toMatchObject({ label: 'TIEMPO TRANSCURRIDO', nextLabel: 'B', text: '00:02:00', isExtra: true })
  // Five minutes off an elapsed 120 s would be -180; elapsed time stops at zero.
  expect(read(adjustCustomMinutes(updateStepMins(up, '5'), -1)).text).toBe('00:00:00')
  // Play sets the start back by the 120 s already counted, hence 150 s when 30 more have passed.
  const running = toggleTimerPlayPause(up, start)
  expect(read(running, 30).text).toBe('00:02:30')
  expect(read(adjustCustomMinutes(running, 1), 30).text).toBe('00:03:30')
  expect(read(toggleTimerPlayPause(withExtra({ remainingSec: 90 }), start), 30).text).toBe('00:01:00')
  // Reset applies to the extra timer while that is active, and the block's timer must come through
  // untouched.
  expect(resetCurrentTimer(running).timer).toBe(running.timer)
  expect([resetCurrentTimer(running), nextCue(running)].map(({ extra }) => extra.active)).toEqual([false, false])
})

test('the first block gets ready, later ones leave the timer alone', () => {
  const first = addRundownItem(productionAtStart(), 'new', typed, { 'col-area': ' Banda ', 'col-desc': ' ' })
  expect(first.rundown[0]).toMatchObject({
    title: 'ORACIÓN',
    durationSec: 300,
    fixedTime: '19:05:00',
    customFields: { 'col-area': 'Banda' },
  })
  // Adding to an empty rundown selects the new block, which loads its 300 s into the timer without
  // starting it.
  expect(first.timer.remainingSec).toBe(300)
  const running = toggleTimerPlayPause(first, start)
  expect(addRundownItem(running, 'newer', typed, {})).toMatchObject({ activeIndex: 0, timer: running.timer })
  // A title of spaces adds no block.
  expect(addRundownItem(running, 'newer', { ...typed, title: ' ' }, {})).toBe(running)
})

test('a new length reaches a timer that has not begun', () => {
  // The empty title keeps the old one, and 75 typed minutes are taken as 4500 s although they
  // exceed an hour.
  const longer = { ...typed, title: '', minutes: '75' }
  expect(saveEditedCue(selectCue(three, 0), cue('a', 5), longer)).toMatchObject({
    rundown: [{ title: 'A', durationSec: 4500 }, {}, {}],
    timer: { remainingSec: 4500 },
  })
  // Once the countdown runs, the block gets its new length but the timer goes on to the end it
  // already has.
  const running = selectCue(three, 0, start)
  expect(saveEditedCue(running, cue('a', 5), longer).timer).toBe(running.timer)
})

test('who saves a form changes what was typed there, and nothing that others have changed since', () => {
  const unchanged = { title: 'A', hours: '0', minutes: '5', seconds: '0', isFixed: false, time: '19:00:00' }
  // Both forms were opened on the same block of 5 minutes. The second still says 5, which equals
  // what it was opened with, so it counts as no edit and the 480 s saved by the first remain.
  const longer = saveEditedCue(three, cue('a', 5), { ...unchanged, minutes: '8' })
  const both = saveEditedCue(longer, cue('a', 5), { ...unchanged, title: 'Himno' })
  expect(both.rundown[0]).toMatchObject({ title: 'HIMNO', durationSec: 480 })
})

// Columns: the name, the index of the current block, the change, the label expected afterwards,
// and whether the timer runs on. Deleting B at index 1 leaves the index alone, where C now stands;
// deleting C at the end moves it back to B. Moving C further down finds no neighbour and changes
// nothing.
test.each([
  ['deletes one above', 1, (state: State) => deleteRundownItem(state, 'a'), 'B', true],
  ['deletes one below', 1, (state: State) => deleteRundownItem(state, 'c'), 'B', true],
  ['deletes the current one', 1, (state: State) => deleteRundownItem(state, 'b'), 'C', false],
  ['deletes the current one at the end', 2, (state: State) => deleteRundownItem(state, 'c'), 'B', false],
  ['moves the current one', 1, (state: State) => moveRundownItem(state, 'b', -1), 'B', true],
  ['moves its neighbour', 1, (state: State) => moveRundownItem(state, 'c', -1), 'B', true],
  ['moves the last one further', 2, (state: State) => moveRundownItem(state, 'c', 1), 'C', true],
])('who %s finds the right block current', (_, active, change, current, keepsRunning) => {
  const after = change(selectCue(three, active, start))
  expect(read(after)).toMatchObject({ label: current, status: keepsRunning ? 'running' : 'stopped' })
  // A block that takes over from a deleted one starts with its full length, not with the time the
  // other had left.
  if (!keepsRunning) expect(after.timer.remainingSec).toBe(after.rundown[after.activeIndex]?.durationSec)
})

test('a column goes with its texts, and a usual one is there once', () => {
  const added = quickAddPresetColumn(three, 'new', 'Sonido')
  // Names are compared without regard to case, so "SONIDO" finds "Sonido" there.
  expect(quickAddPresetColumn(added, 'newer', 'SONIDO')).toBe(added)
  const filled = addRundownItem(three, 'new', typed, { 'col-area': 'Banda', 'col-desc': 'Dos voces' })
  expect(deleteCustomColumn(filled, 'col-area').rundown.at(-1)?.customFields).toEqual({ 'col-desc': 'Dos voces' })
})

test('a room takes a rundown and nothing else', () => {
  const sound = selectCue(three, 1, start)
  expect(takeableProduction(sound)).toEqual(sound)
  // Damage in single fields is no reason to refuse: the unreadable timer is left out, the step is
  // brought down to 120 and the null row is dropped.
  const damaged = { ...sound, timer: 7, stepMinutes: 1e9, rundown: [...sound.rundown, null] }
  const { timer: _, ...rest } = sound
  expect(takeableProduction(damaged)).toEqual({ ...rest, stepMinutes: 120 })
  // Refused as a whole: no record, no list of blocks, two blocks with one id, and a list one
  // longer than the 500 allowed.
  const wrong = [null, {}, { rundown: 'x' }, { rundown: [cue('a', 1), cue('a', 2)] }, { rundown: Array(501).fill({}) }]
  expect(wrong.map(takeableProduction)).toEqual(wrong.map(() => undefined))
  // The size is measured on what was sent, so a long text counts even in a field that the form
  // doesn't know.
  expect(takeableProduction({ ...sound, note: 'x'.repeat(400_000) })).toBeUndefined()
})
