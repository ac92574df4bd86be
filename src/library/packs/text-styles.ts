import { asText, isRecord, records } from '#model/basics/plain-data'
import { normalizeSingleWorshipTheme } from '#model/songs/normalize-text-theme'
import type { WorshipTheme } from '#model/songs/text-theme'
import { packFile, withFreeIds } from './pack'

/** All text styles as a file that other desks read. */
export const textStylesPack = (styles: readonly WorshipTheme[]): File =>
  packFile('estilos_texto_zolvavj', 'zolvastyles', 'ZOLVAVJ_TEXT_STYLES_PACK_V61', { styles })

function listIn(pack: unknown): unknown {
  if (!isRecord(pack)) return pack
  return pack.styles ?? pack.worshipThemes ?? (pack.id && pack.font ? [pack] : [])
}

/** The styles of a pack, of a bare list, or the one that stands alone. Whatever names no font is none. */
export const stylesInPack = (pack: unknown): WorshipTheme[] =>
  records<WorshipTheme>(listIn(pack)).filter(({ font }) => asText(font))

/** These styles whole, each with a name, and with an id that none of the others has. */
export const asNewStyles = (added: readonly WorshipTheme[], present: readonly WorshipTheme[]): WorshipTheme[] =>
  withFreeIds(
    added.map(normalizeSingleWorshipTheme).map((style) => ({ ...style, name: style.name || 'Estilo' })),
    present,
    'th_imp',
  )
