/*
 * Reads stored playlist entries into one of two forms, chosen by their type. What is no record, or
 * has a type other than the three known ones, gives undefined.
 */
import { asText, isRecord } from '#model/basics/plain-data'
import { inForm, needed, recordsOf, text } from '#model/basics/sound'
import { readVerses } from '#model/bible/read-verses'
import type { SongPlaylistEntry, VersePlaylistEntry, WorshipPlaylistEntry } from './worship-records'

const look = { id: asText, title: asText, themeId: text, bgPresetId: text }

function readEntry(foreign: unknown): WorshipPlaylistEntry | undefined {
  if (!isRecord(foreign)) return undefined
  // An entry without a type counts as a song; a type of null does not take the default and is
  // turned down below.
  const { type = 'song' } = foreign
  if (type === 'verse') {
    return inForm<VersePlaylistEntry>(foreign, {
      ...look,
      type: () => type,
      verseList: needed(readVerses, []),
      // `readVerses` takes a list, so the single verse goes in as a list of one and its first
      // result comes out.
      verseObj: (verse) => readVerses([verse])?.[0],
      version: asText,
    })
  }
  if (type !== 'song' && type !== 'text') return undefined
  return inForm<SongPlaylistEntry>(foreign, { ...look, type: () => type, refId: asText })
}

/** The songs, texts and passages of a meeting. */
export const readWorshipPlaylist = recordsOf(readEntry)
