import { readStylePack } from '#library/packs/read-pack'
import { installPack, sumOf } from '#live/packs/install-pack'
import { reasonOf } from '#model/basics/reason-of'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'

/** Installs packs from files, one after the other. Those that fail are named, and the others still come. */
export async function installPackFiles(files: readonly File[]): Promise<void> {
  let total = 0
  let installedFiles = 0
  for (const file of files) {
    try {
      const pack = await readStylePack(file)
      const installed = await installPack(pack, pack.id || file.name)
      if (!installed.isKept) throw new Error(NOT_KEPT)
      total += sumOf(installed)
      installedFiles++
    } catch (error) {
      showAlert(`Error en ${file.name}: ${reasonOf(error)}`)
    }
  }
  if (installedFiles > 0) showAlert(`✅ Paquete(s) instalado(s): ${total} elementos sumados a tu estudio.`)
}
