/*
 * Sends raw MIDI bytes through handlers that the real connection code has put on fake inputs, then
 * reads the log and the actions that were fired. The inputs, the access object and the memory of
 * controllers live on from test to test; mappings, cue triggers and the list of fired actions
 * start anew before each.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { midiMappingsAtStart } from '#model/control/control-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { toggleLearning } from '../learning'
import { connectAndBindWebMidiDevices, midiDevices } from './devices'
import { midiLog } from './log'

/** This machine has no MIDI: one pad, and a second one that is plugged in later. */
const pad = () => ({ name: 'Pad', manufacturer: 'Nuestro', onmidimessage: undefined as unknown as (e: object) => void })
const inputs = new Map([['a', pad()]])
const access = { inputs, onstatechange: () => {} }
const request = vi.fn(async () => access)
// hasMidi only looks for this name in navigator when it is called, so defining it before the first
// connect is enough.
Object.defineProperty(navigator, 'requestMIDIAccess', { value: request })

const press = (...data: number[]) => inputs.get('a')?.onmidimessage({ data: Uint8Array.from(data) })
const newest = () => {
  const [{ kind, channel, code, vel, actionLabel } = {}] = midiLog.entries()
  return `Ch${channel} ${kind} #${code} v${vel} ${actionLabel}`
}

const done: string[] = []
// Connecting again before each test binds the handlers anew, while the access promise is kept from
// the first time.
beforeEach(async () => {
  done.length = 0
  actions.toggleBlackout = () => void done.push('blackout')
  actions.flash = () => void done.push('flash')
  state.midiMappings = midiMappingsAtStart()
  state.customPresetTriggers = {}
  await connectAndBindWebMidiDevices()
})

test.each([
  [[0x90, 39, 100], 'Ch1 NOTE ON #39 v100 ⚡ Ir a Negro', ['blackout']],
  [[0xb2, 40, 127], 'Ch3 CC #40 v127 ⚡ Flash Blinder', ['flash']],
  [[0xb2, 40, 63], 'Ch3 CC #40 v63 Monitor', []],
  [[0x90, 39, 0], 'Ch1 NOTE OFF #39 v0 —', []],
  [[0x80, 39, 64], 'Ch1 NOTE OFF #39 v64 —', []],
  [[0xe2, 39, 100], 'Ch3 MSG 0xe0 #39 v100 Monitor', []],
  [[0x90, 99, 1], 'Ch1 NOTE ON #99 v1 Sin asignar', []],
])('%j reads "%s"', (data, log, expected) => {
  press(...data)
  expect([newest(), done]).toEqual([log, expected])
})

test.each([
  ['a sweep of a fader, up and down', [0, 1, 63, 64, 65, 100, 126, 127, 127, 126, 64, 63, 0], 1],
  ['a fader that trembles', [60, 64, 63, 65, 62, 64], 1],
  ['two sweeps', [20, 90, 127, 30, 80], 2],
  ['a button that is never let go', [127, 127, 127], 3],
  ['a pedal that sends 100', [100, 100, 100], 3],
  ['a button that is', [127, 0, 127, 0], 2],
])('%s', (device, values, presses) => {
  // The length of the name picks the channel: 31 characters give 15, so the status is 0xbf.
  // Controllers are remembered by device, status and number, so each row needs a channel of its
  // own to start without a past.
  for (const value of values)
    inputs.get('a')?.onmidimessage({ data: Uint8Array.of(0xb0 + (device.length % 16), 40, value) })
  expect(done).toHaveLength(presses)
})

test('the clock of a device is not even logged', () => {
  const before = midiLog.entries()
  press(0xf8)
  // Each added entry builds a new array, so the same array means that nothing was added.
  expect(midiLog.entries()).toBe(before)
})

test('a learned note fires nothing yet, then the function and the cue that share it', () => {
  toggleLearning('learningMidiId', 'm_black')
  press(0x90, 70, 90)
  toggleLearning('learningMidiId', 'dyn_alba')
  press(0x90, 70, 90)
  expect([done, state.learningMidiId, state.customPresetTriggers]).toEqual([[], null, { alba: { note: 70, key: '' } }])
  // Both learned the number 70, so this one press runs the function first and then the cue, and
  // the log joins their names in that order.
  press(0x90, 70, 90)
  expect([newest(), done]).toEqual(['Ch1 NOTE ON #70 v90 ⚡ Ir a Negro + alba', ['blackout']])
})

test('a pad that is plugged in later is heard, and none of them twice', () => {
  inputs.set('b', pad())
  access.onstatechange()
  press(0x90, 40, 1)
  inputs.get('b')?.onmidimessage({ data: Uint8Array.of(0x90, 40, 1) })
  expect(done).toEqual(['flash', 'flash'])
  expect(midiDevices().inputs).toHaveLength(2)
  // Though every test connects, the kept promise means that the browser is asked once.
  expect(request).toHaveBeenCalledTimes(1)
})
