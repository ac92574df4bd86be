import type { BibleVerseRow } from '#model/bible/bible-records'
import type { CarouselProfile, MediaPlaylistEntry, MediaType } from '#model/media/media-records'
import type { WorshipPlaylistEntry } from '#model/songs/worship-records'

interface SetlistItemBase {
  id?: string
  name: string
  _markedOffline?: boolean
}

export type SetlistItem = SetlistItemBase &
  (
    | { kind?: 'preset'; presetId: string }
    | { kind: 'song' | 'text'; refId: string; themeId?: string }
    | {
        kind: 'verse'
        verseList?: BibleVerseRow[]
        verseObj?: BibleVerseRow
        version?: string
        themeId?: string
        bgPresetId?: string
      }
    | { kind: 'video'; videoData: MediaPlaylistEntry }
    | { kind: 'carousel'; carouselId: string; carouselSnapshot?: CarouselProfile }
    | { kind: 'presentation'; presId: string }
  )

/** A setlist: the running order of one meeting. */
export interface MasterEvent {
  id: string
  name: string
  date: string
  time: string
  items: SetlistItem[]
  worshipPlaylist?: WorshipPlaylistEntry[]
  mediaPlaylist?: MediaPlaylistEntry[]
}

/** Something pinned to the bar of favourites. */
export interface QuickFavoriteItem {
  uid: string
  kind: 'preset' | 'overlay' | 'media' | 'carousel' | 'presentation' | 'song' | 'text' | 'verse'
  name: string
  refId?: string
  /** These find a media item again when its id is new after a restart. */
  mediaName?: string
  mediaUrl?: string
  mediaType?: MediaType
  verseList?: BibleVerseRow[]
  version?: string
}
