/*
 * Picks an output by the parameters of the address and, where needed, sets up the page before that
 * output is returned. A screen goes before a stage, a stage before the stream, and without them
 * the master picture is drawn.
 */
import { page } from '#draw/page'
import { APP_VERSION } from '#model/basics/product'
import { drawMasterOutput } from './master-output'
import { oneScreen } from './one-screen'
import type { Output } from './run-window'
import { stageOutput } from './stage-output'
import { streamOutput } from './stream-output'

/** What this window shows, which its address tells. */
export function outputOfAddress(address: URLSearchParams): Output {
  const screenId = address.get('screen')
  if (screenId) return oneScreen(screenId)
  const profileKey = address.get('stage')
  if (profileKey) {
    Object.assign(page, { renderScale: 0.75, safeMargins: { x: 8, y: 8 }, hasStreamThemes: true })
    return stageOutput(profileKey)
  }
  // Being there is enough here, while an empty screen or stage counts as none.
  if (address.has('stream')) {
    document.title = 'ZOLVA VJ · SALIDA STREAM FULLSCREEN'
    Object.assign(page, { safeMargins: { x: 8, y: 8 }, hasStreamThemes: true })
    return streamOutput
  }
  document.title = `ZOLVA VJ · OUTPUT 1 MASTER (${APP_VERSION})`
  return { draw: drawMasterOutput }
}
