import { stateFields } from '#model/desk/state-fields'
import type { ClipClock } from '#model/media/clip-times'
import {
  type CarouselProfile,
  type CarouselRun,
  clipSettingsAtStart,
  type FolderSlideshowState,
  type MediaBankItem,
  type MediaBankTab,
  type MediaPlaylistEntry,
  type RememberedClip,
  slideshowAtStart,
  type VideoEnd,
} from '#model/media/media-records'
import { readCarousels, readDecks, readRememberedClips, readSlideshow } from '#model/media/read-media'
import { readRecord, readTexts, type Stored } from './stored-values'

/** The saved carousels and the one that would run next. None runs at start, and there is always one to start. */
function loadCarousels(stored: Stored) {
  const slideshow: FolderSlideshowState = {
    ...slideshowAtStart(),
    ...readSlideshow(readRecord(stored, stateFields.folderSlideshowState.key)),
    active: false,
  }
  const { folder, imgDurationSec, orderMode, loop, endAction, endPresetId } = slideshow
  const announcements: CarouselProfile = {
    id: 'car_default_1',
    name: '📢 Anuncios Generales',
    folder,
    imgDurationSec,
    transType: 'fade',
    transMs: 300,
    orderMode,
    loop,
    endAction,
    endPresetId,
  }
  const saved = readCarousels(stored.list(stateFields.savedCarousels.key)) ?? []
  const savedCarousels = saved.length > 0 ? saved : [announcements]
  const storedId = stored.text(stateFields.activeCarouselId.key)
  const activeCarouselId = (savedCarousels.find(({ id }) => id === storedId) ?? savedCarousels[0]).id

  const folderSlideshowState: FolderSlideshowState = {
    transType: 'fade',
    transMs: 300,
    carouselId: activeCarouselId,
    ...slideshow,
  }
  return { savedCarousels, activeCarouselId, folderSlideshowState }
}

/** The media bank, what plays, carousels and slide decks. */
export const loadMedia = (stored: Stored) => ({
  ...loadCarousels(stored),
  videoLoopsBank: [] as MediaBankItem[],
  mediaFolders: readTexts(stored, stateFields.mediaFolders.key) ?? ['Todas', 'General'],
  /** How clips are filed and play, by where they lie or by their names: the bank itself is empty after each start. */
  mediaLoopMeta: (readRememberedClips(readRecord(stored, stateFields.mediaLoopMeta.key)) ?? {}) as Partial<
    Record<string, RememberedClip>
  >,
  activeMediaFolder: 'Todas',
  activeMediaBankTab: 'media' as MediaBankTab,
  selectedMediaBankId: '',
  eventVideosPlaylist: [] as MediaPlaylistEntry[],
  activeEventVideoIdx: -1,
  mediaPvwTransform: clipSettingsAtStart(),
  previewImageEl: null as HTMLImageElement | null,
  liveProgramVuPct: 0,
  carouselRun: { addresses: [], overlayId: '', hasStageTimer: false, endsAt: 0 } as CarouselRun,
  /** Each start of the desk begins with the first. */
  videoEnd: { choice: 'back_to_preset', presetId: '' } as VideoEnd,
  /** Where the program's video and sound stand, for a console that breaks down. */
  programClocks: {} as { video?: ClipClock; audio?: ClipClock },
  /** The open cameras and captures, by the id of their bank item. */
  _liveMediaStreamsRegistry: new Map<string, MediaStream>(),
  presentationsDb: readDecks(stored.list(stateFields.presentationsDb.key)) ?? [],
  selectedPresentationId: '',
  pvwPresentationSlideIdx: 0,
  previewAudioSinkId: stored.text(stateFields.previewAudioSinkId.key) ?? '',
  programAudioSinkId: stored.text(stateFields.programAudioSinkId.key) ?? '',
  masterAudioSinkId: stored.text(stateFields.masterAudioSinkId.key) ?? '',
})
