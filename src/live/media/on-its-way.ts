import { isFileEntry } from '#library/media/same-clip'
import type { MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import { raise } from '#state/hub'
import { hasMovedOn, moveOn, type Press } from '#state/press'
import { state } from '#state/state'
import { callOffAudio } from './audio'
import { typeOf } from './is-on-air'

interface Launch {
  item: Readonly<MediaFileEntry>
  press: Press
  /** Answers whether it is on air, once it is or will not come any more. */
  loading: Promise<boolean>
}

let latest: Launch | undefined

/** What still loads for the air, unless the operator has moved on since. */
export const onItsWay = (): Launch | undefined => (latest && !hasMovedOn(latest.press) ? latest : undefined)

/** Whether this very item was launched and still loads. */
export const isMediaOnItsWay = (item: Readonly<MediaPlaylistEntry>): boolean =>
  isFileEntry(item) && onItsWay()?.item.url === item.url

export function noteOnItsWay(press: Press, item: Readonly<MediaFileEntry>, launching: Promise<boolean>): void {
  const loading = launching.catch(() => false)
  const launch = { item, press, loading }
  latest = launch
  raise('onItsWay')
  const forget = () => {
    if (latest === launch) latest = undefined
    raise('onItsWay')
  }
  loading.then(forget)
}

function takesPlaceOf(coming: Readonly<MediaFileEntry>, onAir: Readonly<MediaPlaylistEntry>): boolean {
  const [next, now] = [typeOf(coming), typeOf(onAir)]
  if (next === 'audio' || now === 'audio') return next === now
  if (next === now) return true
  return !(now === 'image' ? state.activePgmImageItem?.pinAsOverlay : coming.pinAsOverlay)
}

/** Calls off what still loads for the place of what is on air. Answers whether there was something. */
export function keepsItsPlace(press: Press, onAir: Readonly<MediaPlaylistEntry>): boolean {
  const launch = onItsWay()
  if (!launch || !takesPlaceOf(launch.item, onAir)) return false
  latest = undefined
  if (typeOf(launch.item) === 'audio') callOffAudio()
  else moveOn(press)
  return true
}
