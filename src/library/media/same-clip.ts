import type { MediaFileEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { detectMediaAssetType } from '#model/media/media-types'

type Clip = Readonly<OnAirMedia & { folder?: string }>

export const isFileEntry = (entry: Readonly<MediaPlaylistEntry>): entry is MediaFileEntry =>
  entry.mediaType !== 'carousel'

/** Where a file lies; nothing for cameras and for what a browser has picked, whose addresses end with the desk. */
export const lastingAddress = ({ url = '' }: Clip): string => (/^(blob|live):/.test(url) ? '' : url)

/** By what a file is known, also after a restart: where it lies, else its name. */
export const placeOf = (clip: Clip): string => lastingAddress(clip) || (clip.name ?? '')

/** The file with its folder: on another computer, or on a stick that is a different drive today, these are the same. */
export const endOfAddress = (address: string): string =>
  address.slice(address.lastIndexOf('/', address.lastIndexOf('/') - 1) + 1)

const typeOf = ({ mediaType, name }: Clip) => mediaType || detectMediaAssetType(name)

const lieApart = (a: Clip, b: Clip) => a.url !== b.url && lastingAddress(a) !== '' && lastingAddress(b) !== ''

const hasName = (a: Clip, b: Clip) => Boolean(a.name) && a.name === b.name

/** Intro.mp4 and Intro.mp3 are two clips of one name. */
export const hasSameName = (a: Clip, b: Clip): boolean => hasName(a, b) && typeOf(a) === typeOf(b)

type Sign = (a: Clip, b: Clip) => boolean

/** From the surest to the weakest. Ids may be new after a restart. */
const signs: readonly Sign[] = [
  (a, b) => Boolean(a.url) && a.url === b.url,
  (a, b) => a.id !== undefined && (a.id === b.id || a.id === b.liveRefId) && !lieApart(a, b),
  (a, b) => hasSameName(a, b) && a.folder === b.folder && !lieApart(a, b),
  (a, b) => hasSameName(a, b) && !lieApart(a, b),
  // Older records don't tell what they name.
  (a, b) => hasName(a, b) && !(a.mediaType && b.mediaType) && !lieApart(a, b),
]

const hasMoved: Sign = (a, b) => hasSameName(a, b) && endOfAddress(a.url ?? '') === endOfAddress(b.url ?? '')

export const isSameClip = (a: Clip, b: Clip): boolean => signs.some((agree) => agree(a, b))

/** The entry of a list that stands for the same clip. */
export function findClip<C extends Clip>(list: readonly C[], clip: Clip): C | undefined {
  for (const agree of [...signs, hasMoved]) {
    const found = list.find((each) => agree(each, clip))
    if (found) return found
  }
  return undefined
}

/** Finds each clip another one of the list: files of one name stay as many as they are. */
export function pairClips<A extends Clip, C extends Clip>(clips: readonly A[], list: readonly C[]): Map<A, C> {
  const pairs = new Map<A, C>()
  const left = new Set(list)
  for (const agree of signs) {
    for (const clip of clips) {
      const found = pairs.has(clip) ? undefined : [...left].find((each) => agree(each, clip))
      if (!found) continue
      pairs.set(clip, found)
      left.delete(found)
    }
  }
  return pairs
}
