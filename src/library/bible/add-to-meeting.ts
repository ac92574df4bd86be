import { newId } from '#model/basics/chance'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { setPlaylist, signOf } from '../songs/meeting-playlist'
import { lookInPreview } from './kept-passage'
import { formatBiblePassageSlide } from './passage'
import { versionInUse } from './versions'

/** Puts a passage at the end of the meeting's playlist, and of the active setlist. Without a style it follows the one on air. */
export function addVersesToMeeting(verses: readonly BibleVerseRow[], usualThemeId = ''): void {
  const passage = formatBiblePassageSlide(verses, versionInUse())
  const [verseObj] = verses
  if (!passage || !verseObj) return
  const { title, bibleVersion: version } = passage
  const verseList = [...verses]
  const { defaultThemeId: themeId = usualThemeId, bgPresetId } = lookInPreview(passage.id)
  setPlaylist([
    ...state.worshipPlaylist,
    { id: newId('wp'), type: 'verse', verseList, verseObj, version, title, themeId, bgPresetId },
  ])
  actions.addMasterEventItem?.({
    kind: 'verse',
    verseList,
    version,
    themeId,
    bgPresetId,
    name: `${signOf.verse} ${title}`,
  })
}
