import { withFields } from '#model/basics/plain-data'
import {
  clipSettingsAtStart,
  type MediaBankItem,
  type MediaType,
  type RememberedClip,
} from '#model/media/media-records'
import { save } from '#state/save'
import { state } from '#state/state'

const typeOf = ({ kind }: RememberedClip): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

type Memory = typeof state.mediaLoopMeta

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
function keyOf(memory: Memory, name: string, mediaType: MediaType): string {
  const first = memory[name]
  return !first || typeOf(first) === mediaType ? name : `${name}::${mediaType}`
}

export const rememberedClip = (name: string, mediaType: MediaType): RememberedClip | undefined =>
  state.mediaLoopMeta[keyOf(state.mediaLoopMeta, name, mediaType)]

const { pinAsOverlay: _, ...settings } = clipSettingsAtStart()
const fields = Object.keys({ ...settings, folder: '', kind: '', favorite: '' }) as (keyof RememberedClip)[]

function setMemory(memory: Memory): void {
  state.mediaLoopMeta = memory
  void save('mediaLoopMeta')
}

/** Many at once: what is remembered of thousands takes a millisecond to copy. */
export function rememberClips(items: readonly MediaBankItem[]): void {
  let memory = state.mediaLoopMeta
  for (const item of items) {
    if (!item.name) continue
    const key = keyOf(memory, item.name, item.mediaType ?? 'video')
    const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
    const before = memory[key]
    const entry = withFields(before ?? {}, { folder: 'General', kind: 'loop', ...settings, ...before, ...set })
    if (entry === before) continue
    if (memory === state.mediaLoopMeta) memory = { ...memory }
    memory[key] = entry
  }
  if (memory !== state.mediaLoopMeta) setMemory(memory)
}

export function forgetClips(names: readonly string[], mediaType: MediaType): void {
  const forgotten = new Set(names.map((name) => keyOf(state.mediaLoopMeta, name, mediaType)))
  setMemory(Object.fromEntries(Object.entries(state.mediaLoopMeta).filter(([key]) => !forgotten.has(key))))
}
