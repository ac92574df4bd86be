import type { SavedOutputWindow } from '#model/screens/output-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { announceNdiOutputs } from './network'
import {
  openMainOutput1MasterPopup,
  openSingleScreenOutputWindow,
  openStageHtmlMonitorWindow,
  openStreamSecondaryOutputWindow,
} from './open-output'
import { watchOpenOutputs } from './registry'
import { watchDisplays } from './watch-displays'
import { outputWindows } from './windows'

/** Milliseconds after the start: the console's first pictures come first. */
const PAUSE = 650

/** Opens what was open when the desk closed. */
async function restoreOpenOutputsOnStartup(): Promise<void> {
  announceNdiOutputs()
  if (!state.persistOutputsOnStartup) return
  // They outlive a console that starts anew.
  const open = await outputWindows.list()
  const missing = Object.values(state.savedOpenOutputs).filter(({ winKey }) => !open.includes(winKey))
  await Promise.all(missing.map(openAgain))
}

async function openAgain(saved: SavedOutputWindow): Promise<void> {
  switch (saved.kind) {
    case 'clean_fullscreen':
      state.isCleanOutputShown = true
      raise('outputs')
      return
    case 'main':
      return openMainOutput1MasterPopup()
    case 'stream':
      return openStreamSecondaryOutputWindow()
    case 'sec':
      // That of a deleted display would show what the first one does.
      return saved.profileKey in state.secondaryOutputsConfig ? openStageHtmlMonitorWindow(saved.profileKey) : undefined
    case 'screen':
      return openSingleScreenOutputWindow(saved.scrId)
  }
}

export const restoreOutputs = (): void => void setTimeout(restoreOpenOutputsOnStartup, PAUSE)

export function watchOutputs(): void {
  watchOpenOutputs()
  // A plain browser would ask the operator whether the desk may know of the displays.
  if (window.morvaneDesktop) watchDisplays().catch(() => {})
}
