// A worker: to pack a deck of sixty photos for the disk takes a second.
import { answerQuestions } from '#draw/ask-worker'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { mergeLists } from '#state/merge'
import { openRecords, recordsIn } from '../record-database'

/** Its picture came before it, or is stored already; the slides of a deck are told apart by their `index`. */
type LightSlide = Omit<PresentationSlide, 'dataUrl'>

export interface LightDeck extends Omit<PresentationDeck, 'slides'> {
  slides: LightSlide[]
}

export type DeckErrand =
  | { picture: string; index: number; deckId: string }
  | { save: LightDeck }
  | { change: LightDeck; was: LightSlide[] }
  | { remove: string }
  | { read: string }
  | 'list'

const openPresIdb = () => openRecords('ZOLVA_VJ_PRESENTATIONS_DB_V48', 'decks')
const { read, change } = recordsIn('decks', openPresIdb)

/** Those that have come for a deck that is not stored yet. */
let waiting = { deckId: '', pictures: new Map<number, string>() }

const isWhole = (slides: Partial<PresentationSlide>[]) => slides.every(({ dataUrl }) => dataUrl)
const lostPictures = ({ title }: LightDeck) => new Error(`"${title}" has lost its pictures`)

async function save(deck: LightDeck): Promise<void> {
  const { pictures } = waiting
  waiting = { deckId: '', pictures: new Map() }
  const slides = deck.slides.map((slide) => ({ ...slide, dataUrl: pictures.get(slide.index) }))
  if (!isWhole(slides)) throw lostPictures(deck)
  await change((decks) => decks.put({ ...deck, slides }))
}

const named = (slides: LightSlide[]) => slides.map((slide) => ({ ...slide, id: slide.index }))

/** The stored slides with what this change made of them: the other console may have changed others. */
const joined = (was: LightSlide[], stored: PresentationSlide[], now: LightSlide[]) =>
  (mergeLists(named(was), named(stored), named(now)) as (PresentationSlide & { id: number })[]).map(
    ({ id: _, ...slide }) => slide,
  )

async function changeStored(deck: LightDeck, was: LightSlide[]): Promise<void> {
  let isChanged = false
  await change((decks) => {
    const reading: IDBRequest<PresentationDeck | undefined> = decks.get(deck.id)
    reading.onsuccess = () => {
      const slides = reading.result && joined(was, reading.result.slides, deck.slides)
      isChanged = Boolean(slides && isWhole(slides))
      if (isChanged) decks.put({ ...deck, slides })
    }
  })
  if (!isChanged) throw lostPictures(deck)
}

function take({ deckId, index, picture }: Extract<DeckErrand, { picture: string }>): void {
  if (waiting.deckId !== deckId) waiting = { deckId, pictures: new Map() }
  waiting.pictures.set(index, picture)
}

answerQuestions(async (errand: DeckErrand) => {
  if (errand === 'list') return read((decks) => decks.getAllKeys())
  if ('picture' in errand) return take(errand)
  if ('save' in errand) return save(errand.save)
  if ('change' in errand) return changeStored(errand.change, errand.was)
  if ('read' in errand) return read((decks) => decks.get(errand.read))
  return change((decks) => decks.delete(errand.remove))
})
