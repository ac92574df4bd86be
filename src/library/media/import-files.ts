import type { MediaFile } from '#model/desk/bridge'
import type { MediaBankItem, MediaBankTab, MediaKind } from '#model/media/media-records'
import { isMediaFile, tabKeyToKind } from '#model/media/media-types'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { type AddedFile, addMediaBankItems } from './bank'
import { applySavedMediaBankCustomOrder } from './order'
import { pickFolder } from './pick-folder'
import { keepPicked } from './picked-files'
import { markAsBack } from './running-order-files'

function add(files: readonly AddedFile[]): MediaBankItem[] {
  const added = addMediaBankItems(files)
  markAsBack(added)
  return added
}

/** Videos belong where the operator looks: to the videos in their tab, else to the loops. */
const kindHere = (): MediaKind => (state.activeMediaBankTab === 'media' ? 'media' : 'loop')

const tabs: Partial<Record<MediaKind, MediaBankTab>> = { image: 'images', audio: 'audio', media: 'media' }

/** Shows the tab of the first one, unless some are in sight. */
function showOne(added: readonly MediaBankItem[]): void {
  const shown = tabKeyToKind(state.activeMediaBankTab)
  if (!added[0] || added.some(({ kind }) => kind === shown)) return
  state.activeMediaBankTab = tabs[added[0].kind ?? 'loop'] ?? 'loops'
  raise('bank')
}

/** Takes in the media among the files of a picker. Answers those that are new. */
export async function importBrowserVideoFilesList(
  files: readonly File[],
  kind: MediaKind = kindHere(),
): Promise<MediaBankItem[]> {
  const folder = state.activeMediaFolder === 'Todas' ? 'General' : state.activeMediaFolder
  const added = add(await keepPicked(files.filter(isMediaFile), kind, folder))
  showOne(added)
  return added
}

/** A folder on the disk is only a first place for its files. */
const fromDisk = (files: readonly MediaFile[], kind: MediaKind): AddedFile[] =>
  files.map(({ name, url, folder: directory }) => ({ name, url, directory, kind }))

const hostKinds: Partial<Record<MediaBankTab, string>> = { media: 'videos', images: 'images', audio: 'audio' }

/** Takes in a folder of the disk; the host remembers it for this kind. Answers the files that are new. */
export async function linkMediaFolder(): Promise<MediaBankItem[]> {
  const kind = kindHere()
  return add(fromDisk(await pickFolder(hostKinds[state.activeMediaBankTab] ?? 'loops'), kind))
}

/** Brings back the folders that were taken in before, as the operator had sorted them. */
export async function reloadMediaFolders(): Promise<void> {
  const folders = await window.morvaneDesktop?.loadSavedMediaFolders()
  if (!folders) return
  const { loops, videos, images, audio } = folders
  // A folder that was taken in on both tabs holds videos: those that were made loops are remembered as such.
  const among = new Set(videos.map(({ url }) => url))
  const onlyLoops = loops.filter(({ url }) => !among.has(url))
  add([...fromDisk(onlyLoops, 'loop'), ...fromDisk([...videos, ...images, ...audio], 'media')])
  applySavedMediaBankCustomOrder()
}
