import { chance, uniqueStamp } from '#model/basics/chance'
import { asText, isRecord, records } from '#model/basics/plain-data'
import { normalizeSingleWorshipTheme } from '#model/songs/normalize-text-theme'
import type { WorshipTheme } from '#model/songs/text-theme'

/** All text styles as a file that other desks read. */
export function textStylesPack(styles: readonly WorshipTheme[]): File {
  const exportedAt = new Date(chance.wallClock()).toISOString()
  const content = JSON.stringify({ type: 'ZOLVAVJ_TEXT_STYLES_PACK_V61', exportedAt, styles }, null, 2)
  return new File([content], `estilos_texto_zolvavj_${exportedAt.slice(0, 10)}.zolvastyles.json`, {
    type: 'application/json',
  })
}

function listIn(pack: unknown): unknown {
  if (!isRecord(pack)) return pack
  return pack.styles ?? pack.worshipThemes ?? (pack.id && pack.font ? [pack] : [])
}

/** The styles of a pack, of a bare list, or the one that stands alone. Whatever names no font is none. */
export const stylesInPack = (pack: unknown): WorshipTheme[] =>
  records<WorshipTheme>(listIn(pack)).filter(({ font }) => asText(font))

/** These styles whole, each with an id that none of the others has. */
export function asNewStyles(added: readonly WorshipTheme[], present: readonly WorshipTheme[]): WorshipTheme[] {
  const taken = new Set(present.map(({ id }) => id))
  return added.map((style) => {
    const whole = normalizeSingleWorshipTheme(style)
    const isFree = whole.id !== '' && !taken.has(whole.id)
    const id = isFree ? whole.id : `th_imp_${uniqueStamp()}_${Math.floor(chance.random() * 9999)}`
    taken.add(id)
    return { ...whole, id }
  })
}
