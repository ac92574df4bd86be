/*
 * Keeps all verses in a single IndexedDB record under one fixed key, so reading fetches the whole
 * list and writing replaces it.
 */
import { chance } from '#model/basics/chance'
import { records } from '#model/basics/plain-data'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { openRecords, recordsIn } from '../record-database'

const ID = 'master_verses'

const openZolvaBibleIdb = () => openRecords('ZOLVA_VJ_BIBLE_DB_V45', 'bible_store')
const { read, change } = recordsIn('bible_store', openZolvaBibleIdb)

/** The browser's own copy of the Bible, all of it in one record. */
export const bibleDatabase = {
  // Counts the record, not its verses: a stored empty list is not empty here.
  isEmpty: async (): Promise<boolean> => (await read((store) => store.count(ID))) === 0,
  read: async (): Promise<BibleVerseRow[]> => records((await read((store) => store.get(ID)))?.verses),
  write: (verses: readonly BibleVerseRow[]): Promise<void> =>
    change((store) => store.put({ id: ID, updatedAt: chance.wallClock(), verses })),
}
