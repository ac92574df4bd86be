import { newId } from '#model/basics/chance'
import { withFields } from '#model/basics/plain-data'
import type { Song, SongType } from '#model/songs/worship-records'
import { normBibleSearchStr } from '../search-songs'
import type { ImportedSong } from './imported-song'

/** What becomes of a song that is already there. */
export type DuplicateMode = 'overwrite' | 'rename' | 'skip'

/** What the songs of one import know of one another, and what became of them so far. */
export interface SongImport {
  type: SongType
  mode: DuplicateMode
  /** The songs of one file may all be named after it, which tells nothing about any of them. */
  sharedTitles: ReadonlySet<string>
  /** The library's songs by their words, for those whose title tells nothing. */
  idsByWords: ReadonlyMap<string, string>
  /** What this import has written, by the ids that it has in the library. */
  written: Map<string, ImportedSong>
  added: number
  updated: number
  skipped: number
}

const titleKey = ({ title }: Song) => normBibleSearchStr(title)

/** However they are cut into slides and lines. */
const wordsOf = ({ slides }: Song) =>
  slides
    .map(({ text }) => text)
    .join('')
    .replace(/\s+/g, '')

export function startImport(
  type: SongType,
  library: readonly Song[],
  items: readonly ImportedSong[],
  mode: DuplicateMode,
): SongImport {
  const made = items.filter(({ isNamedHere }) => isNamedHere).map(titleKey)
  const searched = made.length > 0 ? library.toReversed() : []
  return {
    type,
    mode,
    sharedTitles: new Set(made.filter((key, index) => made.indexOf(key) !== index)),
    idsByWords: new Map(searched.map((song) => [wordsOf(song), song.id])),
    written: new Map(),
    added: 0,
    updated: 0,
    skipped: 0,
  }
}

interface Place {
  song: Song
  /** The smaller, the higher up in the library. */
  at: number
}

type Namesakes = Map<string, Place[]>

function enter(namesakes: Namesakes, title: string, place: Place): void {
  const others = namesakes.get(title)
  if (others) others.push(place)
  else namesakes.set(title, [place])
}

function leave(namesakes: Namesakes, place: Place): void {
  const key = titleKey(place.song)
  namesakes.set(key, namesakes.get(key)?.filter((each) => each !== place) ?? [])
}

/** A library by ids, of which the first of equal ones counts, and by the titles that songs were given. */
function shelve(library: readonly Song[], { written }: SongImport) {
  const places = library.map((song, at): Place => ({ song, at }))
  const named = places.map((place) => [titleKey(place.song), place] as const)
  const byTitle: Namesakes = new Map()
  for (const [title, place] of named) if (!written.get(place.song.id)?.isNamedHere) enter(byTitle, title, place)
  return {
    places,
    byId: new Map(places.toReversed().map((place) => [place.song.id, place])),
    byTitle,
    titles: new Set(named.map(([title]) => title)),
  }
}

type Shelf = ReturnType<typeof shelve>

/** Songs of one title are told apart by their ids and words: a library may have several called "Santo". */
function findNamesake(namesakes: readonly Place[], isNew: (place: Place) => boolean, item: ImportedSong) {
  const before = namesakes.filter((place) => !isNew(place)).sort((a, b) => a.at - b.at)
  if (namesakes.length === 1 && before[0]) return before[0]
  const words = namesakes.length > 0 ? wordsOf(item) : ''
  return (
    before.find(({ song }) => song.id === item.id) ?? namesakes.find(({ song }) => wordsOf(song) === words) ?? before[0]
  )
}

/**
 * Songs that come in together are the same only by a title of their own: ids and titles that were made up may meet
 * by chance. A song that got its title here is known by its words, too.
 */
function findSame(
  { byId, byTitle }: Shelf,
  { sharedTitles, idsByWords, written }: SongImport,
  item: ImportedSong,
): Place | undefined {
  const isNew = (place?: Place) => place !== undefined && written.has(place.song.id)
  const key = titleKey(item)
  const words = item.isNamedHere && wordsOf(item)
  const sameTitle = key ? findNamesake(byTitle.get(key) ?? [], isNew, item) : undefined
  const isTold = !item.isNamedHere || !(isNew(sameTitle) || sharedTitles.has(key))
  const others = [byId.get(item.id), words ? byId.get(idsByWords.get(words) ?? '') : undefined]
  return [...others.filter((place) => !isNew(place)), isTold ? sameTitle : undefined]
    .filter((place) => place !== undefined)
    .sort((a, b) => a.at - b.at)[0]
}

/** The songs that the library already has. */
export function findDuplicates(library: readonly Song[], items: readonly ImportedSong[]): ImportedSong[] {
  const run = startImport('song', library, items, 'skip')
  const shelf = shelve(library, run)
  return items.filter((item) => findSame(shelf, run, item))
}

/** What a file leaves empty it does not know; that stays as it was. */
const overwritten = (old: Song, { isNamedHere, ...item }: ImportedSong): Song =>
  withFields(old, {
    ...Object.fromEntries(Object.entries(item).filter(([, value]) => value !== '')),
    id: old.id,
    title: isNamedHere ? old.title : item.title,
    keepsSlides: item.keepsSlides,
    rawSlides: undefined,
  })

function copyTitle(title: string, { titles }: Shelf): string {
  let copy = `${title} (Copia)`
  for (let number = 2; titles.has(normBibleSearchStr(copy)); number++) copy = `${title} (Copia ${number})`
  return copy
}

/** The library with these songs of an import, new ones at its top. */
export function mergeSongs(library: readonly Song[], items: readonly ImportedSong[], run: SongImport): Song[] {
  const shelf = shelve(library, run)
  const added: Place[] = []
  for (const item of items) {
    const same = findSame(shelf, run, item)
    if (same && run.mode === 'skip') {
      run.skipped++
    } else if (same && run.mode === 'overwrite') {
      leave(shelf.byTitle, same)
      same.song = overwritten(same.song, item)
      run.written.set(same.song.id, item)
      run.updated++
      if (!item.isNamedHere) enter(shelf.byTitle, titleKey(item), same)
    } else {
      const { isNamedHere, ...song } = item
      if (same) song.title = copyTitle(song.title, shelf)
      if (same || shelf.byId.has(song.id)) song.id = newId(run.type === 'text' ? 'txt' : 'song')
      const place: Place = { song, at: -1 - added.length }
      added.push(place)
      run.written.set(song.id, item)
      run.added++
      shelf.byId.set(song.id, place)
      shelf.titles.add(titleKey(song))
      if (!isNamedHere) enter(shelf.byTitle, titleKey(song), place)
    }
  }
  return [...added.toReversed(), ...shelf.places].map(({ song }) => song)
}
