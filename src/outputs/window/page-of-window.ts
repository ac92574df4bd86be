import { page } from '#draw/page'
import { countdownSeconds } from '#model/countdown'
import { KEY_WORDS_OF_OUTPUTS } from '#model/key-words'
import { mediaAddress } from '#model/media-address'
import type { ShownState } from '#model/shown-state'

/** What drawings read of an output window. The margins and the scale that the operator sets are the console's own. */
export function fillPage(live: Readonly<ShownState>): void {
  Object.assign(page, {
    renderScale: 1,
    safeMargins: { x: 10, y: 10 },
    countdownSeconds: () => countdownSeconds(live),
    mediaAddress,
    keyWords: KEY_WORDS_OF_OUTPUTS,
  } satisfies Partial<typeof page>)
}
