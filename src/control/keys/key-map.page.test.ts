/*
 * Runs the three key handlers together on one page, as they share the window and must not answer
 * the same press twice. Stubbed actions write what ran into one list, which is compared with what
 * the keys should have done. The cases cover held keys, focus, learning a key, and several
 * functions on one key.
 */
import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { midiMappingsAtStart } from '#model/control/control-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { toggleLearning } from '../learning'
import { answerFunctionKeys } from './function-keys'
import { learnKeys } from './learn-key'
import { answerLiveKeys } from './live-keys'

const done: string[] = []
actions.takePreviewToProgram = () => void done.push('take')
actions.toggleBlackout = () => void done.push('blackout')
actions.toggleOverlay = (_press, id) => void done.push(id)
learnKeys()
answerFunctionKeys()
// Comes after the function keys: these prevent the default of what they handle, and the live keys
// skip such events.
answerLiveKeys()

beforeEach(() => {
  done.length = 0
  Object.assign(state, { activeView: 'home', midiMappings: midiMappingsAtStart(), customPresetTriggers: {} })
  document.body.innerHTML = '<button>a</button><input><dialog><button>b</button></dialog>'
  document.querySelector('button')?.addEventListener('click', () => done.push('click'))
})

const hold = (code: string, init: KeyboardEventInit = {}) =>
  document.body.dispatchEvent(
    new KeyboardEvent('keydown', { code, key: code, bubbles: true, cancelable: true, ...init }),
  )

test('a key counts once however long it is held, and none with Ctrl', () => {
  hold('Space')
  // Repeats are still prevented, so that Space does not scroll, but they run nothing.
  for (let time = 0; time < 30; time++) hold('Space', { repeat: true })
  hold('KeyB', { ctrlKey: true })
  hold('KeyB', { shiftKey: true })
  expect(done).toEqual(['take', 'blackout'])
})

test('who has come to a button by Tab presses it with Space, and letters are typed in a field', async () => {
  // On the button, Space is kept for the click while b still runs the blackout. In the field both
  // are typed.
  await userEvent.keyboard('{Tab} b{Tab} b')
  expect(done).toEqual(['click', 'blackout'])
  expect(document.querySelector('input')?.value).toBe(' b')
})

test('a learned key does nothing else, and Escape leaves the function without one', () => {
  toggleLearning('learningKeyId', 'm_take')
  // A modifier alone is passed over, and the learning goes on waiting for F3.
  hold('Shift')
  hold('F3')
  expect([state.activeView, state.midiMappings[0]?.key]).toEqual(['home', 'F3'])
  // Now that F3 is assigned, the function keys leave it alone and it runs the take instead of
  // opening the alerts.
  hold('F3')
  expect([state.activeView, done]).toEqual(['home', ['take']])
  toggleLearning('learningKeyId', 'm_take')
  // Escape is stored as an empty key, which isAssigned never counts as a match.
  hold('Escape')
  expect(state.midiMappings[0]?.key).toBe('')
})

test('of two functions on one key the first runs, and every cue', () => {
  // Each mapping gets KeyX, but only the first one found runs; the cues are filtered, so both of
  // them do.
  state.midiMappings = state.midiMappings.map((mapping) => ({ ...mapping, key: 'KeyX' }))
  Object.assign(state, {
    presets: ['one', 'two'].map((id) => ({ id, name: id, isOverlay: true, layers: [] })),
    customPresetTriggers: { one: { note: null, key: 'KeyX' }, two: { note: null, key: 'KeyX' } },
  })
  hold('KeyX')
  expect(done).toEqual(['take', 'one', 'two'])
})
