import { mapChanged } from '#model/basics/plain-data'
import type { BibleDrillState } from '#model/bible/bible-records'
import { stateFields } from '#model/desk/state-fields'
import { readWorshipPlaylist } from '#model/songs/read-playlist'
import { readSongs } from '#model/songs/read-song'
import {
  autoBarsAtStart,
  type CustomSlideTag,
  liveWorshipAtStart,
  type PreviewWorshipItem,
  type Song,
  type SongType,
  type WorshipPlaylistEntry,
} from '#model/songs/worship-records'
import { DEFAULT_CUSTOM_SLIDE_TAGS, readSlideTag } from '#model/stage/slide-tags'
import { loadTextThemes } from './load-text-themes'
import { readRecordLike, readRecords, type Stored } from './stored-values'

const loadSongs = (stored: Stored, { key }: { key: string }): Song[] => readSongs(stored.list(key)) ?? []

/** The order of the meeting, without the example that earlier versions came with. */
function loadPlaylist(stored: Stored): WorshipPlaylistEntry[] {
  const entries = readWorshipPlaylist(stored.list(stateFields.worshipPlaylist.key)) ?? []
  return entries.map(({ id }) => id).join() === 'wp_1,wp_2,wp_3,wp_4' ? [] : entries
}

/** The style that was chosen for texts without one of their own is theirs again after a restart. */
function loadActiveStyle(stored: Stored) {
  const atStart = liveWorshipAtStart()
  const activeStyleId = stored.text(stateFields.activeStyleId.key) || atStart.themeId
  return { activeStyleId, liveWorshipState: { ...atStart, themeId: activeStyleId } }
}

/** What the texts' screens share. */
export const loadWorship = (stored: Stored) => ({
  songsDb: loadSongs(stored, stateFields.songsDb),
  freeTextsDb: loadSongs(stored, stateFields.freeTextsDb),
  worshipPlaylist: loadPlaylist(stored),
  customSlideTags: mapChanged(
    readRecords<CustomSlideTag>(stored, stateFields.customSlideTags.key) ?? [...DEFAULT_CUSTOM_SLIDE_TAGS],
    readSlideTag,
  ),
  worshipLibSubTab: 'songs' as 'songs' | 'texts' | 'bible' | 'playlist',
  previewWorshipItem: null as PreviewWorshipItem | null,
  /** What is open in the song editor. */
  editingWorshipItem: null as { id: string; catType: SongType } | null,
  ...loadTextThemes(stored),
  ...loadActiveStyle(stored),
  /** The type families of this computer, once somebody has looked for them. */
  localSystemFonts: [] as string[],
  /** What the third and fourth monitor of the texts' screen show. */
  worshipQuadSlot3: 'preview_selected',
  worshipQuadSlot4: 'stage_pastor',
  bibleDrillState: { book: '', ch: 0, selectedVerses: [] } as BibleDrillState,
  /** Where the words of songs are searched. */
  lyricsServiceAddress: stored.text(stateFields.lyricsServiceAddress.key) || 'https://lrclib.net',
  closeSongGoToLogo: stored.text(stateFields.closeSongGoToLogo.key) !== '0',
  worshipAutoBarsState: readRecordLike(stored, stateFields.worshipAutoBarsState.key, autoBarsAtStart()),
})
