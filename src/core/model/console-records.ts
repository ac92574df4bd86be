import type { BibleVerseRow } from './bible-records'
import type { ServerPorts } from './bridge'
import type { CarouselProfile, MediaFit, MediaPlaylistEntry } from './media-records'
import type { ScenePreset } from './scene'
import type { WorshipPlaylistEntry } from './worship-records'

/** What the program shows in logo mode. */
export interface LogoSource {
  type: 'none' | 'preset' | 'image' | 'video'
  bankItemId?: string
  scene: ScenePreset | null
  imageEl: HTMLImageElement | null
  videoEl: HTMLVideoElement | null
  url: string
  fitMode: MediaFit
  scale?: number
  isTransparentBadge?: boolean
  label: string
}

export const noLogo = (): LogoSource => ({
  type: 'none',
  scene: null,
  imageEl: null,
  videoEl: null,
  url: '',
  fitMode: 'contain',
  label: 'Sin logo',
})

interface SetlistItemBase {
  id?: string
  name: string
  _markedOffline?: boolean
}

export type SetlistItem = SetlistItemBase &
  (
    | { kind?: 'preset'; presetId: string }
    | { kind: 'song' | 'text'; refId: string; themeId?: string }
    | { kind: 'verse'; verseList?: BibleVerseRow[]; verseObj?: BibleVerseRow; version?: string; themeId?: string }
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
  /** Finds a media item again when its id is new after a restart. */
  mediaName?: string
  mediaType?: string
  verseList?: BibleVerseRow[]
  version?: string
}

export const portsAtStart = (): ServerPorts => ({ http: 8090, osc: 8091 })

/** What goes on air together, by id. */
export interface LayerLinksStore {
  overlayToBg: Record<string, string>
  songToStyle: Record<string, string>
  songToBg: Record<string, string>
}
