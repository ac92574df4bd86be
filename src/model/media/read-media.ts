/*
 * Turns stored or foreign data into the media records of the bank, the running order, the
 * carousels and the slide decks. Each form maps a field to the reader that checks it, and larger
 * forms are built by spreading smaller ones, so a changed limit reaches every record that shares
 * it. The exported readers wrap these forms for single records, lists and maps.
 */
import { asText, isRecord } from '#model/basics/plain-data'
import {
  amount,
  type Form,
  flag,
  inForm,
  listOf,
  mapOf,
  needed,
  oneOf,
  recordOf,
  recordsOf,
  text,
  word,
} from '#model/basics/sound'
import type {
  CarouselProfile,
  CarouselSettings,
  FolderSlideshowState,
  MediaBankItem,
  MediaCarouselEntry,
  MediaClipSettings,
  MediaFileEntry,
  MediaPlaylistEntry,
  PresentationDeck,
  RememberedClip,
} from './media-records'

/** Players refuse a speed or volume beyond these. */
const clipSettings: Form<Partial<MediaClipSettings>> = {
  fitMode: word,
  posX: amount(-10_000, 10_000),
  posY: amount(-10_000, 10_000),
  scale: amount(0, 100),
  scaleX: amount(-100, 100),
  scaleY: amount(-100, 100),
  rot: amount(-3600, 3600),
  speed: amount(0.0625, 16),
  trimIn: amount(0, 1),
  trimOut: amount(0, 1),
  volume: amount(0, 1),
  audioEnabled: flag,
  visualEnabled: flag,
  loopItem: flag,
  pinAsOverlay: flag,
}

const kind = oneOf('loop', 'media', 'image', 'audio', 'live')
const mediaType = oneOf('video', 'image', 'audio', 'live')

/**
 * All clip settings are spread in first, so a bank item and its copy in the running order keep the
 * same limits for speed, volume and marks.
 */
const bankItem: Form<MediaBankItem> = {
  ...clipSettings,
  id: asText,
  name: asText,
  url: asText,
  kind,
  mediaType,
  folder: text,
  thumbDataUrl: text,
  duration: amount(0),
  naturalW: amount(0),
  naturalH: amount(0),
  favorite: flag,
  isUnreadable: flag,
  liveSubType: oneOf('cam', 'screen'),
  // A player does not outlive its window.
  videoEl: (player) => (player === null ? null : undefined),
}

const fileEntry: Form<MediaFileEntry> = { ...bankItem, liveRefId: text, _markedOffline: flag, isAnnouncement: flag }

/**
 * The fields carry their units in their names: a picture may stand for up to 86,400 seconds, which
 * is a day, and a transition may take up to 60,000 milliseconds, which is a minute.
 */
const carouselSettings: Form<Partial<CarouselSettings>> = {
  folder: text,
  imgDurationSec: amount(0, 86_400),
  transType: word,
  transMs: amount(0, 60_000),
  orderMode: word,
  loop: flag,
  useStageTimer: flag,
  totalMins: amount(0, 100_000),
  totalSecs: amount(0, 100_000),
  linkedOverlayId: text,
  endAction: word,
  endPresetId: text,
  endTargetName: text,
  endTargetUrl: text,
  endTargetType: mediaType,
}

const carousel: Form<CarouselProfile> = { ...carouselSettings, id: asText, name: asText }
/**
 * An entry of the running order says loopItem where a saved carousel says loop, so loop has to be
 * taken out before the rest is spread into the entry's form.
 */
const { loop: _, ...settingsOfEntry } = carousel
const carouselEntry: Form<MediaCarouselEntry> = {
  ...settingsOfEntry,
  carouselId: asText,
  // Ignores what it is given: readPlaylistEntry uses this form only after it has found "carousel"
  // there, and this value tells the two sorts of entry apart later.
  mediaType: () => 'carousel',
  loopItem: flag,
}

export const readCarousel = recordOf(carousel)
export const readCarousels = recordsOf(readCarousel)

/**
 * The index has a lower limit only, since the form cannot know how many pictures the folder holds.
 */
export const readSlideshow = recordOf<FolderSlideshowState>({
  ...carouselSettings,
  active: needed(flag, false),
  currentIndex: needed(amount(0), 0),
  carouselId: text,
})

/** A clip or a carousel of the running order. */
export function readPlaylistEntry(foreign: unknown): MediaPlaylistEntry | undefined {
  // Rules out anything that is not a record before mediaType is read from it. The choice of form
  // then rests on the raw value, because the mediaType reader of files does not list "carousel".
  // Any other record, even one without a mediaType, is read as a file.
  if (!isRecord(foreign)) return undefined
  return foreign.mediaType === 'carousel' ? inForm(foreign, carouselEntry) : inForm(foreign, fileEntry)
}

export const readMediaPlaylist = recordsOf(readPlaylistEntry)

/**
 * A map and not a list: the key is the clip's place, so the record itself holds no address.
 */
export const readRememberedClips = mapOf(
  recordOf<RememberedClip>({
    ...clipSettings,
    folder: text,
    kind,
    favorite: flag,
    sameAs: text,
  } as Form<RememberedClip>),
)

/**
 * Slides are read by a form of their own within the deck's. slideCount is read as it was stored
 * and is not counted from them.
 */
export const readDecks = listOf(
  recordOf<PresentationDeck>({
    id: asText,
    title: asText,
    kindBadge: needed<PresentationDeck['kindBadge']>(word, 'PDF'),
    createdAt: needed(amount(), 0),
    slideCount: needed(amount(0, 100_000), 0),
    slides: needed(listOf(recordOf({ index: needed(amount(), 0), label: asText, dataUrl: asText, notes: text })), []),
  }),
)
