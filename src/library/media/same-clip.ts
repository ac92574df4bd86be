import type { MediaFileEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { detectMediaAssetType } from '#model/media/media-types'

type Clip = Readonly<OnAirMedia>

export const isFileEntry = (entry: Readonly<MediaPlaylistEntry>): entry is MediaFileEntry =>
  entry.mediaType !== 'carousel'

const typeOf = ({ mediaType, name }: Clip) => mediaType || detectMediaAssetType(name)

/** Intro.mp4 and Intro.mp3 are two clips of one name. */
const hasSameName = (a: Clip, b: Clip) => Boolean(a.name) && a.name === b.name && typeOf(a) === typeOf(b)

/** From the surest sign to the weakest: ids and the addresses of picked files are new after a restart. */
const signs: ((a: Clip, b: Clip) => boolean)[] = [
  (a, b) => a.id !== undefined && (a.id === b.id || a.id === b.liveRefId),
  (a, b) => Boolean(a.url) && a.url === b.url,
  hasSameName,
]

export const isSameClip = (a: Clip, b: Clip): boolean => signs.some((agree) => agree(a, b))

/** The entry of a list that stands for the same clip. */
export function findClip<C extends Clip>(list: readonly C[], clip: Clip): C | undefined {
  for (const agree of signs) {
    const found = list.find((each) => agree(each, clip))
    if (found) return found
  }
  return undefined
}
