import { openFile } from '#library/media/open-item'
import { isLeftByTake } from '#live/switcher/take'
import { state } from '#state/state'
import { isMediaOnAir } from '../media/is-on-air'

/** The scene and the text that waited when the clip was opened. */
let before: Partial<Pick<typeof state, 'previewScene' | 'previewWorshipItem'>> = {}

export function notePreparedBefore(): void {
  const { previewScene, previewWorshipItem } = state
  before = { previewScene, previewWorshipItem }
}

/** Whether the open clip or picture is what the operator has prepared last, and waits for air. */
export function isClipPrepared(): boolean {
  const { previewScene, previewWorshipItem } = state
  const hasNewScene = previewScene !== before.previewScene && !isLeftByTake()
  const hasNewText = previewWorshipItem !== null && previewWorshipItem !== before.previewWorshipItem
  const open = openFile()
  return open !== undefined && !isMediaOnAir(open) && !hasNewScene && !hasNewText
}
