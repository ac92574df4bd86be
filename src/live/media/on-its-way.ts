import { isFileEntry } from '#library/media/same-clip'
import { ends, isAnnouncementOver, isCalledOff, type OnAir, staysFor } from '#live/switcher/off-air'
import type { MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { raise } from '#state/hub'
import { overrules, type Press } from '#state/press'
import { typeOf } from './is-on-air'

interface Wanted {
  press: Press
  item: Readonly<OnAirMedia>
}

interface Launch extends Wanted {
  /** Answers whether it is on air, once it is or will not come any more. */
  loading: Promise<boolean>
}

/** All that still loads for the air. */
const launches = new Set<Launch>()

/** As what a clip goes on air. */
export function kindOf(item: Readonly<OnAirMedia | MediaPlaylistEntry>): OnAir {
  if (item.mediaType === 'carousel') return item.mediaType
  const type = typeOf(item)
  if (type === 'audio') return type
  if (type === 'image') return item.pinAsOverlay ? 'pinnedImage' : 'image'
  return item.visualEnabled === false ? 'soundOfVideo' : 'video'
}

/** Whether it must not come any more. */
const isOver = ({ press, item }: Wanted): boolean =>
  (item.isAnnouncement ? isAnnouncementOver : isCalledOff)(press, kindOf(item))

/** What was pressed later, still loads and will take its place. */
const successorOf = ({ press, item }: Wanted): Launch | undefined =>
  [...launches].find(
    (later) => overrules(later.press, press) && ends(kindOf(later.item), kindOf(item)) && !isOver(later),
  )

const isExpected = (wanted: Wanted): boolean => !isOver(wanted) && !successorOf(wanted)

/** What still loads and will take this off the air. */
export const comingFor = (onAir: OnAir): Launch | undefined =>
  [...launches].find(
    (launch) => ends(kindOf(launch.item), onAir) && !staysFor(launch.press, onAir) && isExpected(launch),
  )

/** Whether this very item was launched and still loads. */
export const isMediaOnItsWay = (item: Readonly<MediaPlaylistEntry>): boolean =>
  isFileEntry(item) && [...launches].some((launch) => launch.item.url === item.url && isExpected(launch))

export function noteOnItsWay(press: Press, item: Readonly<OnAirMedia>, launching: Promise<boolean>): void {
  const launch = { press, item, loading: launching.catch(() => false) }
  launches.add(launch)
  raise('onItsWay')
  const forget = () => {
    launches.delete(launch)
    raise('onItsWay')
  }
  launch.loading.then(forget)
}

/** Waits until it has loaded, and answers whether it goes on air: what was pressed later and ends it comes in its place, if it comes. */
export async function isToCome(press: Press, item: Readonly<OnAirMedia>, loading: Promise<unknown>): Promise<boolean> {
  const wanted = { press, item }
  try {
    await loading
  } catch (error) {
    if (isExpected(wanted)) throw error
    return false
  }
  for (let later = successorOf(wanted); later; later = successorOf(wanted)) await later.loading
  return !isOver(wanted)
}
