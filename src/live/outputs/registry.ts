import { chance } from '#model/basics/chance'
import { SECOND_CONSOLE } from '#model/desk/bridge'
import type { OutputUse } from '#model/screens/output-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { hideCleanOutput } from './clean-output'
import { outputWindows } from './windows'

/** Remembers an output for the next start. One that the operator closes by hand opens then, too. */
export function registerOpenedOutputWindow(winKey: string, use: OutputUse): void {
  const saved = { winKey, ...use, updatedAt: chance.wallClock() }
  state.savedOpenOutputs = { ...state.savedOpenOutputs, [winKey]: saved }
  save('savedOpenOutputs')
  window.morvaneDesktop?.saveOutputWinPref({ winKey, ...use })
}

export function forgetOutputWindow(winKey: string): void {
  const { [winKey]: _forgotten, ...others } = state.savedOpenOutputs
  state.savedOpenOutputs = others
  save('savedOpenOutputs')
}

/** Finds out which windows stand open: people close them on the displays, too. */
export async function noteOpenOutputs(): Promise<void> {
  const open = (await outputWindows.list()).filter((name) => name !== SECOND_CONSOLE)
  if (open.join() === state.openOutputs.join()) return
  // The emergency close forgets them first.
  const isOneGone = state.openOutputs.some((name) => !open.includes(name) && name in state.savedOpenOutputs)
  state.openOutputs = open
  raise('outputs')
  if (isOneGone) {
    showStatusHint('⚠️ Se cerró una ventana de salida. Volvé a abrirla en Estudio · Setup, Blending & Salidas.')
  }
}

export function watchOpenOutputs(): void {
  setInterval(() => noteOpenOutputs().catch(() => {}), 1000)
}

/** The emergency close: no output stays on any display, and none comes back at the next start. */
export async function closeAllActiveOutputsNow(): Promise<void> {
  hideCleanOutput()
  state.savedOpenOutputs = {}
  save('savedOpenOutputs')
  window.morvaneDesktop?.closeAllOutputs(true)
  const names = (await outputWindows.list()).filter((name) => name !== SECOND_CONSOLE)
  await Promise.allSettled(names.map(outputWindows.close))
  await noteOpenOutputs()
}
