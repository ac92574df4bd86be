import { asText, mapChanged, withFields } from '#model/basics/plain-data'
import { withOwnIds } from '#model/basics/sound'
import { stateFields } from '#model/desk/state-fields'
import { DEFAULT_WORSHIP_THEMES } from '#model/songs/default-text-themes'
import { normalizeSingleWorshipTheme } from '#model/songs/normalize-text-theme'
import type { WorshipTheme } from '#model/songs/text-theme'
import { readRecords, readTexts, type Stored } from './stored-values'

const baseFolders = ['General', 'Impacto & 3D', 'Broadcast & Cajas', 'Editorial & Citas']

/** Earlier versions called the built-in ones "Tema 3 · …". */
const withNameOfToday = (theme: WorshipTheme): WorshipTheme =>
  theme.name ? withFields(theme, { name: asText(theme.name).replace(/^Tema\s+(\d+)\s*·\s*/i, 'Estilo $1 · ') }) : theme

/** The text themes and their folders, with those that only a theme names. "Todas" shows every theme and is none of them. */
export function loadTextThemes(stored: Stored) {
  const themes = readRecords<WorshipTheme>(stored, stateFields.worshipThemes.key) ?? [...DEFAULT_WORSHIP_THEMES]
  const worshipThemes = withOwnIds(mapChanged(themes, (theme) => withNameOfToday(normalizeSingleWorshipTheme(theme))))
  const folders = readTexts(stored, stateFields.worshipThemeFolders.key) ?? baseFolders
  const named = worshipThemes.map(({ folder }) => asText(folder).trim()).filter((name) => name && name !== 'Todas')
  return { worshipThemes, worshipThemeFolders: [...new Set([...folders, ...named])] }
}
