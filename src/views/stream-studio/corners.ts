import type { Corner } from '#model/stream/stream-records'
import { type Choice, choice } from '#ui/controls/choice'

/** The four corners; none is lit while the thing has a place of its own. */
export const corners = (options: Omit<Choice<Corner>, 'alternatives'>) =>
  choice<Corner>({
    ...options,
    alternatives: [
      ['top_left', '↖ {Arriba Izq.}'],
      ['top_right', '↗ {Arriba Der.}'],
      ['bottom_left', '↙ {Abajo Izq.}'],
      ['bottom_right', '↘ {Abajo Der.}'],
    ],
  })
