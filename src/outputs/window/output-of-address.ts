import { page } from '#draw/page'
import { APP_VERSION } from '#model/product'
import { drawMasterOutput } from './master-output'
import type { DrawOutput } from './run-window'
import { drawStreamOutput } from './stream-output'

/** What this window shows, which its address tells. */
export function outputOfAddress(address: URLSearchParams): DrawOutput {
  if (address.has('stream')) {
    document.title = 'ZOLVA VJ · SALIDA STREAM FULLSCREEN'
    Object.assign(page, { safeMargins: { x: 8, y: 8 }, hasStreamThemes: true })
    return drawStreamOutput
  }
  document.title = `ZOLVA VJ · OUTPUT 1 MASTER (${APP_VERSION})`
  return drawMasterOutput
}
