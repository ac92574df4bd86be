import { chance, uniqueStamp } from '#model/basics/chance'
import { movedTo } from '#model/basics/lists'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { raise } from '#state/hub'
import { parseStored } from '#state/parse-stored'
import { state } from '#state/state'
import { store } from '#state/store'
import {
  decksSettled,
  deletePresentationDeckFromIdb,
  readPresentationDeck,
  readPresentationDecks,
  saveDeckChange,
  savePresentationDeckToIdb,
} from './deck-store'
import { followDeckFromThere, hearOtherConsole, tellOtherConsole } from './share-decks'

const ORDER_KEY = 'zolvavj_pres_order_v74'

export const findDeck = (id: string): PresentationDeck | undefined =>
  state.presentationsDb.find((deck) => deck.id === id)

/**
 * The deck that a setlist or a favourite names, as "📊 Prédica (5 slides)". Once it is deleted, the one of the same
 * title: the preacher has sent corrected slides.
 */
export function findDeckOf(id: string | undefined, name: string): PresentationDeck | undefined {
  const title = name.replace(/^📊 /, '').replace(/ \(\d+ slides\)$/, '')
  return findDeck(id ?? '') ?? state.presentationsDb.find((deck) => deck.title === title)
}

/** The deck whose slides are shown, or the first one. */
export const getSelectedPresentationDeck = (): PresentationDeck | undefined =>
  findDeck(state.selectedPresentationId) ?? state.presentationsDb[0]

export const isSelected = ({ id }: PresentationDeck): boolean => id === getSelectedPresentationDeck()?.id

export function selectDeck(id: string, slideIndex = 0): void {
  state.selectedPresentationId = id
  state.pvwPresentationSlideIdx = slideIndex
  raise('decks')
}

/** Puts a new deck on top of the list and selects it. Answers whether it will be there after a restart. */
export async function registerImportedPresentation(
  title: string,
  kindBadge: PresentationDeck['kindBadge'],
  slides: PresentationSlide[],
): Promise<boolean> {
  const stamp = uniqueStamp()
  const deck: PresentationDeck = {
    id: `pres_${stamp}_${Math.floor(chance.random() * 9999)}`,
    title: title || 'Presentación',
    kindBadge,
    createdAt: stamp,
    slideCount: slides.length,
    slides,
  }
  state.presentationsDb = [deck, ...state.presentationsDb]
  selectDeck(deck.id)
  return tellOtherConsole(deck.id, savePresentationDeckToIdb(deck))
}

/** Puts a changed deck in the place of the one before. Answers whether the change will be there after a restart. */
export function replaceDeck(deck: PresentationDeck): Promise<boolean> {
  const before = findDeck(deck.id) ?? deck
  state.presentationsDb = state.presentationsDb.map((each) => (each.id === deck.id ? deck : each))
  raise('decks')
  return tellOtherConsole(deck.id, saveDeckChange(deck, before))
}

export function removeDeck(id: string): Promise<boolean> {
  takeOut(id)
  return tellOtherConsole(id, deletePresentationDeckFromIdb(id), true)
}

function takeOut(id: string): void {
  const wasSelected = getSelectedPresentationDeck()?.id === id
  state.presentationsDb = state.presentationsDb.filter((deck) => deck.id !== id)
  if (wasSelected) selectDeck(state.presentationsDb[0]?.id ?? '')
  raise('decks')
}

/** What both consoles have made of a deck. One that is changed here meanwhile is read again. */
async function readShared(id: string): Promise<PresentationDeck | undefined> {
  const before = findDeck(id)
  await decksSettled()
  const deck = await readPresentationDeck(id)
  return findDeck(id) === before ? deck : readShared(id)
}

/** Brings in what the other console has imported, changed or deleted. */
export const followDecks = (): void =>
  hearOtherConsole(async ({ id, isDeleted }) => {
    const deck = isDeleted ? undefined : await readShared(id)
    const before = findDeck(id)
    if (isDeleted) takeOut(id)
    else if (!deck) return
    else if (before) state.presentationsDb = state.presentationsDb.map((each) => (each === before ? deck : each))
    else state.presentationsDb = [deck, ...state.presentationsDb]
    raise('decks')
    followDeckFromThere(before, deck)
  })

/** Puts a deck in the place of another, and keeps the order of all. */
export function movePresentationDeckItem(id: string, targetId?: string): void {
  const moved = movedTo(state.presentationsDb, id, targetId)
  if (moved === state.presentationsDb) return
  state.presentationsDb = moved
  store.write({ [ORDER_KEY]: JSON.stringify(moved.map((deck) => deck.id)) })
  raise('decks')
}

/** Brings back one deck before the others: a year of them takes ten seconds. */
export async function loadPresentationDeck(id: string): Promise<void> {
  const deck = await readPresentationDeck(id)
  // A second click may have asked for it, too.
  if (deck && !findDeck(id)) state.presentationsDb = [deck, ...state.presentationsDb]
}

/** Brings back the stored decks: those that were sorted in their order, then the others, the newest first. */
export async function loadAllPresentationsFromIdb(): Promise<void> {
  const read = await readPresentationDecks()
  // What is there already may have been changed since.
  const stored = read.map((deck) => findDeck(deck.id) ?? deck)
  const order = parseStored(store.text(ORDER_KEY))
  const ids: unknown[] = Array.isArray(order) ? order : []
  const rank = ({ id }: PresentationDeck) => (ids.includes(id) ? ids.indexOf(id) : ids.length)
  // What was imported meanwhile stays on top.
  const imported = state.presentationsDb.filter((deck) => !stored.some(({ id }) => id === deck.id))
  const sorted = stored.sort((a, b) => rank(a) - rank(b) || (b.createdAt ?? 0) - (a.createdAt ?? 0))
  state.presentationsDb = [...imported, ...sorted]
  const { presId, slideIdx } = state.livePresentationState
  if (!state.selectedPresentationId && findDeck(presId)) selectDeck(presId, slideIdx)
  raise('decks')
}
