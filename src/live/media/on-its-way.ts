import { isFileEntry } from '#library/media/same-clip'
import { ends, isAnnouncementOver, isCalledOff, type OnAir, staysFor } from '#live/switcher/off-air'
import type { MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { raise } from '#state/hub'
import { overrules, type Press } from '#state/press'
import { typeOf } from './is-on-air'

interface Launch {
  press: Press
  what: OnAir
  item: Readonly<OnAirMedia>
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

/** What was pressed later, still loads and will take its place. */
const successorOf = (press: Press, wanted: OnAir) =>
  [...launches].find(
    (later) => overrules(later.press, press) && ends(later.what, wanted) && !isOver(later.press, later.item),
  )

const isOver = (press: Press, item: Readonly<OnAirMedia>) =>
  (item.isAnnouncement ? isAnnouncementOver : isCalledOff)(press, kindOf(item))

const isExpected = ({ press, item }: Pick<Launch, 'press' | 'item'>) =>
  !isOver(press, item) && !successorOf(press, kindOf(item))

/** What still loads and will take this off the air. */
export const comingFor = (onAir: OnAir): Launch | undefined =>
  [...launches].find((launch) => ends(launch.what, onAir) && !staysFor(launch.press, onAir) && isExpected(launch))

/** Whether this very item was launched and still loads. */
export const isMediaOnItsWay = (item: Readonly<MediaPlaylistEntry>): boolean =>
  isFileEntry(item) && [...launches].some((launch) => launch.item.url === item.url && isExpected(launch))

export function noteOnItsWay(press: Press, item: Readonly<OnAirMedia>, launching: Promise<boolean>): void {
  const launch = { press, what: kindOf(item), item, loading: launching.catch(() => false) }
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
  try {
    await loading
  } catch (error) {
    if (isExpected({ press, item })) throw error
    return false
  }
  const successor = () => successorOf(press, kindOf(item))
  for (let later = successor(); later; later = successor()) await later.loading
  return !isOver(press, item)
}
