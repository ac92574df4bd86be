import { clipSettingsAtStart, type MediaBankItem, type MediaClipSettings, type MediaType } from '#model/media-records'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

const KEY = 'zolvavj_media_loop_meta_v65'

/** What is remembered of a clip by its name, since its id is a new one after each start. */
type Remembered = Partial<Omit<MediaClipSettings, 'pinAsOverlay'>> & Pick<MediaBankItem, 'folder' | 'kind' | 'favorite'>
type Memory = Record<string, Remembered | undefined>

const typeOf = ({ kind }: Remembered): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

export const getSavedMediaLoopMetaMap = (): Memory => readRecord<Memory>(store, KEY) ?? {}

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
function keyOf(memory: Memory, name: string, mediaType: MediaType): string {
  const first = memory[name]
  return !first || typeOf(first) === mediaType ? name : `${name}::${mediaType}`
}

export function rememberedClip(name: string, mediaType: MediaType): Remembered | undefined {
  const memory = getSavedMediaLoopMetaMap()
  return memory[keyOf(memory, name, mediaType)]
}

export function saveMediaLoopMetaEntry(item: MediaBankItem): void {
  if (!item.name) return
  const memory = getSavedMediaLoopMetaMap()
  const key = keyOf(memory, item.name, item.mediaType ?? 'video')
  const { pinAsOverlay: _, ...settings } = clipSettingsAtStart()
  const fields = Object.keys({ ...settings, folder: '', kind: '', favorite: '' }) as (keyof Remembered)[]
  const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
  const entry = { folder: 'General', kind: 'loop', ...settings, ...memory[key], ...set }
  store.write({ [KEY]: JSON.stringify({ ...memory, [key]: entry }) })
}

export function forgetClip(name: string): void {
  const { [name]: _, ...others } = getSavedMediaLoopMetaMap()
  store.write({ [KEY]: JSON.stringify(others) })
}
