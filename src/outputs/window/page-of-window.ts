import { page } from '#draw/page'
import { countdownSeconds } from '#model/countdown'
import { mediaAddress } from '#model/media-address'
import type { ShownState } from '#model/shown-state'

/** What drawings read of an output window. The margins and the scale that the operator sets are the console's own. */
export function fillPage(live: Readonly<ShownState>): void {
  Object.assign(page, {
    renderScale: 1,
    safeMargins: { x: 10, y: 10 },
    countdownSeconds: () => countdownSeconds(live),
    mediaAddress,
  } satisfies Partial<typeof page>)
}
