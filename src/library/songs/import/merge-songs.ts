import { chance, uniqueStamp } from '#model/chance'
import { withFields } from '#model/plain-data'
import type { Song, SongType } from '#model/worship-records'
import { normBibleSearchStr } from '../search-songs'
import type { ImportedSong } from './imported-song'

/** What becomes of a song that is already there. */
export type DuplicateMode = 'overwrite' | 'rename' | 'skip'

interface Place {
  song: Song
  /** The smaller, the higher up in the library. */
  at: number
  /** This import has written it. */
  isNew?: true
}

const titleKey = ({ title }: Song) => normBibleSearchStr(title)

/** A library by ids and titles; of equal ones the first counts. */
function shelve(library: readonly Song[], items: readonly ImportedSong[]) {
  const places = library.map((song, at): Place => ({ song, at }))
  const made = items.filter(({ isNamedHere }) => isNamedHere).map(titleKey)
  return {
    places,
    byId: new Map(places.toReversed().map((place) => [place.song.id, place])),
    byTitle: new Map(places.toReversed().map((place) => [titleKey(place.song), place])),
    /** The songs of one file may all be named after it, which tells nothing about any of them. */
    sharedTitles: new Set(made.filter((key, index) => made.indexOf(key) !== index)),
  }
}

type Shelf = ReturnType<typeof shelve>

/** Songs that come in together are the same only by a title of their own: ids and titles that were made up may meet by chance. */
function findSame({ byId, byTitle, sharedTitles }: Shelf, item: ImportedSong): Place | undefined {
  const key = titleKey(item)
  const sameId = byId.get(item.id)
  const sameTitle = key ? byTitle.get(key) : undefined
  const isSameTitle = !item.isNamedHere || !(sameTitle?.isNew || sharedTitles.has(key))
  return [!sameId?.isNew && sameId, isSameTitle && sameTitle]
    .filter((place) => typeof place === 'object')
    .sort((a, b) => a.at - b.at)[0]
}

/** The songs that the library already has. */
export function findDuplicates(library: readonly Song[], items: readonly ImportedSong[]): ImportedSong[] {
  const shelf = shelve(library, items)
  return items.filter((item) => findSame(shelf, item))
}

/** What a file leaves empty it does not know; that stays as it was. */
const overwritten = (old: Song, { isNamedHere, ...item }: ImportedSong): Song =>
  withFields(old, {
    ...Object.fromEntries(Object.entries(item).filter(([, value]) => value !== '')),
    id: old.id,
    title: isNamedHere ? old.title : item.title,
    rawSlides: undefined,
  })

function copyTitle(title: string, { byTitle }: Shelf): string {
  let copy = `${title} (Copia)`
  for (let number = 2; byTitle.has(normBibleSearchStr(copy)); number++) copy = `${title} (Copia ${number})`
  return copy
}

const newId = (type: SongType) =>
  `${type === 'text' ? 'txt' : 'song'}_${uniqueStamp()}_${Math.floor(chance.random() * 9999)}`

export interface Merged {
  songs: Song[]
  added: number
  updated: number
  skipped: number
}

/** Brings songs into a library, new ones at its top. */
export function mergeSongs(
  type: SongType,
  library: readonly Song[],
  items: readonly ImportedSong[],
  mode: DuplicateMode,
): Merged {
  const shelf = shelve(library, items)
  const added: Place[] = []
  let [updated, skipped] = [0, 0]
  for (const item of items) {
    const same = findSame(shelf, item)
    if (same && mode === 'skip') {
      skipped++
    } else if (same && mode === 'overwrite') {
      same.song = overwritten(same.song, item)
      same.isNew = true
      updated++
      if (item.isNamedHere) shelf.byTitle.delete(titleKey(item))
      else if (!shelf.byTitle.has(titleKey(item))) shelf.byTitle.set(titleKey(item), same)
    } else {
      const { isNamedHere, ...song } = item
      if (same) song.title = copyTitle(song.title, shelf)
      if (same || shelf.byId.has(song.id)) song.id = newId(type)
      const place: Place = { song, at: -1 - added.length, isNew: true }
      added.push(place)
      shelf.byId.set(song.id, place)
      if (!isNamedHere || same) shelf.byTitle.set(titleKey(song), place)
    }
  }
  return {
    songs: [...added.toReversed(), ...shelf.places].map(({ song }) => song),
    added: added.length,
    updated,
    skipped,
  }
}
