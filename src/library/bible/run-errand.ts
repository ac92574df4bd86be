// A worker: a whole Bible takes a second to read and write, in which no click would be answered.

import { decodeText } from '#model/basics/decode-text'
import { records } from '#model/basics/plain-data'
import { reasonOf } from '#model/basics/reason-of'
import type { BibleDisk, BibleVerseRow } from '#model/bible/bible-records'
import { bibleDatabase } from './bible-database'
import type { BibleFile, Errand, Findings } from './errand'
import { joinVerses, replacesTexts } from './join-verses'
import { readBibleFile } from './read-bible-file'

/** A page reads so many between two frames. */
const VERSES_AT_ONCE = 3000

const textOf = async (content: Blob | string) =>
  typeof content === 'string' ? content : decodeText(await content.arrayBuffer())

async function readDisk(file: Blob | null): Promise<BibleDisk> {
  try {
    const { versions, verses } = JSON.parse(await textOf(file ?? ''))
    return { versions: Array.isArray(versions) ? versions.map(String) : [], verses: records(verses) }
  } catch {
    // No file and one that can't be parsed end alike, as an empty disk, and `run` turns to the
    // database.
    return { versions: [], verses: [] }
  }
}

/** Sends the table ahead and answers the texts that it went in: the host's file is made of the same ones. */
function tell(verses: readonly BibleVerseRow[]): string[] {
  const texts: string[] = []
  for (let from = 0; from < verses.length; from += VERSES_AT_ONCE) {
    const text = JSON.stringify(verses.slice(from, from + VERSES_AT_ONCE))
    // Each part goes out as a string, ahead of the findings object that ends the errand. An empty
    // table sends no part.
    postMessage(text)
    texts.push(text)
  }
  return texts
}

/**
 * Each text is a JSON array of its own. Without their brackets, "[a,b]" and "[c]" join to "a,b,c"
 * inside one array, so the verses needn't be turned into JSON a second time.
 */
const writeDisk = (versions: string[], texts: string[]) =>
  new Blob([
    `{"versions":${JSON.stringify(versions)},"verses":[`,
    texts
      .map((text) => text.slice(1, -1))
      .filter(Boolean)
      .join(),
    ']}',
  ])

async function readFile({ name, content, code = '' }: BibleFile, installed: readonly string[]) {
  try {
    return { name, ...readBibleFile(await textOf(content), name, code, installed) }
  } catch (error) {
    // A file that fails becomes a finding with its reason and no verses, so the files after it are
    // still read.
    return { name, version: '', verses: [], reason: reasonOf(error) }
  }
}

/** The versions that the first verses have. */
const versionsOf = (verses: readonly BibleVerseRow[]): string[] =>
  verses.slice(0, 50).flatMap(({ book, ch, v, ...texts }) => Object.keys(texts))

async function run({ why, onDisk, files, installed, sample }: Errand): Promise<Findings> {
  const disk = await readDisk(onDisk)
  const isOnDisk = disk.verses.length > 0
  let isDatabaseSound = true
  // A failing database doesn't end the errand: the flag bars the later write and is passed on in
  // `isInDatabase`.
  const fail = (error: unknown) => {
    console.error('The browser’s copy of the Bible fails:', error)
    isDatabaseSound = false
  }
  // Verses on the disk win; the database is read only when the disk has none.
  const stored = isOnDisk ? disk.verses : ((await bibleDatabase.read().catch(fail)) ?? [])

  const isStored = stored.length > 0
  let verses = isStored ? stored : sample
  const read = []
  for (const file of files) {
    const found = await readFile(file, installed)
    // The comparison is with the table as the files before this one left it, so the order of the
    // files matters. A file that is held back counts 0 verses, which also keeps its version out of
    // `brought`.
    const isTaken = !file.mayReplace && replacesTexts(verses, found.verses, sample)
    read.push({ ...found, isTaken, verses: isTaken ? 0 : found.verses.length })
    if (!isTaken) verses = joinVerses(verses, found.verses)
  }
  const brought = read.filter(({ verses }) => verses > 0)
  // The table is sent before the database is written, so the page needn't wait for that.
  const texts = tell(verses)

  const found = why === 'start' && isStored ? [...disk.versions, ...versionsOf(stored)] : []
  // A set keeps the first place of a code, so the installed versions keep their order and new ones
  // follow.
  const versions = [...new Set([...installed, ...found, ...brought.map(({ version }) => version)])]

  const isNew = brought.length > 0
  // A disk with verses fills an empty database at the start. If the check for emptiness fails, it
  // counts as filled and no write is tried.
  const fillsDatabase = why === 'start' && isOnDisk && (await bibleDatabase.isEmpty().catch(() => false))
  if ((isNew || fillsDatabase) && isDatabaseSound) await bibleDatabase.write(verses).catch(fail)
  // The other way round, a table that only the database had is given to the disk.
  const fillsDisk = why === 'start' && isStored && !isOnDisk
  return {
    files: read,
    versions,
    isInDatabase: isDatabaseSound,
    forDisk: isNew || fillsDisk || (why === 'versions' && isStored) ? writeDisk(versions, texts) : undefined,
  }
}

self.onmessage = async ({ data }: MessageEvent<Errand>) => postMessage(await run(data))
