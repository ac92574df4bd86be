import { chance, uniqueStamp } from '#model/chance'
import { clipSettingsAtStart, type MediaBankItem, type MediaKind } from '#model/media-records'
import { detectMediaAssetType } from '#model/media-types'
import { raise } from '#state/hub'
import { ensureMediaFolderExists } from '#state/media-folders'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'
import { rememberedClip } from './clip-memory'
import { sceneOfLoop, syncMediaLoopPresetIntoCatalog } from './loop-scenes'
import { posterOf } from './poster'

export interface AddedFile {
  name: string
  url: string
  kind?: MediaKind
  mimeType?: string
  folder?: string
}

export function editBankItem(id: string, changes: Partial<MediaBankItem>): void {
  state.videoLoopsBank = state.videoLoopsBank.map((item) => (item.id === id ? { ...item, ...changes } : item))
  raise('bank')
}

/** One after the other: a folder of hundreds must not take all decoders from what is on air. */
let turn: Promise<unknown> = Promise.resolve()

function makePoster(added: MediaBankItem): void {
  const { id, url } = added
  const known = sceneOfLoop(added)?.thumbDataUrl
  if (known) {
    editBankItem(id, { thumbDataUrl: known })
    return
  }
  turn = turn.then(async () => {
    const poster = await posterOf(url).catch(() => undefined)
    const item = state.videoLoopsBank.find((each) => each.id === id)
    if (!poster || !item) return
    const { hasPicture, ...seen } = poster
    if (!hasPicture) {
      editBankItem(id, { ...seen, kind: 'audio', mediaType: 'audio', visualEnabled: false, loopItem: false })
      return
    }
    editBankItem(id, seen)
    syncMediaLoopPresetIntoCatalog({ ...item, ...seen })
    saveToStorage()
  })
}

/** Adds a file with the settings that are remembered of it; nothing when it is there already. */
export function addMediaBankItem({ name, url, kind = 'loop', mimeType, folder }: AddedFile): MediaBankItem | undefined {
  const shortName = (name || 'Asset').trim().replace(/\.[^.]+$/, '')
  if (!url || state.videoLoopsBank.some((item) => item.url === url && item.name === shortName)) return undefined
  const mediaType = detectMediaAssetType(name, mimeType, url)
  const isLoop = kind === 'loop' && mediaType === 'video'
  const { folder: keptFolder, ...remembered } = rememberedClip(shortName, mediaType) ?? {}
  const item: MediaBankItem = {
    ...clipSettingsAtStart(),
    audioEnabled: !isLoop && mediaType !== 'image',
    visualEnabled: mediaType !== 'audio',
    loopItem: isLoop,
    favorite: false,
    duration: 0,
    thumbDataUrl: '',
    ...remembered,
    id: `mb_${uniqueStamp()}_${Math.floor(chance.random() * 99_999)}`,
    name: shortName,
    url,
    kind: mediaType === 'video' ? (remembered.kind ?? kind) : mediaType,
    mediaType,
    // The folder that the operator gave it is newer than that of its directory.
    folder: ensureMediaFolderExists(keptFolder || folder),
  }
  state.videoLoopsBank = [...state.videoLoopsBank, item]
  raise('bank')
  syncMediaLoopPresetIntoCatalog(item)
  if (mediaType === 'video') makePoster(item)
  return item
}
