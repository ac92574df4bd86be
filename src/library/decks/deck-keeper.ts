// A worker: to pack a deck of sixty photos for the disk takes a second.
import { answerQuestions } from '#draw/ask-worker'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { openRecords, recordsIn } from '../record-database'

/** A deck whose pictures came before it, or are stored already; its slides are told apart by their `index`. */
interface LightDeck extends Omit<PresentationDeck, 'slides'> {
  slides: Omit<PresentationSlide, 'dataUrl'>[]
}

export type DeckErrand =
  | { picture: string; index: number; deckId: string }
  | { save: LightDeck }
  | { remove: string }
  | { read: string }
  | 'list'

const openPresIdb = () => openRecords('ZOLVA_VJ_PRESENTATIONS_DB_V48', 'decks')
const { read, change } = recordsIn('decks', openPresIdb)

/** Those that have come for a deck that is not stored yet. */
let waiting = { deckId: '', pictures: new Map<number, string>() }

async function picturesOf(id: string): Promise<Map<number, string>> {
  if (waiting.deckId === id) return waiting.pictures
  const stored = await read<PresentationDeck | undefined>((decks) => decks.get(id))
  return new Map(stored?.slides.map(({ index, dataUrl }) => [index, dataUrl]))
}

async function save({ slides, ...deck }: LightDeck): Promise<void> {
  const pictures = await picturesOf(deck.id)
  waiting = { deckId: '', pictures: new Map() }
  const whole = slides.map((slide) => ({ ...slide, dataUrl: pictures.get(slide.index) }))
  if (!whole.every(({ dataUrl }) => dataUrl)) throw new Error(`"${deck.title}" has lost its pictures`)
  await change((decks) => decks.put({ ...deck, slides: whole }))
}

function take({ deckId, index, picture }: Extract<DeckErrand, { picture: string }>): void {
  if (waiting.deckId !== deckId) waiting = { deckId, pictures: new Map() }
  waiting.pictures.set(index, picture)
}

answerQuestions(async (errand: DeckErrand) => {
  if (errand === 'list') return read((decks) => decks.getAllKeys())
  if ('picture' in errand) return take(errand)
  if ('save' in errand) return save(errand.save)
  if ('read' in errand) return read((decks) => decks.get(errand.read))
  return change((decks) => decks.delete(errand.remove))
})
