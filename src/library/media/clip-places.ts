import type { MediaBankItem, MediaType, RememberedClip } from '#model/media/media-records'
import { state } from '#state/state'
import { endOfAddress, placeOf } from './same-clip'

export type Clip = Pick<MediaBankItem, 'name' | 'url' | 'mediaType'>

const typeOf = ({ kind }: RememberedClip): MediaType =>
  kind === 'image' || kind === 'audio' || kind === 'live' ? kind : 'video'

export type Memory = typeof state.mediaLoopMeta

/** What is remembered of a file may stand under its place on another computer. */
function homeOf(memory: Memory, key: string): string {
  const { sameAs = '' } = memory[key] ?? {}
  return memory[sameAs] ? sameAs : key
}

/** Intro.mp4 and Intro.mp3 have one name. The one that came second is remembered with its type. */
export function ownKeyOf(memory: Memory, place: string, mediaType: MediaType = 'video'): string {
  const second = `${place}::${mediaType}`
  const first = memory[homeOf(memory, place)]
  return memory[second] || (first && typeOf(first) !== mediaType) ? second : place
}

/** Under which key a clip is remembered. */
export const keyOf = (memory: Memory, clip: Clip): string =>
  homeOf(memory, ownKeyOf(memory, placeOf(clip), clip.mediaType))

const endOf = (place: string, mediaType: MediaType = 'video') =>
  `${endOfAddress(place).replace(/::\w+$/, '')} ${mediaType}`

/**
 * The places of files that are not here and may be the same as these, by folder, name and type. Those that are known to
 * be the same as another one here are not among them.
 */
function placesElsewhere(memory: Memory, files: readonly Clip[], here: readonly Clip[]): Map<string, string[]> {
  const ends = new Set(files.map(({ url }) => endOfAddress(url)))
  const isNamesake = (place: string) => {
    const end = endOfAddress(place)
    return ends.has(end) || (end.includes('::') && ends.has(end.replace(/::\w+$/, '')))
  }
  const namesakes = [...state.videoLoopsBank, ...here].filter(({ url }) => isNamesake(url))
  const taken = new Set(namesakes.map((clip) => keyOf(memory, clip)))
  const places = new Map<string, string[]>()
  for (const key of Object.keys(memory).filter(isNamesake)) {
    const clip = memory[key]
    if (!clip || clip.sameAs || !key.includes('/') || taken.has(key)) continue
    const end = endOf(key, typeOf(clip))
    places.set(end, [...(places.get(end) ?? []), key])
  }
  return places
}

/** Of these clips, finds what is remembered of the same file on another computer, where each has gone its own way so far. */
export function twinFinder(memory: Memory, clips: readonly Clip[]): (clip: Clip, key: string) => string | undefined {
  const places = placesElsewhere(memory, clips, [])
  const shared = new Set(places.size > 0 ? Object.values(memory).map((clip) => clip?.sameAs) : [])
  return (clip, key) => {
    const [twin = '', ...others] = places.get(endOf(clip.url, clip.mediaType)) ?? []
    const isSure = others.length === 0 && key.startsWith(clip.url) && !shared.has(key) && !shared.has(twin)
    return isSure ? twin : undefined
  }
}

/** How many letters two addresses share at their ends. */
function closeness(a: string, b: string): number {
  let count = 0
  while (count < a.length && a.at(-1 - count) === b.at(-1 - count)) count++
  return count
}

/** Each file that is new here and the place of the same one on another computer: the more their addresses agree, the sooner. */
export function pairWithElsewhere(memory: Memory, strangers: readonly Clip[], here: readonly Clip[]): Memory {
  const elsewhere = placesElsewhere(memory, strangers, here)
  const pairs = strangers.flatMap(({ url, mediaType }) => {
    const key = ownKeyOf(memory, url, mediaType)
    return (elsewhere.get(endOf(url, mediaType)) ?? []).map((place) => ({ key, place }))
  })
  const found: Memory = {}
  const taken = new Set<string>()
  for (const { key, place } of pairs.toSorted((a, b) => closeness(b.key, b.place) - closeness(a.key, a.place))) {
    if (found[key] || taken.has(place)) continue
    taken.add(place)
    found[key] = { sameAs: place }
  }
  return found
}
