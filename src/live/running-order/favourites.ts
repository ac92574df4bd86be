import { versionInUse } from '#library/bible/versions'
import { selectDeck } from '#library/decks/decks'
import { findClip } from '#library/media/same-clip'
import { findSong } from '#library/songs/song-library'
import { stackOverlay } from '#live/switcher/overlays'
import { takePreviewToProgram } from '#live/switcher/take'
import { newId } from '#model/basics/chance'
import type { QuickFavoriteItem } from '#model/setlists/running-order-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { saveQuickFavoritesDock } from '#state/save'
import { state } from '#state/state'
import { withDeckOf } from '../decks/with-deck'
import { isCarouselOnAir } from '../media/is-on-air'
import { openBankItem } from '../media-preview/open'
import { goLiveWithSlideItem } from '../worship/go-live'
import { previewWorshipSlideItem } from '../worship/preview'
import { goLiveWithBibleVerse } from '../worship/verses'
import { clipOf } from './on-air'
import { showPrepared } from './show-prepared'

export function setFavourites(items: QuickFavoriteItem[]): void {
  state.quickFavoritesDock = items
  void saveQuickFavoritesDock()
  raise('favourites')
}

type Pinned = Omit<QuickFavoriteItem, 'uid'>

const isSame = (pinned: Pinned, { kind, refId, mediaName, mediaType, name }: QuickFavoriteItem) =>
  pinned.kind === kind &&
  ((!!pinned.refId && pinned.refId === refId) ||
    (!!pinned.mediaName && pinned.mediaName === mediaName && pinned.mediaType === mediaType) ||
    (kind === 'verse' && pinned.name === name))

/** Pins something to the bar of favourites, once. */
export function addOrToggleQuickFavoriteItem(item: Pinned): void {
  const items = state.quickFavoritesDock
  if (!items.some((each) => isSame(item, each))) setFavourites([...items, { ...item, uid: newId('qfav') }])
  // Whoever pins something wants to see it, also where it was pinned before.
  actions.showFavourites?.()
}

const say = (text: string) => actions.showAlert?.(text)

/** Media open a preview of their own. */
const withoutPreview: readonly QuickFavoriteItem['kind'][] = ['overlay', 'carousel', 'media']

/** A click puts a favourite on air; with `onlyPreview` it is prepared. Only overlays and carousels leave the air again. */
export function triggerQuickFavoriteItem(item: Readonly<QuickFavoriteItem>, onlyPreview = false): void {
  ways[item.kind](item, onlyPreview)
  if (onlyPreview && !withoutPreview.includes(item.kind)) showPrepared(item.kind)
  raise('favourites')
}

const ways: Record<QuickFavoriteItem['kind'], (item: Readonly<QuickFavoriteItem>, onlyPreview: boolean) => void> = {
  overlay({ refId = '' }, onlyPreview) {
    const overlay = state.presets.find(({ id }) => id === refId)
    if (!overlay) say('Ese Overlay ya no está en el catálogo.')
    else if (!onlyPreview) stackOverlay(overlay)
  },
  preset({ refId = '' }, onlyPreview) {
    if (!state.presets.some(({ id }) => id === refId)) {
      say('Ese Loop / Fondo ya no está cargado.')
      return
    }
    actions.preparePresetInPreview?.(refId, true)
    if (!onlyPreview) takePreviewToProgram()
  },
  media(favourite, onlyPreview) {
    const item = findClip(state.videoLoopsBank, clipOf(favourite))
    if (!item) say(`El archivo "${favourite.name}" no está cargado en Media en esta sesión.`)
    else if (onlyPreview) openBankItem(item)
    else void actions.launchMediaObjectToLive?.(item, true)
  },
  carousel({ refId = '' }, onlyPreview) {
    if (onlyPreview) return
    if (isCarouselOnAir(refId)) actions.stopFolderSlideshow?.()
    else if (state.savedCarousels.some(({ id }) => id === refId)) actions.startSavedCarouselLive?.(refId)
  },
  presentation({ refId, name }, onlyPreview) {
    withDeckOf(refId, name, ({ id }) => {
      selectDeck(id)
      if (!onlyPreview) actions.goLiveWithPresentation?.(id)
    })
  },
  song: fireText,
  text: fireText,
  verse({ verseList, version }, onlyPreview) {
    if (verseList?.length) goLiveWithBibleVerse(verseList, version || versionInUse(), '', onlyPreview)
  },
}

function fireText({ kind, refId = '', name }: Readonly<QuickFavoriteItem>, onlyPreview: boolean): void {
  const type = kind === 'text' ? 'text' : 'song'
  const song = findSong(type, refId)
  const show = onlyPreview ? previewWorshipSlideItem : goLiveWithSlideItem
  if (song) show(song, type)
  else say(`⚠️ "${name}" ya no está en la biblioteca.`)
}
