import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

declare global {
  interface Window {
    getScreenDetails?: () => Promise<EventTarget & { screens: readonly Screen[] }>
  }
}

/** The monitors go on showing what a hall without its projector no longer sees. */
export async function watchDisplays(): Promise<void> {
  const displays = await window.getScreenDetails?.()
  let before = displays?.screens.length ?? 0
  displays?.addEventListener('screenschange', () => {
    const now = displays.screens.length
    if (now < before && state.openOutputs.length > 0) {
      showStatusHint('⚠️ Se desconectó una pantalla. Su salida vuelve sola cuando la conectes de nuevo.')
    }
    before = now
  })
}
