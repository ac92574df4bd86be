import type { WorshipTheme } from './text-theme'

/** A box that nobody would see: it has neither a filling nor an edge. */
const isUnseen = ({ boxOp = 0.78, boxBorderW = 0 }: WorshipTheme) => boxOp < 0.05 && boxBorderW < 0.2

/** The theme with these changes and what follows from them. */
export function changeTextTheme(theme: WorshipTheme, changes: Partial<WorshipTheme>): WorshipTheme {
  const changed = { ...theme, ...changes }
  if (changes.name !== undefined) changed.name ||= 'Estilo'
  if (changes.marginLeft !== undefined || changes.marginRight !== undefined) {
    const { marginX = 8, marginLeft = marginX, marginRight = marginX } = changed
    changed.marginX = Math.round((marginLeft + marginRight) / 2)
  }
  const getsBox = changes.boxStyle !== undefined && changes.boxStyle !== 'none' && theme.boxStyle === 'none'
  if (getsBox && isUnseen(changed)) changed.boxOp = 0.78
  return changed
}
