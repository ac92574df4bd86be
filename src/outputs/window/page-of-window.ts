import { page } from '#draw/page'
import type { ShownState } from '#model/desk/shown-state'
import { mediaAddress } from '#model/media/media-address'
import { countdownSeconds } from '#model/scenes/countdown'
import { drawAdaptiveStreamPlacaFormat } from '#program/stream/plate'

/** What drawings read of an output window. The margins and the scale that the operator sets are the console's own. */
export function fillPage(live: Readonly<ShownState>): void {
  Object.assign(page, {
    renderScale: 1,
    safeMargins: { x: 10, y: 10 },
    drawStreamPlate: (frame, format) => drawAdaptiveStreamPlacaFormat(frame, format, live),
    countdownSeconds: () => countdownSeconds(live),
    mediaAddress,
  } satisfies Partial<typeof page>)
}
