import { withFields } from '#model/basics/plain-data'
import {
  clipSettingsAtStart,
  type MediaBankItem,
  type MediaType,
  type RememberedClip,
} from '#model/media/media-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { endOfAddress, lastingAddress, placeOf } from './same-clip'

type Clip = Pick<MediaBankItem, 'name' | 'url' | 'mediaType'>

const typeOf = ({ kind }: RememberedClip): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

type Memory = typeof state.mediaLoopMeta

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
function keyOf(memory: Memory, place: string, mediaType: MediaType = 'video'): string {
  const second = `${place}::${mediaType}`
  const first = memory[place]
  return memory[second] || (first && typeOf(first) !== mediaType) ? second : place
}

export const rememberedClip = (clip: Clip): RememberedClip | undefined =>
  state.mediaLoopMeta[keyOf(state.mediaLoopMeta, placeOf(clip), clip.mediaType)]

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
    const key = keyOf(memory, placeOf(item), item.mediaType)
    const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
    const before = memory[key]
    const entry = withFields(before ?? {}, { folder: 'General', kind: 'loop', ...settings, ...before, ...set })
    if (entry === before) continue
    if (memory === state.mediaLoopMeta) memory = { ...memory }
    memory[key] = entry
  }
  if (memory !== state.mediaLoopMeta) setMemory(memory)
}

/** What is remembered of files that are not here, by their folders and names. */
function memoryOfOthers(here: readonly Clip[]): Memory {
  const addresses = new Set([...state.videoLoopsBank, ...here].map(({ url }) => url))
  const others = Object.entries(state.mediaLoopMeta).filter(([key]) => key.includes('/') && !addresses.has(key))
  return Object.fromEntries(others.map(([key, clip]) => [endOfAddress(key), clip]))
}

/**
 * Files that are new where they lie take over what is remembered of them from another computer, or else by their name
 * alone. One file of a name takes the latter: the one in the folder that is remembered, else the first.
 */
export function recallClips(files: readonly (Clip & { directory?: string })[]): void {
  const before = state.mediaLoopMeta
  const strangers = files.filter((file) => lastingAddress(file) && !rememberedClip(file))
  if (strangers.length === 0) return
  const elsewhere = memoryOfOthers(files)
  const memory = { ...before }
  const byName = ({ name, mediaType }: Clip) => keyOf(before, name, mediaType)
  const isAtHome = (file: (typeof files)[number]) => before[byName(file)]?.folder === file.directory
  for (const file of [...strangers.filter(isAtHome), ...strangers.filter((each) => !isAtHome(each))]) {
    const { url, mediaType } = file
    const moved = elsewhere[keyOf(elsewhere, endOfAddress(url), mediaType)]
    const clip = moved ?? memory[byName(file)]
    if (!clip) continue
    memory[keyOf(memory, url, mediaType)] = clip
    if (!moved) delete memory[byName(file)]
  }
  if (Object.keys(memory).some((key) => !before[key])) setMemory(memory)
}

/** Whatever these videos were before, they are loops with the usual settings now. */
export function rememberAsNewLoops(videos: readonly Clip[]): void {
  recallClips(videos)
  const memory = { ...state.mediaLoopMeta }
  for (const video of videos) memory[keyOf(memory, placeOf(video), 'video')] = { kind: 'loop' }
  setMemory(memory)
}
