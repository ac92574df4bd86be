import { newId } from '#model/basics/chance'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { setPlaylist, signOf } from '../songs/meeting-playlist'
import { formatBiblePassageSlide } from './passage'
import { versionInUse } from './versions'

/** Puts a passage at the end of the meeting's playlist, and of the active setlist. Without a style it follows the one on air. */
export function addVersesToMeeting(verses: readonly BibleVerseRow[], themeId = ''): void {
  const passage = formatBiblePassageSlide(verses, versionInUse())
  const [verseObj] = verses
  if (!passage || !verseObj) return
  const { title, bibleVersion: version } = passage
  const verseList = [...verses]
  setPlaylist([
    ...state.worshipPlaylist,
    { id: newId('wp'), type: 'verse', verseList, verseObj, version, title, themeId },
  ])
  actions.addMasterEventItem?.({ kind: 'verse', verseList, version, name: `${signOf.verse} ${title}` })
}
