import { selectDeck } from '#library/decks/decks'
import { isCarouselOnAir } from '#live/media/is-on-air'
import { openBankItem } from '#live/media-preview/open'
import type { MediaBankItem, MediaType } from '#model/media/media-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { type Cue, eventOfMedia } from './cue'

const badgeOf = ({ mediaType, kind }: MediaBankItem): string => {
  if (mediaType === 'audio') return 'AUDIO'
  if (mediaType === 'image') return 'IMAGEN'
  return kind === 'loop' ? 'LOOP' : 'VIDEO'
}

export const mediaCues =
  (...types: readonly MediaType[]) =>
  (): Cue[] =>
    state.videoLoopsBank
      .filter(({ mediaType = 'video' }) => types.includes(mediaType))
      .map((item) => ({
        cueId: `media:${item.name}`,
        badge: badgeOf(item),
        name: item.name,
        sub: item.folder || 'General',
        outTrigger: eventOfMedia[item.mediaType ?? 'video'],
        filterName: item.name,
        fire: (press, goLive) => (goLive ? void actions.launchMediaObjectToLive?.(press, item) : openBankItem(item)),
      }))

export const carouselCues = (): Cue[] =>
  state.savedCarousels.map(({ id, name, folder }) => ({
    cueId: `car:${id}`,
    badge: 'CARRUSEL',
    name: name || 'Carrusel',
    sub: `Carpeta: ${folder || 'Todas'}`,
    outTrigger: 'on_video_start',
    filterName: name,
    fire: (press) =>
      isCarouselOnAir(id) ? actions.stopFolderSlideshow?.(press) : actions.startSavedCarouselLive?.(press, id),
  }))

export const deckCues = (): Cue[] =>
  state.presentationsDb.map(({ id, title, slides }) => ({
    cueId: `pres:${id}`,
    badge: 'PPTX / PDF',
    name: title || 'Presentación',
    sub: `${slides.length} slides`,
    outTrigger: 'on_pres_start',
    filterName: title,
    fire(press, goLive) {
      selectDeck(id)
      if (goLive) actions.goLiveWithPresentation?.(press, id)
    },
  }))
