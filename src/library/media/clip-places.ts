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
  `${endOfAddress(place.replace(/::\w+$/, ''))} ${mediaType}`

/** The places of files that are not here, by their folders and names, but for those that are known to be the same as one here. */
function placesElsewhere(memory: Memory, here: readonly Clip[]): Map<string, string[]> {
  const taken = new Set([...state.videoLoopsBank, ...here].map((clip) => keyOf(memory, clip)))
  const places = new Map<string, string[]>()
  for (const [key, clip] of Object.entries(memory)) {
    if (!clip || clip.sameAs || !key.includes('/') || taken.has(key)) continue
    const end = endOf(key, typeOf(clip))
    places.set(end, [...(places.get(end) ?? []), key])
  }
  return places
}

/** Finds what is remembered of the same file on another computer, where each has gone its own way so far. */
export function twinFinder(memory: Memory): (clip: Clip, key: string) => string | undefined {
  const places = placesElsewhere(memory, [])
  const shared = new Set(Object.values(memory).map((clip) => clip?.sameAs))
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
  const elsewhere = placesElsewhere(memory, here)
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
