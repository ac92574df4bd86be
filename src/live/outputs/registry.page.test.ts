/*
 * Follows output windows from opening through saving, restoring and closing, with fakes in place
 * of real popups. Opening writes a record to savedOpenOutputs and puts the window in the map of
 * windows.ts; restoreOutputs later reads the records and opens what that map no longer holds.
 * State and map are shared by the tests, so a window left standing would be reused by the next
 * one. Plain Escape and the network address of an output are covered at the end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answerEmergencyKeys } from '#control/keys/emergency-keys'
import { chance } from '#model/basics/chance'
import { stateFields } from '#model/desk/state-fields'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import { store } from '#state/store'
import { getEffectiveBrowserOutputUrl } from './network'
import { openMainOutput1MasterPopup, openSingleScreenOutputWindow } from './open-output'
import { noteOpenOutputs } from './registry'
import { restoreOutputs } from './restore'

interface FakeWindow {
  name: string
  closed: boolean
}
let opened: FakeWindow[] = []
const standing = () => opened.filter(({ closed }) => !closed).map(({ name }) => name)

beforeEach(() => {
  opened = []
  vi.spyOn(window, 'open').mockImplementation((_address, name = '') => {
    // Closing flips the flag on this same object, and windows.ts reads that flag before it reuses
    // or lists a window.
    const output = { name, closed: false, focus() {}, close: () => Object.assign(output, { closed: true }) }
    opened.push(output)
    return output as unknown as Window
  })
  // A fixed clock gives the saved records the updatedAt of 7 that they are compared with.
  vi.spyOn(chance, 'wallClock').mockReturnValue(7)
  state.screens = [{ id: 'left', name: 'Izquierda', x: 0, y: 0, w: 0.1, h: 0.5 }]
  state.savedOpenOutputs = {}
})
afterEach(() => vi.restoreAllMocks())

answerEmergencyKeys()
const press = (keys: KeyboardEventInit) => {
  // Without cancelable, preventDefault would have no effect and press would answer false for any
  // keys.
  const event = new KeyboardEvent('keydown', { code: 'Escape', key: 'Escape', cancelable: true, ...keys })
  window.dispatchEvent(event)
  return event.defaultPrevented
}

test('what stood open opens again at the next start, until the emergency close', async () => {
  await openSingleScreenOutputWindow('left')
  // No screen has this id, so the call returns before it registers anything.
  await openSingleScreenOutputWindow('gone')
  await openMainOutput1MasterPopup()
  // Opening it again rewrites the record under the same key, so it keeps its place before the
  // master.
  await openSingleScreenOutputWindow('left')
  expect(window.open).toHaveBeenCalledWith('output.html?screen=left', 'MorvaneOut_left', 'popup,width=320,height=540')
  const saved = JSON.parse(store.text(stateFields.savedOpenOutputs.key) ?? '')
  expect(Object.entries(saved)).toEqual([
    ['MorvaneOut_left', { winKey: 'MorvaneOut_left', kind: 'screen', scrId: 'left', updatedAt: 7 }],
    ['MorvaneCleanOutput', { winKey: 'MorvaneCleanOutput', kind: 'main', updatedAt: 7 }],
  ])

  // The secondary outputs have no x, so openAgain passes over this record although it is saved.
  const deleted = { winKey: 'ZOLVA_SecOut_x', kind: 'sec', profileKey: 'x', updatedAt: 7 } as const
  state.savedOpenOutputs = { [deleted.winKey]: deleted, ...state.savedOpenOutputs }
  for (const output of opened) output.closed = true
  restoreOutputs()
  await vi.waitFor(() => expect(standing()).toEqual(['MorvaneOut_left', 'MorvaneCleanOutput']))

  expect(press({ shiftKey: true, ctrlKey: true })).toBe(true)
  await vi.waitFor(() => expect(standing()).toEqual([]))
  expect(state.savedOpenOutputs).toEqual({})
})

test('the operator learns that somebody has closed an output, but not of the emergency close', async () => {
  await openMainOutput1MasterPopup()
  press({ shiftKey: true, altKey: true })
  await vi.waitFor(() => expect(state.openOutputs).toEqual([]))
  // The emergency close empties savedOpenOutputs before it lists the windows, so the missing name
  // raises no hint.
  expect(statusHint()).toBe('')
  await openMainOutput1MasterPopup()
  for (const output of opened) output.closed = true
  await noteOpenOutputs()
  expect(statusHint()).toContain('Se cerró una ventana de salida')
})

test('what still opens when all outputs are closed does not come back either', async () => {
  // The record is written before the first await, so the key press already finds and clears it;
  // the opening then goes on without writing it again.
  const opening = openMainOutput1MasterPopup()
  press({ shiftKey: true, altKey: true })
  await opening
  expect(state.savedOpenOutputs).toEqual({})
})

test.each([
  [{ ctrlKey: true, altKey: true }, true],
  [{ shiftKey: true, altKey: true }, true],
  [{ shiftKey: true }, false],
  [{}, false],
])('Escape with %o closes the outputs: %s', async (keys, closes) => {
  await openMainOutput1MasterPopup()
  expect(press(keys)).toBe(closes)
  await vi.waitFor(() => expect(standing()).toEqual(closes ? [] : ['MorvaneCleanOutput']))
  // Where Escape closed nothing, the window would stay in the map, and the next opening would
  // focus it instead of calling window.open.
  for (const output of opened) output.closed = true
})

test('Escape takes the clean output off the console, and means nothing else then', () => {
  state.isCleanOutputShown = true
  expect(press({})).toBe(true)
  expect(state.isCleanOutputShown).toBe(false)
  expect(press({})).toBe(false)
})

test.each([
  [{ selectedLanIp: '192.168.0.7', customManualIp: '10.0.0.1' }, 8090, 'http://192.168.0.7:8090/out/screen/left'],
  [{ selectedLanIp: '__MANUAL__', customManualIp: '10.0.0.1' }, 80, 'http://10.0.0.1:80/out/screen/left'],
  [{ selectedLanIp: '__MANUAL__', customManualIp: '' }, 0, 'http://127.0.0.1:8090/out/screen/left'],
])('with %o and port %d a screen is found at %s', (addresses, http, expected) => {
  state.remoteBridgeConfig = { ...state.remoteBridgeConfig, ...addresses }
  state.serverPorts = { ...state.serverPorts, http }
  expect(getEffectiveBrowserOutputUrl('screen/left')).toBe(expected)
})
