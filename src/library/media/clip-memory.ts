import { withFields } from '#model/basics/plain-data'
import {
  clipSettingsAtStart,
  type MediaBankItem,
  type MediaType,
  type RememberedClip,
} from '#model/media/media-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { endOfAddress, lastingAddress } from './same-clip'

type Clip = Pick<MediaBankItem, 'name' | 'url' | 'mediaType'>
type Memory = typeof state.mediaLoopMeta

const typeOf = ({ kind }: RememberedClip): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

const newEntry = ({ mediaType }: Clip): RememberedClip =>
  mediaType === 'image' || mediaType === 'audio' ? { kind: mediaType } : {}

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
function keyAt(memory: Memory, place: string, mediaType: MediaType = 'video'): string {
  const second = `${place}::${mediaType}`
  const first = memory[place]
  return memory[second] || (first && typeOf(first) !== mediaType) ? second : place
}

/** Behind the address of a file that shares folder and name with another one on the same computer. */
const APART = '#apart'

/** All of the church's computers know a file by its folder and name, wherever it lies on each. */
function keyOf(memory: Memory, clip: Clip): string {
  const address = lastingAddress(clip)
  const apart = `${address}${APART}`
  const shared = address ? endOfAddress(address) : clip.name
  return keyAt(memory, memory[apart] ? apart : shared, clip.mediaType)
}

/** What each computer remembered for itself, by the whole address, holds until the clip is changed on one of them. */
const entryOf = (memory: Memory, clip: Clip): RememberedClip | undefined =>
  memory[keyOf(memory, clip)] ?? memory[keyAt(memory, clip.url, clip.mediaType)]

export function rememberedClip(clip: Clip): Omit<RememberedClip, 'places'> | undefined {
  const entry = entryOf(state.mediaLoopMeta, clip)
  if (!entry) return undefined
  const { places: _, ...remembered } = entry
  return remembered
}

const { pinAsOverlay: _, ...settings } = clipSettingsAtStart()
const fields = Object.keys({ ...settings, folder: '', kind: '', favorite: '' }) as Exclude<
  keyof RememberedClip,
  'places'
>[]

function setMemory(memory: Memory): void {
  state.mediaLoopMeta = memory
  void save('mediaLoopMeta')
}

/** Many at once: what is remembered of thousands takes a millisecond to copy. */
export function rememberClips(items: readonly MediaBankItem[]): void {
  let memory = state.mediaLoopMeta
  for (const item of items) {
    if (!item.name) continue
    const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
    const before = entryOf(memory, item)
    const entry = withFields(before ?? {}, { folder: 'General', kind: 'loop', ...settings, ...before, ...set })
    if (entry === before) continue
    if (memory === state.mediaLoopMeta) memory = { ...memory }
    const places = new Set(entry.places).add(lastingAddress(item))
    memory[keyOf(memory, item)] = { ...entry, places: [...places].filter(Boolean) }
  }
  if (memory !== state.mediaLoopMeta) setMemory(memory)
}

/**
 * Settles what is remembered of which file: of two that share folder and name the one that had it keeps it, and the
 * other goes its own way. What is remembered by a name alone goes to one file: that in its folder, else the first.
 */
export function recallClips(files: readonly (Clip & { directory?: string })[]): void {
  const before = state.mediaLoopMeta
  const memory = { ...before }
  const users = new Map(state.videoLoopsBank.map((item) => [keyOf(before, item), item.url]))
  const byName = ({ name, mediaType }: Clip) => keyAt(before, name, mediaType)
  const isOwner = (file: Clip) => before[keyOf(before, file)]?.places?.includes(file.url) === true
  const isAtHome = (file: (typeof files)[number]) => isOwner(file) || before[byName(file)]?.folder === file.directory
  const lasting = files.filter(lastingAddress)
  for (const file of [...lasting.filter(isAtHome), ...lasting.filter((each) => !isAtHome(each))]) {
    const key = keyOf(memory, file)
    const user = users.get(key) ?? file.url
    users.set(key, user)
    const name = byName(file)
    if (user !== file.url) {
      const own = isOwner(file) ? memory[key] : memory[keyAt(memory, file.url, file.mediaType)]
      memory[`${file.url}${APART}`] = own ?? newEntry(file)
    } else if (!entryOf(memory, file) && memory[name]) {
      memory[key] = memory[name]
      delete memory[name]
    }
  }
  if (Object.keys(memory).some((key) => !before[key])) setMemory(memory)
}

/** Whatever these videos were before, they are loops with the usual settings now. */
export function rememberAsNewLoops(videos: readonly Clip[]): void {
  recallClips(videos)
  const memory = { ...state.mediaLoopMeta }
  for (const video of videos) memory[keyOf(memory, { ...video, mediaType: 'video' })] = { kind: 'loop' }
  setMemory(memory)
}
