import { chance, uniqueStamp } from '#model/chance'
import { clipSettingsAtStart, type MediaBankItem, type MediaKind } from '#model/media-records'
import { detectMediaAssetType } from '#model/media-types'
import { raise } from '#state/hub'
import { ensureMediaFolderExists } from '#state/media-folders'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { rememberedClip, saveMediaLoopMetaEntry } from './clip-memory'
import { removeScenesOfLoops, sceneOfLoop, syncMediaLoopPresetIntoCatalog } from './loop-scenes'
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

/** A loop that was here before keeps the id by which its scene names it. */
function idFor(url: string): string {
  const known = sceneOfLoop({ id: '', url })?.linkedMediaLoopId
  const isFree = known && !state.videoLoopsBank.some(({ id }) => id === known)
  return isFree ? known : `mb_${uniqueStamp()}_${Math.floor(chance.random() * 99_999)}`
}

/** Adds a file with the settings that are remembered of it; nothing when it is there already. */
export function addMediaBankItem(file: AddedFile): MediaBankItem | undefined {
  const { url, mimeType, folder = '', directory } = file
  const name = nameOfFile(file.name || 'Asset')
  if (!url || state.videoLoopsBank.some((item) => item.url === url && item.name === name)) return undefined

  const mediaType = detectMediaAssetType(file.name, mimeType, url)
  const remembered = rememberedClip(name, mediaType) ?? {}
  const usual = file.kind ?? (state.activeMediaBankTab === 'media' ? 'media' : 'loop')
  const kind = mediaType === 'video' ? (remembered.kind ?? usual) : mediaType
  const isWanted = folder !== '' && folder !== 'General'
  const item: MediaBankItem = {
    ...clipSettingsAtStart(),
    audioEnabled: kind !== 'loop' && kind !== 'image',
    visualEnabled: kind !== 'audio',
    loopItem: kind === 'loop',
    favorite: false,
    duration: 0,
    thumbDataUrl: sceneOfLoop({ id: '', url })?.thumbDataUrl ?? '',
    ...remembered,
    id: idFor(url),
    name,
    url,
    kind,
    mediaType,
    folder: ensureMediaFolderExists(isWanted ? folder : remembered.folder || directory),
  }
  state.videoLoopsBank = [...state.videoLoopsBank, item]
  raise('bank')
  syncMediaLoopPresetIntoCatalog(item)
  enqueueMediaThumbnail(item)
  return item
}

/** Changes items together with what is remembered of them and the scenes of loops. */
export function changeBankItems(ids: ReadonlySet<string>, changes: Partial<MediaBankItem>): void {
  state.videoLoopsBank = state.videoLoopsBank.map((item) => (ids.has(item.id) ? { ...item, ...changes } : item))
  for (const item of state.videoLoopsBank) {
    if (!ids.has(item.id)) continue
    saveMediaLoopMetaEntry(item)
    syncMediaLoopPresetIntoCatalog(item)
  }
  saveToStorage()
  raise('bank')
}

/** Lets go of cameras and captures, too. The scenes of loops stay, and play on from the file. */
export function takeOutOfBank(items: readonly MediaBankItem[]): void {
  const ids = new Set(items.map(({ id }) => id))
  for (const id of ids) {
    for (const track of state._liveMediaStreamsRegistry.get(id)?.getTracks() ?? []) track.stop()
    state._liveMediaStreamsRegistry.delete(id)
  }
  state.videoLoopsBank = state.videoLoopsBank.filter(({ id }) => !ids.has(id))
  if (ids.has(state.selectedMediaBankId)) state.selectedMediaBankId = ''
  raise('bank', 'clip')
}

export function removeBankItems(items: readonly MediaBankItem[]): void {
  takeOutOfBank(items)
  removeScenesOfLoops(items)
}

/** Makes videos loops, or loops videos that play once with sound. Answers how many there were. */
export function convertMediaBankItemsKind(ids: readonly string[], kind: 'loop' | 'media'): number {
  const videos = state.videoLoopsBank.filter(({ id, mediaType }) => ids.includes(id) && mediaType === 'video')
  if (videos.length === 0) return 0
  const isLoop = kind === 'loop'
  changeBankItems(new Set(videos.map(({ id }) => id)), { kind, loopItem: isLoop, audioEnabled: !isLoop })
  if (!isLoop) removeScenesOfLoops(videos)
  // They leave the list in which they were.
  const where = isLoop ? 'video(s) pasados a Loops & Fondos' : 'videoloop(s) pasados a Media (Videos)'
  showStatusHint(`✅ ${videos.length} ${where}`)
  return videos.length
}
