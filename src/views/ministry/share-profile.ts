/*
 * Moves a church profile out to a file and back in, and tells the user how the import ended.
 */
import { ministryProfilePack, profileInPack } from '#library/packs/ministry-profile'
import { importProfile } from '#live/ministry/import-profile'
import { state } from '#state/state'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'

export const exportProfile = (): void => download(ministryProfilePack(state))

export async function readProfile(text: string): Promise<void> {
  let pack: ReturnType<typeof profileInPack>
  try {
    pack = profileInPack(text)
  } catch {
    showAlert('Archivo JSON inválido.')
    return
  }
  // Text that parses can still hold no profile; an empty pack must not reach importProfile.
  if (Object.keys(pack).length === 0) {
    showAlert('El archivo no tiene un perfil de iglesia: no hay nada para importar.')
    return
  }
  // Outside the try, so a failure while importing is not reported as a bad file.
  showAlert((await importProfile(pack)) ? '✅ Perfil de Iglesia importado correctamente.' : NOT_KEPT)
}
