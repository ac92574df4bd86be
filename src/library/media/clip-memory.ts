import { clipSettingsAtStart, type MediaBankItem, type MediaType, type RememberedClip } from '#model/media-records'
import { withFields } from '#model/plain-data'
import { save } from '#state/save'
import { state } from '#state/state'

const typeOf = ({ kind }: RememberedClip): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
function keyOf(name: string, mediaType: MediaType): string {
  const first = state.mediaLoopMeta[name]
  return !first || typeOf(first) === mediaType ? name : `${name}::${mediaType}`
}

export const rememberedClip = (name: string, mediaType: MediaType): RememberedClip | undefined =>
  state.mediaLoopMeta[keyOf(name, mediaType)]

const { pinAsOverlay: _, ...settings } = clipSettingsAtStart()
const fields = Object.keys({ ...settings, folder: '', kind: '', favorite: '' }) as (keyof RememberedClip)[]

export function saveMediaLoopMetaEntry(item: MediaBankItem): void {
  if (!item.name) return
  const key = keyOf(item.name, item.mediaType ?? 'video')
  const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
  const before = state.mediaLoopMeta[key]
  const entry = withFields(before ?? {}, { folder: 'General', kind: 'loop', ...settings, ...before, ...set })
  if (entry === before) return
  state.mediaLoopMeta = { ...state.mediaLoopMeta, [key]: entry }
  void save('mediaLoopMeta')
}

export function forgetClip(name: string, mediaType: MediaType): void {
  const { [keyOf(name, mediaType)]: _forgotten, ...others } = state.mediaLoopMeta
  state.mediaLoopMeta = others
  void save('mediaLoopMeta')
}
