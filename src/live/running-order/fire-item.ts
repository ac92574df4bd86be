/*
 * Prepares an item of the running order, puts it on air or takes it off. triggerMasterEventItem
 * first asks whether the item is on air and hands the answer to the entry of ways for its kind,
 * which chooses between start, stop and preview. After that the item that follows may be announced
 * for loading, the fitting screen or context is shown, and the setlists are told to refresh. A
 * second table, screens, maps each kind to its place in the interface; in both an item without a
 * kind counts as a scene.
 */
import { versesIn } from '#library/bible/kept-passage'
import { findDeckOf, selectDeck } from '#library/decks/decks'
import { isFileEntry } from '#library/media/same-clip'
import { setMediaPlaylist } from '#library/setlists/playlists'
import { itemsNow } from '#library/setlists/setlists'
import { findSong } from '#library/songs/song-library'
import { newId } from '#model/basics/chance'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { type State, state } from '#state/state'
import { showContext, showView } from '#state/views'
import { openCarousel } from '../carousel/profiles'
import { withDeckOf } from '../decks/with-deck'
import { goLiveWithSlideItem } from '../worship/go-live'
import { previewWorshipSlideItem } from '../worship/preview'
import { goLiveWithBibleVerse, previewBibleVerse } from '../worship/verses'
import { isSetlistItemCurrentlyOnAir } from './on-air'
import { isText, showPrepared } from './show-prepared'

type Kind = NonNullable<SetlistItem['kind']>
/**
 * The optional kind lets a member of the union qualify whose own kind may be left out; with a
 * required one Extract would drop it.
 */
type ItemOf<K extends Kind> = Extract<SetlistItem, { kind?: K }>

function openHome(tab: State['homeCenterSubTab'], context: State['homeRightCtxMode']): void {
  // Written before the two calls, so whatever they set off finds the new tab.
  state.homeCenterSubTab = tab
  showContext(context)
  showView('home')
}

function openBank(tab: State['activeMediaBankTab']): void {
  state.activeMediaBankTab = tab
  raise('bank')
  openHome('media', 'media')
}

function openTexts(tab: State['worshipLibSubTab']): void {
  state.worshipLibSubTab = tab
  showView('worship')
}

/** Shows the screen on which an item is at home. */
export const openScreenOf = (item: Readonly<SetlistItem>): void => screens[item.kind ?? 'preset'](item)

/**
 * As a Record over Kind it has to name every kind: one added to SetlistItem does not compile until
 * it has a screen here.
 */
const screens: Record<Kind, (item: Readonly<SetlistItem>) => void> = {
  preset: () => openHome('presets', 'presets'),
  carousel: () => openBank('slideshow'),
  /** A camera has to be connected after each start: that is done in its tab. */
  video: (item) =>
    item.kind === 'video' && item.videoData?.mediaType === 'live' ? openBank('live_in') : openHome('media', 'media'),
  presentation: () => openHome('presentations', 'presets'),
  song: () => openTexts('songs'),
  text: () => openTexts('texts'),
  verse: () => openTexts('bible'),
}

interface Firing {
  press: Press
  /** Else it is only prepared. */
  goLive: boolean
  /**
   * Read once, before the way runs, so what a way changes cannot turn its own start into a stop.
   */
  isOnAir: boolean
}

const ways: { [K in Kind]: (item: ItemOf<K>, firing: Firing) => unknown } = {
  /** A scene stays until another one takes its place. */
  preset({ presetId }, { press, goLive }) {
    if (!state.presets.some(({ id }) => id === presetId)) {
      press.refuse('Ese Loop / Fondo ya no está cargado.')
      return
    }
    if (goLive) actions.takeScene?.(press, presetId)
    else actions.preparePresetInPreview?.(presetId, true)
  },
  carousel({ carouselId, carouselSnapshot }, { press, goLive, isOnAir }) {
    // Runs in all cases, so the carousel is also opened when the press ends it.
    openCarousel(carouselId)
    if (goLive && isOnAir) actions.stopFolderSlideshow?.(press)
    else if (goLive) actions.startSavedCarouselLive?.(press, carouselId, carouselSnapshot)
  },
  video({ videoData }, { press, goLive, isOnAir }) {
    if (!videoData) return undefined
    const place = placeInPlaylist(videoData)
    // Skipped only when the press is about to take the clip off, as there is nothing to load then.
    if (!goLive || !isOnAir) actions.loadEventVideoByIndex?.(place)
    // The last argument says on or off: true launches a clip that is not on air, false ends one
    // that is. The entry is read from the state after placeInPlaylist, which may just have added
    // it.
    return goLive && actions.launchMediaObjectToLive?.(press, state.eventVideosPlaylist[place], !isOnAir)
  },
  presentation({ presId, name }, { press, goLive, isOnAir }) {
    // The callback works with the id it is given, not with presId, since a deck of that name may
    // have come in for a deleted one.
    withDeckOf(press, { id: presId, name }, ({ id }) => {
      selectDeck(id)
      if (goLive && isOnAir) actions.closeLivePresentation?.()
      else if (goLive) actions.goLiveWithPresentation?.(press, id)
    })
  },
  song: fireText,
  text: fireText,
  verse(item, { press, goLive, isOnAir }) {
    const { version, themeId, bgPresetId } = item
    // Verses and songs share one live state, so the same action closes both.
    if (goLive && isOnAir) actions.closeLiveWorshipSong?.(press)
    else if (goLive) goLiveWithBibleVerse(press, versesIn(item), version, { themeId, bgPresetId })
    else previewBibleVerse(versesIn(item), version, { themeId, bgPresetId })
  },
}

function fireText({ kind, refId, themeId, name }: ItemOf<'song' | 'text'>, { press, goLive, isOnAir }: Firing): void {
  const song = findSong(kind, refId)
  if (!song) press.refuse(`⚠️ "${name}" ya no está en la biblioteca.`)
  else if (goLive && isOnAir) actions.closeLiveWorshipSong?.(press)
  else if (goLive) goLiveWithSlideItem(press, song, kind, { themeId })
  else previewWorshipSlideItem(song, kind, { themeId })
}

/** The entry of the media playlist that plays this clip; when it was taken out there, it comes in again. */
function placeInPlaylist(clip: ItemOf<'video'>['videoData']): number {
  // Compares name and address and ignores the id, because a clip that comes in again below gets a
  // new one. Entries that are not files match nothing.
  const isSame = (entry: typeof clip) =>
    entry.name === clip.name && isFileEntry(entry) && isFileEntry(clip) && entry.url === clip.url
  const place = state.eventVideosPlaylist.findIndex(isSame)
  if (place >= 0) return place
  setMediaPlaylist([...state.eventVideosPlaylist, { ...clip, id: newId('evv') }])
  // Relies on setMediaPlaylist having put the longer list into the state by now: with three
  // entries before, the clip is fourth and the answer is 3.
  return state.eventVideosPlaylist.length - 1
}

function tellWhatFollows({ id }: Readonly<SetlistItem>): void {
  const items = itemsNow()
  // After the last item this is undefined, and neither of the two cases below applies.
  const next = items[items.findIndex((each) => each.id === id) + 1]
  if (next?.kind === 'video') actions.loadVideoAhead?.(next.videoData)
  const deck = next?.kind === 'presentation' && findDeckOf(next.presId, next.name)
  if (deck) actions.loadSlideAhead?.(deck.id)
}

/** Prepares an item of the setlist, or puts it on air and, but for a scene, off again. Answers a promise where a file has to load. */
export function triggerMasterEventItem(
  press: Press,
  item: Readonly<SetlistItem>,
  { goLive = false, stay = false } = {},
): unknown {
  // The cast is needed because TypeScript cannot tell that the entry picked by item.kind takes
  // just this shape of item.
  const fire = ways[item.kind ?? 'preset'] as (item: SetlistItem, firing: Firing) => unknown
  const launching = fire(item, { press, goLive, isOnAir: isSetlistItemCurrentlyOnAir(item) })
  // A film has yet to take the place that is kept for the next one.
  if (goLive && item.kind !== 'video') tellWhatFollows(item)
  if (!stay) openScreenOf(item)
  else if (item.kind && isText(item.kind)) goLive ? showContext('worship') : showPrepared(item.kind)
  raise('setlists')
  // Passed on without waiting, so the screen has already changed while a file may still be
  // loading.
  return launching
}
