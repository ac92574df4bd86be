/*
 * Writes all text styles to a download, and reads a file's text back into the list of styles,
 * answering each outcome of an import with one alert.
 */
import { stylesInPack, textStylesPack } from '#library/packs/text-styles'
import { addStyles } from '#live/worship/edit-styles'
import { reasonOf } from '#model/basics/reason-of'
import type { WorshipTheme } from '#model/songs/text-theme'
import { state } from '#state/state'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'
import { show } from './studio'

export const exportStyles = (): void => download(textStylesPack(state.worshipThemes))

export async function importStyles(text: string): Promise<void> {
  let styles: WorshipTheme[]
  try {
    // Broken JSON and an error thrown by `stylesInPack` both end in the same alert, before any
    // style is added.
    styles = stylesInPack(JSON.parse(text))
  } catch (error) {
    showAlert(`Error al importar Estilos de Texto: ${reasonOf(error)}`)
    return
  }
  if (styles.length === 0) {
    showAlert('El archivo JSON no contiene Estilos de Texto válidos.')
    return
  }
  // The promise is awaited only further down, so the last style is chosen without waiting to learn
  // whether the styles were kept.
  const isKept = addStyles(styles)
  show({ selectedTextThemeId: state.worshipThemes.at(-1)?.id })
  showAlert((await isKept) ? `✅ Se importaron ${styles.length} Estilo(s) de Texto correctamente.` : NOT_KEPT)
}
