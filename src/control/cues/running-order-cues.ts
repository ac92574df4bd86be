/*
 * Lists the favourites and the items of the active event as cues that can be fired from outside.
 * Both lists are built anew from the state at each call, and each cue carries the event and the
 * name that automation rules are matched against. Firing hands the item itself on to the code that
 * runs favourites or events.
 */
import { getActiveEvent } from '#library/setlists/setlists'
import { triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { triggerMasterEventItem } from '#live/running-order/fire-item'
import type { AutomationEventName } from '#model/control/automation-records'
import type { MediaPlaylistEntry } from '#model/media/media-records'
import type { QuickFavoriteItem, SetlistItem } from '#model/setlists/running-order-records'
import { state } from '#state/state'
import { type Cue, eventOfMedia } from './cue'

/**
 * Only media favourites look at the media type, and without one they count as video.
 */
const eventOfFavourite = ({ kind, mediaType = 'video' }: QuickFavoriteItem): AutomationEventName => {
  if (kind === 'overlay') return 'on_overlay_on'
  return kind === 'media' ? eventOfMedia[mediaType] : eventOfKind(kind)
}

/**
 * Songs, texts and verses share one event. Whatever has no event of its own, also an item without
 * a kind, counts as a preset.
 */
function eventOfKind(kind?: string): AutomationEventName {
  if (kind === 'presentation') return 'on_pres_start'
  return kind === 'song' || kind === 'text' || kind === 'verse' ? 'on_song_start' : 'on_take_preset'
}

export const favouriteCues = (): Cue[] =>
  state.quickFavoritesDock.map((item, index) => ({
    cueId: `qfav:${item.uid || index}`,
    badge: `FAV #${index + 1}`,
    name: item.name || 'Favorito',
    sub: item.kind.toUpperCase(),
    outTrigger: eventOfFavourite(item),
    filterName: item.mediaName || item.name,
    fire(press, goLive) {
      // Overlays and carousels have no preview here: their last argument is false whatever goLive
      // says.
      const isSwitch = item.kind === 'overlay' || item.kind === 'carousel'
      triggerQuickFavoriteItem(press, item, !goLive && !isSwitch)
    },
  }))

/**
 * A carousel is no media type of its own in the table, so it is told as a video.
 */
const eventOfClip = ({ mediaType }: MediaPlaylistEntry) =>
  mediaType === 'carousel' ? 'on_video_start' : eventOfMedia[mediaType ?? 'video']

const eventOfItem = (item: SetlistItem): AutomationEventName =>
  item.kind === 'video' ? eventOfClip(item.videoData) : eventOfKind(item.kind)

/** Items are named with a sign in front, and decks with the number of their slides behind. */
const titleIn = ({ name, kind }: SetlistItem): string =>
  (kind === 'presentation' ? name.replace(/ \(\d+ slides\)$/, '') : name).replace(/^[^A-Za-z0-9_ÁÉÍÓÚáéíóú¡!¿?]+/, '')

/**
 * Ids go by position: 'setlist:2' is whatever stands third now, so moving items changes what a
 * stored id fires. Without an active event the list is empty. A deck named '📊 Culto (12 slides)'
 * gets the filter name 'Culto'.
 */
export function setlistCues(): Cue[] {
  const event = getActiveEvent()
  return (event?.items ?? []).map((item, index) => ({
    cueId: `setlist:${index}`,
    badge: `SET #${index + 1}`,
    name: item.name || `Ítem ${index + 1}`,
    sub: event?.name || 'Evento',
    outTrigger: eventOfItem(item),
    filterName: (item.kind === 'video' && item.videoData?.name) || titleIn(item),
    // The operator may be typing in another view: it stays.
    fire: (press, goLive) => triggerMasterEventItem(press, item, { goLive, stay: true }),
  }))
}
