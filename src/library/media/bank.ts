import { newId } from '#model/basics/chance'
import { clipSettingsAtStart, type MediaBankItem, type MediaKind } from '#model/media/media-records'
import { detectMediaAssetType } from '#model/media/media-types'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { ensureMediaFolderExists } from '#state/media-folders'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { editBankItems, setBank } from './bank-items'
import { recallClips, rememberClips, rememberedClip } from './clip-memory'
import { takeNewKind } from './clip-settings'
import { removeScenesOfLoops, sceneFinder, syncLoopsIntoCatalog } from './loop-scenes'
import { followMovedLoops } from './moved-loops'
import { enqueueMediaThumbnail } from './thumbnails'

export interface AddedFile {
  name: string
  url: string
  /** Of a video; the other types have one kind each. */
  kind?: MediaKind
  mimeType?: string
  /** Where the operator wants it. */
  folder?: string
  /** Where it lies on the disk. The folder that the operator once gave it is newer. */
  directory?: string
}

export const nameOfFile = (fileName: string): string => fileName.trim().replace(/\.[^.]+$/, '')

const named = (file: AddedFile) => ({
  ...file,
  name: nameOfFile(file.name || 'Asset'),
  mediaType: detectMediaAssetType(file.name, file.mimeType, file.url),
})

type NamedFile = ReturnType<typeof named>

/** What a file is with the settings that are remembered of it. A loop that was here before keeps the id by which its scene names it. */
function itemOf(file: NamedFile, scene?: ScenePreset): MediaBankItem {
  const { name, url, mediaType, folder = '', directory } = file
  const remembered = rememberedClip(file) ?? {}
  const usual = file.kind ?? (state.activeMediaBankTab === 'media' ? 'media' : 'loop')
  const kind = mediaType === 'video' ? (remembered.kind ?? usual) : mediaType
  const isWanted = folder !== '' && folder !== 'General'
  return {
    ...clipSettingsAtStart(),
    audioEnabled: kind !== 'loop' && kind !== 'image',
    visualEnabled: kind !== 'audio',
    loopItem: kind === 'loop',
    favorite: false,
    duration: 0,
    thumbDataUrl: scene?.thumbDataUrl ?? '',
    ...remembered,
    id: scene?.linkedMediaLoopId ?? (kind === 'loop' ? idOfLoop(name) : newId('mb')),
    name,
    url,
    kind,
    mediaType,
    folder: ensureMediaFolderExists(isWanted ? folder : remembered.folder || directory),
  }
}

/** The same after each start: songs and setlists find the scene of a picked file again once that comes in. */
const idOfLoop = (name: string) => `mb_${name}`

/** Adds files, but none that is there already, and answers the new items. */
export function addMediaBankItems(files: readonly AddedFile[]): MediaBankItem[] {
  const ids = new Set(state.videoLoopsBank.map(({ id }) => id))
  const keyOf = (name: string, url: string) => `${url} ${name}`
  const known = new Set(state.videoLoopsBank.map(({ name, url }) => keyOf(name, url)))
  const isNew = ({ name, url }: NamedFile) => url !== '' && !known.has(keyOf(name, url))
  const newFiles = files.map(named).filter(isNew)
  recallClips(newFiles)
  followMovedLoops(newFiles)
  const sceneOf = sceneFinder()
  const added: MediaBankItem[] = []
  for (const file of newFiles) {
    if (!isNew(file)) continue
    const scene = sceneOf({ id: '', url: file.url })
    const item = itemOf(file, scene)
    // Another file of that name may be in the bank, or only its scene in the catalogue.
    if (ids.has(item.id) || (!scene && sceneOf({ id: item.id, url: '-' }))) item.id = newId('mb')
    known.add(keyOf(file.name, file.url))
    ids.add(item.id)
    added.push(item)
  }
  if (added.length === 0) return added
  setBank([...state.videoLoopsBank, ...added])
  syncLoopsIntoCatalog(added)
  for (const item of added) enqueueMediaThumbnail(item)
  return added
}

/** Changes items together with what is remembered of them and the scenes of loops. */
export function changeBankItems(ids: ReadonlySet<string>, changes: Partial<MediaBankItem>): void {
  editBankItems(ids, changes)
  const changed = state.videoLoopsBank.filter(({ id }) => ids.has(id))
  rememberClips(changed)
  syncLoopsIntoCatalog(changed)
}

/** Closes the cameras and captures whose items are gone. */
export function letGoOfCaptures(): void {
  for (const [id, stream] of state._liveMediaStreamsRegistry) {
    if (state.videoLoopsBank.some((item) => item.id === id)) continue
    for (const track of stream.getTracks()) track.stop()
    state._liveMediaStreamsRegistry.delete(id)
  }
}

/** Lets go of cameras and captures, too. The scenes of loops stay, and play on from the file. */
export function takeOutOfBank(items: readonly MediaBankItem[]): void {
  const ids = new Set(items.map(({ id }) => id))
  setBank(state.videoLoopsBank.filter(({ id }) => !ids.has(id)))
  letGoOfCaptures()
  const onDisk = items.flatMap(({ url }) => (url?.startsWith('file:') ? [url] : []))
  if (onDisk.length > 0) window.morvaneDesktop?.forgetMediaFiles(onDisk)
  if (ids.has(state.selectedMediaBankId)) state.selectedMediaBankId = ''
  raise('clip')
}

export function removeBankItems(items: readonly MediaBankItem[]): void {
  takeOutOfBank(items)
  removeScenesOfLoops(items)
}

/** Makes videos loops, or loops videos that play once with sound. Answers how many there were. */
export function convertMediaBankItemsKind(ids: readonly string[], kind: 'loop' | 'media'): number {
  const wanted = new Set(ids)
  const videos = state.videoLoopsBank.filter(({ id, mediaType }) => wanted.has(id) && mediaType === 'video')
  if (videos.length === 0) return 0
  const isLoop = kind === 'loop'
  changeBankItems(new Set(videos.map(({ id }) => id)), { kind, loopItem: isLoop, audioEnabled: !isLoop })
  if (!isLoop) removeScenesOfLoops(videos)
  takeNewKind()
  // They leave the list in which they were.
  const where = isLoop ? 'video(s) pasados a Loops & Fondos' : 'videoloop(s) pasados a Media (Videos)'
  showStatusHint(`✅ ${videos.length} ${where}`)
  return videos.length
}
