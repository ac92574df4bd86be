import type { BibleDrillState } from '#model/bible-records'
import { autoBarsAtStart, type PreviewWorshipItem, type Song, type WorshipPlaylistEntry } from '#model/worship-records'
import { storedKeys } from './stored-keys'
import { readRecordLike, readTexts, type Stored } from './stored-values'

/** What the texts' screens share; the songs themselves come with the worship library. */
export const loadWorship = (stored: Stored) => ({
  songsDb: [] as Song[],
  freeTextsDb: [] as Song[],
  worshipPlaylist: [] as WorshipPlaylistEntry[],
  previewWorshipItem: null as PreviewWorshipItem | null,
  worshipThemeFolders: readTexts(stored, storedKeys.worshipThemeFolders) ?? [
    'General',
    'Impacto & 3D',
    'Broadcast & Cajas',
    'Editorial & Citas',
  ],
  /** What the third and fourth monitor of the texts' screen show. */
  worshipQuadSlot3: 'stage_band',
  worshipQuadSlot4: 'stage_pastor',
  bibleDrillState: { book: '', ch: 0, selectedVerses: [] } as BibleDrillState,
  closeSongGoToLogo: stored(storedKeys.closeSongGoToLogo) !== '0',
  worshipAutoBarsState: readRecordLike(stored, storedKeys.worshipAutoBarsState, autoBarsAtStart()),
})
