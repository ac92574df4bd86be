import type { WorshipTheme } from '#model/songs/text-theme'
import type { MaskShape } from './stream/masked-background'

/** How much of the background a text theme leaves to be seen behind its texts. */
export const maskOfTheme = ({ bgMaskShape, ...theme }: WorshipTheme): MaskShape | undefined =>
  bgMaskShape && {
    mode: bgMaskShape,
    heightPct: theme.bgMaskHeightPct ?? 26,
    bottomPct: 5,
    marginXPct: theme.marginX ?? 6,
    radius: 18,
    opacity: 0.95,
    borderW: 2,
    borderColor: theme.boxAccentColor ?? '#38bdf8',
  }
