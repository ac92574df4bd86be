import { selectDeck } from '#library/decks/decks'
import { findClip, lastingAddress } from '#library/media/same-clip'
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

/** An address has no spaces: what stands before it is the name. Older ids have the name alone. */
const parts = /^media:(.*?)(?: ([a-z]+:\S+))?$/s

/** The file that an id names. */
export function clipOfCue(cueId: string): MediaBankItem | undefined {
  const [, name, url] = parts.exec(cueId) ?? []
  return name === undefined ? undefined : findClip(state.videoLoopsBank, { name, url })
}

let known: { triggers?: object; bank?: object; ids: Map<string | undefined, string> } = { ids: new Map() }

/** The ids under which files have a key or a note. Files that are gone are looked for in the whole bank: once, not at each key. */
function storedIds(): typeof known.ids {
  const { customPresetTriggers: triggers, videoLoopsBank: bank } = state
  if (known.triggers !== triggers || known.bank !== bank)
    known = { triggers, bank, ids: new Map(Object.keys(triggers).map((cueId) => [clipOfCue(cueId)?.id, cueId])) }
  return known.ids
}

/** Answers the ids of files: one that has a key or a note keeps the id under which that is stored. */
function mediaCueIds(): (item: MediaBankItem) => string {
  const stored = storedIds()
  return (item) => stored.get(item.id) ?? [`media:${item.name}`, lastingAddress(item)].filter(Boolean).join(' ')
}

/** The id by which the catalogue has what a key, a pad or another program names. */
export function presentCueId(cueId: string): string {
  const item = clipOfCue(cueId)
  return item ? mediaCueIds()(item) : cueId
}

export const mediaCues =
  (...types: readonly MediaType[]) =>
  (): Cue[] => {
    const cueIdOf = mediaCueIds()
    return state.videoLoopsBank
      .filter(({ mediaType = 'video' }) => types.includes(mediaType))
      .map((item) => ({
        cueId: cueIdOf(item),
        badge: badgeOf(item),
        name: item.name,
        sub: item.folder || 'General',
        outTrigger: eventOfMedia[item.mediaType ?? 'video'],
        filterName: item.name,
        fire: (press, goLive) => (goLive ? void actions.launchMediaObjectToLive?.(press, item) : openBankItem(item)),
      }))
  }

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
