/*
 * Keeps the bar of favourites and turns a press on one of them into a preview or a launch. Pinning
 * goes through setFavourites, which replaces the list in the shared state, saves it and announces
 * it. Firing picks an entry of the ways table by kind; verses travel inside the favourite, while
 * the other kinds are looked up again at each press, because what was pinned may be gone by now.
 */
import { versionInUse } from '#library/bible/versions'
import { selectDeck } from '#library/decks/decks'
import { isSameClip } from '#library/media/same-clip'
import { findSong } from '#library/songs/song-library'
import { stackOverlay } from '#live/switcher/overlays'
import { newId } from '#model/basics/chance'
import type { QuickFavoriteItem } from '#model/setlists/running-order-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { saveQuickFavoritesDock } from '#state/save'
import { state } from '#state/state'
import { withDeckOf } from '../decks/with-deck'
import { isCarouselOnAir } from '../media/is-on-air'
import { openBankItem } from '../media-preview/open'
import { goLiveWithSlideItem } from '../worship/go-live'
import { previewWorshipSlideItem } from '../worship/preview'
import { goLiveWithBibleVerse, previewBibleVerse } from '../worship/verses'
import { clipOf, fileOf } from './on-air'
import { showPrepared } from './show-prepared'

/**
 * The state is replaced first, so whoever hears the event finds the new list. The save is not
 * awaited.
 */
export function setFavourites(items: QuickFavoriteItem[]): void {
  state.quickFavoritesDock = items
  void saveQuickFavoritesDock()
  raise('favourites')
}

type Pinned = Omit<QuickFavoriteItem, 'uid'>

/**
 * Decides what counts as pinned already. Media go by their clip data and not by refId alone, since
 * ids in the media bank can differ after a restart. A verse goes by its name. For the rest an
 * empty refId matches nothing, so two such items are both kept.
 */
function isSame(pinned: Pinned, item: QuickFavoriteItem): boolean {
  if (pinned.kind !== item.kind) return false
  if (item.kind === 'media') return isSameClip(clipOf(pinned), clipOf(item))
  return item.kind === 'verse' ? pinned.name === item.name : Boolean(item.refId) && pinned.refId === item.refId
}

/** Pins something to the bar of favourites, once. */
export function addOrToggleQuickFavoriteItem(item: Pinned): void {
  // A duplicate leaves the list as it is and saves nothing. The uid is given only here, which is
  // why Pinned leaves it out.
  const items = state.quickFavoritesDock
  if (!items.some((each) => isSame(item, each))) setFavourites([...items, { ...item, uid: newId('qfav') }])
  // Whoever pins something wants to see it, also where it was pinned before.
  actions.showFavourites?.()
}

/** Media open a preview of their own. */
const withoutPreview: readonly QuickFavoriteItem['kind'][] = ['overlay', 'carousel', 'media']

/** A click puts a favourite on air; with `onlyPreview` it is prepared. Only overlays and carousels leave the air again. */
export function triggerQuickFavoriteItem(press: Press, item: Readonly<QuickFavoriteItem>, onlyPreview = false): void {
  ways[item.kind](press, item, onlyPreview)
  if (onlyPreview && !withoutPreview.includes(item.kind)) showPrepared(item.kind)
  raise('favourites')
}

const ways: Record<
  QuickFavoriteItem['kind'],
  (press: Press, item: Readonly<QuickFavoriteItem>, onlyPreview: boolean) => void
> = {
  // In preview an overlay that exists is left alone; there is only the check that it is still in
  // the catalogue.
  overlay(press, { refId = '' }, onlyPreview) {
    const overlay = state.presets.find(({ id }) => id === refId)
    if (!overlay) press.refuse('Ese Overlay ya no está en el catálogo.')
    else if (!onlyPreview) stackOverlay(press, refId)
  },
  preset(press, { refId = '' }, onlyPreview) {
    // Checked before both branches, so an id that has left the catalogue reaches neither the
    // preview nor the program.
    if (!state.presets.some(({ id }) => id === refId)) {
      press.refuse('Ese Loop / Fondo ya no está cargado.')
      return
    }
    if (onlyPreview) actions.preparePresetInPreview?.(refId, true)
    else actions.takeScene?.(press, refId)
  },
  media(press, favourite, onlyPreview) {
    // The last argument of the launch is a fixed true, so a second click on a clip launches it
    // again and does not end it.
    const item = fileOf(favourite)
    if (!item) press.refuse(`El archivo "${favourite.name}" no está cargado en Media en esta sesión.`)
    else if (onlyPreview) openBankItem(item)
    else void actions.launchMediaObjectToLive?.(press, item, true)
  },
  carousel(press, { refId = '' }, onlyPreview) {
    // The stop is asked before the lookup: a carousel deleted while it runs can still be ended
    // from its favourite.
    if (!onlyPreview && isCarouselOnAir(refId)) actions.stopFolderSlideshow?.(press)
    else if (!state.savedCarousels.some(({ id }) => id === refId)) press.refuse('Ese Carrusel ya no está guardado.')
    else if (!onlyPreview) actions.startSavedCarouselLive?.(press, refId)
  },
  presentation(press, { refId, name }, onlyPreview) {
    // The id handed to the callback is the one to use, as it may be that of another deck that
    // stands in for a deleted refId.
    withDeckOf(press, { id: refId, name }, ({ id }) => {
      selectDeck(id)
      if (!onlyPreview) actions.goLiveWithPresentation?.(press, id)
    })
  },
  song: fireText,
  text: fireText,
  verse(press, { verseList, version }, onlyPreview) {
    if (!verseList?.length) return
    // With || an empty version, and not just a missing one, falls back to the version in use.
    if (onlyPreview) previewBibleVerse(verseList, version || versionInUse())
    else goLiveWithBibleVerse(press, verseList, version || versionInUse())
  },
}

/**
 * Serves songs and texts alike; the ways table sends it no other kind, so whatever is not 'text'
 * can be taken for a song.
 */
function fireText(press: Press, { kind, refId = '', name }: Readonly<QuickFavoriteItem>, onlyPreview: boolean): void {
  const type = kind === 'text' ? 'text' : 'song'
  const song = findSong(type, refId)
  if (song && onlyPreview) previewWorshipSlideItem(song, type)
  else if (song) goLiveWithSlideItem(press, song, type)
  else press.refuse(`⚠️ "${name}" ya no está en la biblioteca.`)
}
