// A worker: a whole Bible takes a second to read and write, in which no click would be answered.

import { decodeText } from '#model/basics/decode-text'
import { records } from '#model/basics/plain-data'
import type { BibleDisk, BibleVerseRow } from '#model/bible/bible-records'
import { withoutExtension } from '../without-extension'
import { bibleDatabase } from './bible-database'
import type { BibleFile, Errand, Findings } from './errand'
import { joinVerses } from './join-verses'
import { type KnownVersions, readBibleFile } from './read-bible-file'

/** A page reads so many between two frames. */
const VERSES_AT_ONCE = 3000

const textOf = async (content: Blob | string) =>
  typeof content === 'string' ? content : decodeText(await content.arrayBuffer())

async function readDisk(file: Blob | null): Promise<BibleDisk> {
  try {
    const { versions, verses } = JSON.parse(await textOf(file ?? ''))
    return { versions: Array.isArray(versions) ? versions.map(String) : [], verses: records(verses) }
  } catch {
    return { versions: [], verses: [] }
  }
}

/** Sends the table ahead and answers the texts that it went in: the host's file is made of the same ones. */
function tell(verses: readonly BibleVerseRow[]): string[] {
  const texts: string[] = []
  for (let from = 0; from < verses.length; from += VERSES_AT_ONCE) {
    const text = JSON.stringify(verses.slice(from, from + VERSES_AT_ONCE))
    postMessage(text)
    texts.push(text)
  }
  return texts
}

const writeDisk = (versions: string[], texts: string[]) =>
  new Blob([
    `{"versions":${JSON.stringify(versions)},"verses":[`,
    texts
      .map((text) => text.slice(1, -1))
      .filter(Boolean)
      .join(),
    ']}',
  ])

async function readFile({ name, content, code = '' }: BibleFile, known: KnownVersions) {
  try {
    return { name, ...readBibleFile(await textOf(content), name, code, known) }
  } catch (error) {
    return { name, version: '', verses: [], reason: (error as Error).message }
  }
}

/** So many verses are more than the sample. */
const WHOLE = 500

/** "Biblia de Estudio.xml" as "BIBLIADEESTU". */
const codeOfName = (name: string) =>
  withoutExtension(name)
    .normalize('NFD')
    .replace(/[^a-z0-9]/gi, '')
    .toUpperCase()
    .slice(0, 12)

/** A file that doesn't tell its version comes in as the one in use, unless that would write over a whole Bible. */
async function readFiles(files: readonly BibleFile[], known: KnownVersions, stored: readonly BibleVerseRow[]) {
  let isTaken = stored.filter((verse) => verse[known.inUse]).length >= WHOLE
  const read = []
  for (const file of files) {
    const inUse = (isTaken && codeOfName(file.name)) || known.inUse
    const found = await readFile(file, { ...known, inUse })
    isTaken ||= found.version === known.inUse && found.verses.length >= WHOLE
    read.push(found)
  }
  return read
}

/** The versions that the first verses have. */
const versionsOf = (verses: readonly BibleVerseRow[]): string[] =>
  verses.slice(0, 50).flatMap(({ book, ch, v, ...texts }) => Object.keys(texts))

async function run({ why, onDisk, files, known, sample }: Errand): Promise<Findings> {
  const disk = await readDisk(onDisk)
  const isOnDisk = disk.verses.length > 0
  let isDatabaseSound = true
  const fail = (error: unknown) => {
    console.error('The browser’s copy of the Bible fails:', error)
    isDatabaseSound = false
  }
  const stored = isOnDisk ? disk.verses : ((await bibleDatabase.read().catch(fail)) ?? [])

  const read = await readFiles(files, known, stored)
  const brought = read.filter(({ verses }) => verses.length > 0)
  const isStored = stored.length > 0
  const verses = joinVerses(
    isStored ? stored : sample,
    brought.flatMap((file) => file.verses),
  )
  const texts = tell(verses)

  const found = why === 'start' && isStored ? [...disk.versions, ...versionsOf(stored)] : []
  const versions = [...new Set([...known.installed, ...found, ...brought.map(({ version }) => version)])]

  const isNew = brought.length > 0
  const fillsDatabase = why === 'start' && isOnDisk && (await bibleDatabase.isEmpty().catch(() => false))
  if ((isNew || fillsDatabase) && isDatabaseSound) await bibleDatabase.write(verses).catch(fail)
  const fillsDisk = why === 'start' && isStored && !isOnDisk
  return {
    files: read.map((file) => ({ ...file, verses: file.verses.length })),
    versions,
    isInDatabase: isDatabaseSound,
    forDisk: isNew || fillsDisk || (why === 'versions' && isStored) ? writeDisk(versions, texts) : undefined,
  }
}

self.onmessage = async ({ data }: MessageEvent<Errand>) => postMessage(await run(data))
