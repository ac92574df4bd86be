import type { BibleDrillState } from '#model/bible-records'
import { stateFields } from '#model/state-fields'
import { autoBarsAtStart, type PreviewWorshipItem, type Song, type WorshipPlaylistEntry } from '#model/worship-records'
import { readRecordLike, readTexts, type Stored } from './stored-values'

/** What the texts' screens share; the songs themselves come with the worship library. */
export const loadWorship = (stored: Stored) => ({
  songsDb: [] as Song[],
  freeTextsDb: [] as Song[],
  worshipPlaylist: [] as WorshipPlaylistEntry[],
  previewWorshipItem: null as PreviewWorshipItem | null,
  worshipThemeFolders: readTexts(stored, stateFields.worshipThemeFolders.key) ?? [
    'General',
    'Impacto & 3D',
    'Broadcast & Cajas',
    'Editorial & Citas',
  ],
  /** What the third and fourth monitor of the texts' screen show. */
  worshipQuadSlot3: 'stage_band',
  worshipQuadSlot4: 'stage_pastor',
  bibleDrillState: { book: '', ch: 0, selectedVerses: [] } as BibleDrillState,
  closeSongGoToLogo: stored.text(stateFields.closeSongGoToLogo.key) !== '0',
  worshipAutoBarsState: readRecordLike(stored, stateFields.worshipAutoBarsState.key, autoBarsAtStart()),
})
