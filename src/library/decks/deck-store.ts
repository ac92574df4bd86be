import { askWorker, lastingWorker } from '#draw/ask-worker'
import type { PresentationDeck } from '#model/media/media-records'
import type { DeckErrand, LightDeck } from './deck-keeper'

/** Milliseconds until a full disk is asked again. */
const RETRY_AFTER = 5000

const keeper = lastingWorker(() => new Worker(new URL('./deck-keeper.ts', import.meta.url), { type: 'module' }))

const send = <Answer = unknown>(errand: DeckErrand): Promise<Answer> => askWorker(keeper(), errand)

let last: Promise<unknown> = Promise.resolve()

/** Is done when all changes so far are on the disk, or refused. */
export const decksSettled = (): Promise<unknown> => last

/** Makes one change after the other, and answers whether the disk has it. */
function keep(change: () => Promise<unknown>): Promise<boolean> {
  const isKept = last.then(change).then(
    () => true,
    (error) => {
      console.warn('A presentation could not be stored:', error)
      return false
    },
  )
  last = isKept
  return isKept
}

const withoutPictures = ({ slides, ...deck }: PresentationDeck): LightDeck => ({
  ...deck,
  slides: slides.map(({ dataUrl: _, ...slide }) => slide),
})

async function sendWhole(deck: PresentationDeck): Promise<void> {
  // One by one: to copy the pictures of a whole deck stops the desk for a third of a second.
  for (const { index, dataUrl } of deck.slides) await send({ picture: dataUrl, index, deckId: deck.id })
  await send({ save: withoutPictures(deck) })
}

/** What a full disk has refused or is just being asked to keep, by id. Only changes in their turn touch it. */
const refused = new Map<string, PresentationDeck>()
let retrying: ReturnType<typeof setTimeout> | undefined

/** Whether a deck is not on the disk, or not yet. */
export const hasUnkeptDecks = (): boolean => refused.size > 0

/** Ends what the operator reads of a deck that the disk refused. */
export const NOT_KEPT = 'no se pudo guardar en el disco: dura hasta que cierres el programa.'

let tellKept = () => {}

/** For when the disk has what it refused before. */
export function whenKeptAfterAll(listener: () => void): void {
  tellKept = listener
}

function retryLater(): void {
  clearTimeout(retrying)
  if (refused.size > 0) retrying = setTimeout(keepRefused, RETRY_AFTER)
}

const keepDeck = (deck: PresentationDeck, change: () => Promise<unknown>): Promise<boolean> =>
  keep(async () => {
    refused.set(deck.id, deck)
    await change()
    refused.delete(deck.id)
  }).finally(retryLater)

async function keepRefused(): Promise<void> {
  for (const id of refused.keys()) {
    await keep(async () => {
      // By its turn the deck may have been changed again, or deleted.
      const deck = refused.get(id)
      if (deck) await sendWhole(deck)
      refused.delete(id)
    })
  }
  retryLater()
  if (refused.size === 0) tellKept()
}

export const savePresentationDeckToIdb = (deck: PresentationDeck): Promise<boolean> =>
  keepDeck(deck, () => sendWhole(deck))

/** For a deck whose slides have other notes or another order. One that a full disk refused may find room by now. */
export const saveDeckChange = (deck: PresentationDeck, before: PresentationDeck): Promise<boolean> =>
  keepDeck(deck, () =>
    send({ change: withoutPictures(deck), was: withoutPictures(before).slides }).catch(() => sendWhole(deck)),
  )

export const deletePresentationDeckFromIdb = (deckId: string): Promise<boolean> =>
  keep(() => {
    refused.delete(deckId)
    return send({ remove: deckId })
  })

export async function readPresentationDeck(id: string): Promise<PresentationDeck | undefined> {
  const deck = await send<PresentationDeck>({ read: id }).catch((error) => {
    console.warn(`The presentation ${id} can't be read:`, error)
  })
  return Array.isArray(deck?.slides) ? deck : undefined
}

/** All decks that can be read, one after the other: their pictures at once would stop the monitors. */
export async function readPresentationDecks(): Promise<PresentationDeck[]> {
  const found: PresentationDeck[] = []
  for (const id of await send<string[]>('list')) {
    const deck = await readPresentationDeck(id)
    if (deck) found.push(deck)
  }
  return found
}
