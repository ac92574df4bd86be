import { hasStreamForm, streamFormatOf } from '#layers/plates/text-plate'
import type { ShownState } from '#model/desk/shown-state'
import { ease, SEEN } from '../moves'
import { shownPlates } from '../overlays'
import { reaches } from '../routing'
import { topOfStreamPlate } from './plate'

/** A place for the texts of the stream. */
interface TextPlace {
  /** What plates take below it, in percent of the height. */
  taken: number
  /** How much of the text is seen there, 0 to 1: it fades from one place to the other as the plate does. */
  share: number
}

/** Plates that begin above this part of the height were moved there: texts stay below them. */
const LOW = 0.6
const GAP = 1.5

/** Where texts stand while plates come and go in the lower part of the stream: a plate would cut through their lines. */
export function placesAbovePlates(w: number, h: number, live: Readonly<ShownState>): TextPlace[] {
  const raised: TextPlace[] = []
  for (const [id, alpha] of reaches(live.busRouting, 'overlays', 'STREAM') ? live.overlayAlphas : []) {
    const overlay = live.presets.find((preset) => preset.id === id)
    if (!overlay || overlay.streamFormatMode === 'main_only') continue
    for (const layer of shownPlates(overlay)) {
      const format = streamFormatOf(layer)
      const top = hasStreamForm(format) && topOfStreamPlate({ w, h, layer, colour: () => '' }, format, live)
      if (top && top > LOW * h) raised.push({ taken: 100 * (1 - top / h) + GAP, share: ease(alpha) })
    }
  }

  // Above all of them stands the text as far as the highest plate is there, and so on down to its usual place.
  let rest = 1
  const places = [...raised.sort((a, b) => b.taken - a.taken), { taken: 0, share: 1 }].map(({ taken, share }) => {
    const place = { taken, share: rest * share }
    rest -= place.share
    return place
  })
  return places.filter(({ share }) => share > SEEN)
}
