/*
 * Opens output windows through a mocked window.open and checks what the registry keeps of them
 * afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { openMainOutput1MasterPopup, openSecondControlWindow } from './open-output'
import { noteOpenOutputs } from './registry'

afterEach(() => {
  vi.restoreAllMocks()
  delete actions.showAlert
})

test('the operator learns that the browser refuses the window, which does not open at the next start', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const showAlert = vi.fn()
  actions.showAlert = showAlert
  await openMainOutput1MasterPopup()
  expect(open).toHaveBeenCalledWith('output.html', 'MorvaneCleanOutput', 'popup,width=1920,height=1080')
  expect(showAlert).toHaveBeenCalledWith('Habilitá las ventanas emergentes para abrir el Output 1 Master.')
  // The record was written before the window was asked for; the null answer makes openOutput take
  // it out again.
  expect(state.savedOpenOutputs).toEqual({})
})

test('the second console is no output, and opening it again brings it to the front', async () => {
  const second = { closed: false, focus: vi.fn() } as unknown as Window
  const open = vi.spyOn(window, 'open').mockReturnValue(second)
  await openSecondControlWindow()
  await openSecondControlWindow()
  const address = expect.stringMatching(/^\/.*\?companion=1&view=worship$/)
  expect(open.mock.calls).toEqual([[address, 'ZOLVAVJ_SecondControlWin', 'popup,width=1420,height=880']])
  // The first call keeps the window by name. The second finds it there and not closed, so
  // window.open runs once while focus runs after both calls.
  expect(second.focus).toHaveBeenCalledTimes(2)
  // The list of open windows includes the second console, and noteOpenOutputs filters its name
  // out.
  await noteOpenOutputs()
  expect([state.openOutputs, state.savedOpenOutputs]).toEqual([[], {}])
})
