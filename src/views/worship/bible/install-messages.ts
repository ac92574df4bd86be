/*
 * Turns the result of a Bible import into the Spanish text the operator reads, with separate
 * builders for imported files, a download of chosen versions and a single link. Each builder first
 * deals with the case where no verse was written because the existing text stayed, and only then
 * tells failure from success. Success text passes through withKeeping, which adds the disk warning
 * when the result was not kept. Totals are read from state.bibleDb at the moment of the call, so a
 * message has to be built after the install has finished.
 */
import type { InstalledBibles } from '#library/bible/install'
import { state } from '#state/state'
import { askConfirm } from '#ui/dialogs/messages'

/**
 * Groups thousands the Argentine way, whatever the language of the system: 31102 becomes "31.102".
 */
export const amount = (number: number): string => number.toLocaleString('es-AR')

const notKept =
  '\n\n⚠️ No se pudo guardar en el disco: los textos nuevos están hasta que cierres el programa. Liberá espacio e importalos de nuevo.'

/** What the operator reads after an import, with a warning when the next start won't find it. */
const withKeeping = (text: string, { isKept }: InstalledBibles): string => (isKept ? text : text + notKept)

export const askToReplace = (versions: readonly string[]): Promise<boolean> =>
  askConfirm(
    `Ya tenés ${versions.join(', ')}, con otro texto.\n\n¿Reemplazarlo por el que traés ahora? Con Cancelar queda el que está.`,
  )

/**
 * Begins with a blank line because it is appended to other text; a caller that shows it alone
 * trims it. Empty when no version was left.
 */
const leftAsIs = ({ left }: InstalledBibles) => (left.length > 0 ? `\n\nQuedó como estaba: ${left.join(', ')}` : '')

export const namesOf = ({ failed }: InstalledBibles): string => failed.map(({ name }) => name).join(', ')

const withoutVerses = (installed: InstalledBibles) =>
  installed.failed.length > 0 ? `\n\nSin versículos compatibles: ${namesOf(installed)}` : ''

/**
 * Has to be tested before verses === 0, which is also true here and would report a refused
 * replacement as a failed import.
 */
const isLeftAlone = ({ verses, left }: InstalledBibles) => verses === 0 && left.length > 0

export const importedMessage = (installed: InstalledBibles): string => {
  if (isLeftAlone(installed)) return leftAsIs(installed).trim()
  // An empty list of versions joins to an empty string, and the active version is named instead.
  return installed.verses > 0
    ? withKeeping(
        `✅ Importación completada en la base local: ${amount(installed.verses)} versículos procesados ` +
          `(${installed.versions.join(', ') || state.activeBibleVersion}). ` +
          `Total en base: ${amount(state.bibleDb.length)} registros.${withoutVerses(installed)}${leftAsIs(installed)}`,
        installed,
      )
    : 'No se detectaron versículos compatibles. Usá archivos Zefania XML (.xml), OpenSong XML (.xmm/.xml) o JSON (.json).'
}

export function downloadedMessage(installed: InstalledBibles): string {
  const { verses, versions, failed } = installed
  if (isLeftAlone(installed)) return leftAsIs(installed).trim()
  if (verses === 0) {
    return `⚠️ No se pudieron descargar los archivos seleccionados (${namesOf(installed)}). Probá tocando "🔍 Buscar en GitHub" para verificar el nombre exacto del XML en GitHub o pegá el link abajo.`
  }
  const text =
    `✅ ¡Descarga completada!\n\nVersiones instaladas: ${versions.join(', ')}\n` +
    `Versículos procesados: ${amount(verses)}\nTotal en la base local: ${amount(state.bibleDb.length)}`
  const missing = failed.length > 0 ? `\n\nNo disponibles en el repo con ese nombre: ${namesOf(installed)}` : ''
  return withKeeping(text + missing + leftAsIs(installed), installed)
}

export function linkMessage(installed: InstalledBibles): string {
  const { verses, versions, failed } = installed
  // Only the first failure is quoted, and it wins over the verse count below. A failure without a
  // reason falls through to the checks on verses.
  const reason = failed[0]?.reason
  if (isLeftAlone(installed)) return leftAsIs(installed).trim()
  if (reason) return `Error al descargar el enlace: ${reason}`
  if (verses === 0) return 'El enlace respondió pero no contenía estructura XML/JSON de Biblia reconocida.'
  return withKeeping(
    `✅ Biblia "${versions[0]}" importada directamente desde GitHub (${amount(verses)} versículos guardados en la base local).`,
    installed,
  )
}
