import { type OutputWindow, SECOND_CONSOLE } from '#model/desk/bridge'
import type { OutputUse } from '#model/screens/output-records'
import { masterSize, screenSize } from '#outputs/master-size'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { forgetOutputWindow, noteOpenOutputs, registerOpenedOutputWindow } from './registry'
import { outputWindows } from './windows'

export const MASTER_WINDOW = 'MorvaneCleanOutput'
export const STREAM_WINDOW = 'ZOLVAVJ_StreamOutput2'

/** Opens an output on a display of its own, or brings it to the front. */
async function openOutput(output: OutputWindow, use: OutputUse, refusal: string): Promise<void> {
  // Noted before it stands: whoever closes all outputs meanwhile wants none of them at the next start either.
  registerOpenedOutputWindow(output.name, use)
  if (await outputWindows.open({ ...output, displayIndex: 'besideOperator' })) {
    await noteOpenOutputs()
  } else {
    forgetOutputWindow(output.name)
    actions.showAlert?.(refusal)
  }
}

/** The window that shows the whole master picture. */
export function openMainOutput1MasterPopup(): Promise<void> {
  const [width, height] = masterSize(state)
  return openOutput(
    { name: MASTER_WINDOW, address: 'output.html', width, height },
    { kind: 'main' },
    'Habilitá las ventanas emergentes para abrir el Output 1 Master.',
  )
}

/** The window that shows the stream's picture, for the program that sends it. */
export function openStreamSecondaryOutputWindow(): Promise<void> {
  const [width, height] = masterSize(state)
  return openOutput(
    { name: STREAM_WINDOW, address: 'output.html?stream', width, height },
    { kind: 'stream' },
    'Habilitá las ventanas emergentes para abrir la Salida Secundaria / Stream Out.',
  )
}

export const stageWindow = (profileKey: string): string =>
  profileKey === 'stream_lower' ? STREAM_WINDOW : `ZOLVA_SecOut_${profileKey}`

/** A display for the people on the platform. The stream has a window of its own. */
export function openStageHtmlMonitorWindow(profileKey = 'stage_band'): Promise<void> {
  if (profileKey === 'stream_lower') return openStreamSecondaryOutputWindow()
  return openOutput(
    {
      name: stageWindow(profileKey),
      address: `output.html?stage=${encodeURIComponent(profileKey)}`,
      width: 1280,
      height: 720,
    },
    { kind: 'sec', profileKey },
    'Habilitá las ventanas emergentes para abrir la Salida Secundaria HTML.',
  )
}

export const screenWindow = (scrId: string): string => `MorvaneOut_${scrId}`

/** The window that shows one screen's slice of the master picture. */
export async function openSingleScreenOutputWindow(scrId: string): Promise<void> {
  const screen = state.screens.find(({ id }) => id === scrId)
  if (!screen) return
  const [width, height] = screenSize(screen, state)
  await openOutput(
    { name: screenWindow(scrId), address: `output.html?screen=${encodeURIComponent(scrId)}`, width, height },
    { kind: 'screen', scrId },
    'Habilitá las ventanas emergentes en Chrome para abrir la salida individual de esta pantalla.',
  )
}

/** The same desk once more, for another person or display. It is no output: closing all of those leaves it open. */
export async function openSecondControlWindow(): Promise<void> {
  const address = `${location.pathname}?companion=1&view=worship`
  if (await outputWindows.open({ name: SECOND_CONSOLE, address, width: 1420, height: 880 })) return
  actions.showAlert?.('Habilitá las ventanas emergentes para abrir la 2ª Ventana de Control.')
}
