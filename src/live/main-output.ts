import { masterSize } from '#outputs/master-size'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { outputWindows } from './output-windows'

/** Opens the window that shows the whole master picture, or brings it to the front. */
export async function openMainOutput1MasterPopup(): Promise<void> {
  const [width, height] = masterSize(state)
  const isOpen = await outputWindows.open({
    name: 'MorvaneCleanOutput',
    address: 'output.html',
    width,
    height,
    displayIndex: 'besideOperator',
  })
  if (!isOpen) actions.showAlert?.('Habilitá las ventanas emergentes para abrir el Output 1 Master.')
}
