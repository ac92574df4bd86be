import type { MediaFile } from '#model/desk/bridge'
import { detectMediaAssetType, isVideoFile } from '#model/media/media-types'
import { state } from '#state/state'
import { type AddedFile, addMediaBankItems, nameOfFile } from './bank'
import { rememberAsNewLoops } from './clip-memory'
import { sceneFinder } from './loop-scenes'
import { pickFolder } from './pick-folder'
import { keepPicked } from './picked-files'
import { markAsBack } from './running-order-files'

/** Adds videos as loops whatever they were before; those in the bank stay as they are. Answers the scene of the last one. */
function addLoops(files: readonly AddedFile[]): string | undefined {
  const known = new Set(state.videoLoopsBank.map(({ url }) => url))
  const fresh = files.filter(({ url }) => !known.has(url))
  rememberAsNewLoops(fresh.map(({ name, url }) => ({ name: nameOfFile(name), url })))
  const added = addMediaBankItems(fresh.map((file) => ({ ...file, kind: 'loop' })))
  markAsBack(added)
  const last = added.at(-1)
  return last && sceneFinder()(last)?.id
}

const chosenFolder = () => (['', 'Todos', 'Favoritos'].includes(state.activeFolder) ? 'Loops' : state.activeFolder)

/** Answers the scene of the last one. */
export const importDirectLoopsIntoMainCatalog = async (files: readonly File[]): Promise<string | undefined> =>
  addLoops(await keepPicked(files.filter(isVideoFile), 'loop', chosenFolder()))

const isVideo = ({ name, mediaType }: MediaFile) => (mediaType ?? detectMediaAssetType(name)) === 'video'

/** The host remembers the folder: its loops are there again after a restart. Answers nothing when none was picked. */
export const importLoopsFolder = async (): Promise<string | undefined> =>
  addLoops((await pickFolder('loops')).filter(isVideo))
