/*
 * Turns foreign data into setlists and pinned favourites, field by field, through readers composed
 * from small ones. A setlist passes each of its items through a form chosen by the item's kind,
 * while favourites share one form for all kinds. An entry of unknown kind gives undefined instead
 * of throwing.
 */
import { asText, isRecord } from '#model/basics/plain-data'
import { flag, inForm, needed, oneOf, type Reader, recordOf, recordsOf, text } from '#model/basics/sound'
import { readVerses } from '#model/bible/read-verses'
import { readCarousel, readMediaPlaylist, readPlaylistEntry } from '#model/media/read-media'
import { readWorshipPlaylist } from '#model/songs/read-playlist'
import type { MasterEvent, QuickFavoriteItem, SetlistItem } from './running-order-records'

const song = { refId: asText, themeId: text }

/** What an item of each kind has besides its name. */
const kinds: Record<NonNullable<SetlistItem['kind']>, Record<string, Reader<unknown>>> = {
  preset: { presetId: asText },
  song,
  text: song,
  verse: {
    verseList: readVerses,
    // The reader takes lists, so the single verse is wrapped in one and taken out again.
    verseObj: (verse) => readVerses([verse])?.[0],
    version: text,
    themeId: text,
    bgPresetId: text,
  },
  video: { videoData: readPlaylistEntry },
  carousel: { carouselId: asText, carouselSnapshot: readCarousel },
  presentation: { presId: asText },
}
/**
 * Own keys only: with a plain "in", a kind such as "toString" would pass as known.
 */
const isKind = (kind: unknown): kind is keyof typeof kinds => typeof kind === 'string' && Object.hasOwn(kinds, kind)

/** Nothing for what nobody could fire. */
function readItem(foreign: unknown): SetlistItem | undefined {
  // An item without a kind, or with null, counts as a preset, as the record type allows.
  const kind = isRecord(foreign) ? (foreign.kind ?? 'preset') : undefined
  if (!isRecord(foreign) || !isKind(kind)) return undefined
  const item = inForm<Record<string, unknown>>(foreign, {
    id: asText,
    name: asText,
    _markedOffline: flag,
    ...kinds[kind],
  })
  // A video carries its media in the item itself, so without readable data the whole item is
  // dropped.
  return kind === 'video' && !item.videoData ? undefined : (item as unknown as SetlistItem)
}

export const readEvents = recordsOf(
  recordOf<MasterEvent>({
    id: asText,
    name: asText,
    date: asText,
    time: asText,
    items: needed(recordsOf(readItem), []),
    worshipPlaylist: readWorshipPlaylist,
    mediaPlaylist: readMediaPlaylist,
  }),
)

const favourite = recordOf<Omit<QuickFavoriteItem, 'kind'>>({
  uid: asText,
  name: asText,
  refId: text,
  mediaName: text,
  mediaUrl: text,
  mediaType: oneOf('video', 'image', 'audio', 'live'),
  verseList: readVerses,
  version: text,
})
const favouriteKind = oneOf('preset', 'overlay', 'media', 'carousel', 'presentation', 'song', 'text', 'verse')

/**
 * The kind is checked before the fields are read. These records are told apart by uid and have no
 * id.
 */
export const readFavourites = recordsOf<QuickFavoriteItem>((foreign) => {
  const isKnown = isRecord(foreign) && favouriteKind(foreign.kind)
  return isKnown ? (favourite(foreign) as QuickFavoriteItem) : undefined
}, 'uid')
