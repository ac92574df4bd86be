import { afterEach, expect, test, vi } from 'vitest'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { openMainOutput1MasterPopup } from './open-output'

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
  expect(state.savedOpenOutputs).toEqual({})
})
