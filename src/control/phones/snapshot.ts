/*
 * Gathers from the shared `state` what phones show of the desk, as one object built anew at each
 * call. Small functions cut a record down to the few fields that travel, and
 * `buildRemoteMobileSnapshot` puts their results together with what is on air at that moment. Long
 * lists are cut to the limits in `most`, and what is missing goes as empty text or a default
 * label. The exchange with the relay sends the result along with the texts for calls.
 */
import { versionInUse } from '#library/bible/versions'
import { findDeck, getSelectedPresentationDeck } from '#library/decks/decks'
import { getActiveEvent } from '#library/setlists/setlists'
import { isCarouselOnAir, isMediaOnAir } from '#live/media/is-on-air'
import { isSetlistItemCurrentlyOnAir } from '#live/running-order/on-air'
import { hallTitle } from '#live/switcher/program-title'
import { takeOnAir } from '#live/switcher/take'
import type { CarouselProfile, MediaBankItem } from '#model/media/media-records'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import type { ScenePreset } from '#model/scenes/scene'
import type { Song, SongType } from '#model/songs/worship-records'
import { computeLiveStageTimerInfo } from '#model/stage/stage-timer'
import { state } from '#state/state'
import { answeredTaps } from './answered-taps'
import { makeCompactPasadorThumb } from './thumbnails'

/** So many of each travel to the phones, the first ones. */
const most = { overlays: 40, presets: 80, texts: 250, media: 160 }

const overlay = ({ id, name }: ScenePreset) => ({ id, name, active: state.activeOverlayIds.includes(id) })

const preset = ({ id, name, folder }: ScenePreset) => ({
  id,
  name,
  folder: folder || 'General',
  live: id === state.liveProgramPresetId,
})

/**
 * Takes the type first and gives back the function for `map`. Songs and free texts end up in one
 * list, where `type` is what tells them apart.
 */
const text =
  (type: SongType) =>
  ({ id, title, author = '' }: Song) => ({ id, title, author, type })

/**
 * Both kinds share the one limit of 250, and songs come first: 200 songs leave room for 50 free
 * texts, 250 songs for none.
 */
function songs(): RemoteSnapshot['songs'] {
  const first = state.songsDb.slice(0, most.texts).map(text('song'))
  return [...first, ...state.freeTextsDb.slice(0, most.texts - first.length).map(text('text'))]
}

function carousel({ id, name, folder = '' }: CarouselProfile): RemoteSnapshot['media'][number] {
  // A carousel without a folder goes under 'Todas', a clip without one under 'General'. The folder
  // is also part of the carousel's name, as in "Domingo (Todas)".
  const shown = folder || 'Todas'
  return { id, name: `${name} (${shown})`, folder: shown, kind: 'carousel', onAir: isCarouselOnAir(id) }
}

function clip(item: MediaBankItem): RemoteSnapshot['media'][number] {
  const { id, name, folder, mediaType = 'video' } = item
  // A record without `mediaType` counts as a video. Only a video can go as a loop; with another
  // type its own `kind` is ignored.
  const kind = mediaType === 'video' && item.kind === 'loop' ? 'loop' : mediaType
  // Asked with the type filled in, so that the check sees the same video as the phones do.
  return { id, name, folder: folder || 'General', kind, onAir: isMediaOnAir({ ...item, mediaType }) }
}

function liveWorship(): RemoteSnapshot['liveWorship'] {
  // While the text is closing, phones already see it as not active but still get its slides; those
  // go empty once `active` itself is false.
  const { active, closing, refId, title, slideIdx, hideMainText, slides } = state.liveWorshipState
  return {
    active: active && !closing,
    refId,
    title,
    slideIdx,
    hideMainText,
    slides: active ? slides.map(({ tag = '', text = '' }) => ({ tag, text })) : [],
  }
}

/** The deck on air, else the one that was there last, else the selected one. */
function livePresentation(): RemoteSnapshot['livePresentation'] {
  const { active, closing, presId, slideIdx } = state.livePresentationState
  const isLive = active && !closing
  const deck = findDeck(presId) ?? getSelectedPresentationDeck()
  // Off air the position is that of the preview, so the note and both thumbnails follow what the
  // operator is preparing.
  const index = isLive ? slideIdx : state.pvwPresentationSlideIdx
  // The current slide and the one after it. On the last of five, index 4, the slice holds one
  // slide and `next` is undefined; without a deck both are. Their note and pictures then start
  // from empty text.
  const [slide, next] = deck?.slides.slice(index, index + 2) ?? []
  return {
    active: isLive,
    presId: isLive ? presId : (deck?.id ?? ''),
    title: deck?.title ?? '',
    slideIdx: index,
    totalSlides: deck?.slides.length ?? 0,
    currentNote: slide?.notes ?? '',
    curThumbUrl: makeCompactPasadorThumb(slide?.dataUrl ?? ''),
    nextThumbUrl: makeCompactPasadorThumb(next?.dataUrl ?? ''),
  }
}

/**
 * Compared with false, so that a missing video element counts as not playing.
 */
export const isVideoPlaying = (): boolean => state.isEventVideoOnAir && state.programVideoEl?.paused === false

/**
 * Looks at `status`, not at the timer's `active`, which travels separately as `timerActive`.
 */
export const isTimerRunning = (): boolean => state.stageControlState.timer.status === 'running'

/** What phones know of the desk by now. */
export function buildRemoteMobileSnapshot(): RemoteSnapshot {
  const event = getActiveEvent()
  const { vehicles, kids, ticker } = state.mainNoticesState
  const { timer, message } = state.stageControlState
  // Presets are filtered before they are cut, so overlays and pinned empty ones take no place
  // among the 80. The limit for media counts clips only: 10 carousels and 200 clips make 170
  // entries. The setlist and the presentations go whole. Without an active event the setlist is
  // empty and the name is 'Evento'.
  return {
    answeredTaps: answeredTaps(),
    master: {
      pgmLabel: hallTitle(),
      takeOnAir: takeOnAir(),
      isLogo: state.isLogoMode,
      isBlackout: state.isBlackout,
      overlaysOn: state.masterOverlaysEnabled,
      isVideoPlaying: isVideoPlaying(),
    },
    eventName: event?.name || 'Evento',
    setlist: (event?.items ?? []).map((item) => ({
      id: item.id ?? '',
      name: item.name,
      kind: item.kind ?? 'preset',
      onAir: isSetlistItemCurrentlyOnAir(item),
    })),
    overlays: state.presets
      .filter(({ isOverlay }) => isOverlay)
      .slice(0, most.overlays)
      .map(overlay),
    presets: state.presets
      .filter(({ isOverlay, isPinnedEmpty }) => !isOverlay && !isPinnedEmpty)
      .slice(0, most.presets)
      .map(preset),
    liveWorship: liveWorship(),
    songs: songs(),
    activeBibleVersion: versionInUse(),
    bibleVersions: state.BIBLE_VERSIONS_LIST,
    presentations: state.presentationsDb.map(({ id, title, slides }) => ({ id, title, count: slides.length })),
    livePresentation: livePresentation(),
    media: [...state.savedCarousels.map(carousel), ...state.videoLoopsBank.slice(0, most.media).map(clip)],
    notices: {
      vehicles: { visible: vehicles.visible, plate: vehicles.plate },
      kids: { visible: kids.visible, number: kids.number },
      ticker: { visible: ticker.visible, text: ticker.text },
    },
    stage: {
      timerDisplay: computeLiveStageTimerInfo(state.stageControlState).display || '00:00',
      timerActive: timer.active,
      isTimerRunning: isTimerRunning(),
      msgVisible: message.visible,
    },
  }
}

/** The texts of calls, which ushers and children's workers see while they type. */
export const callTemplates = () => {
  // Picked one by one, since the same config also holds the room's token and the relay's address,
  // which are no part of these texts.
  const { vehicleTemplate, kidsTemplate } = state.remoteBridgeConfig
  return { vehicleTemplate, kidsTemplate }
}
