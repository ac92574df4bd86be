import { isFileEntry } from '#library/media/same-clip'
import { ends, isCalledOff, type OnAir, staysFor } from '#live/switcher/off-air'
import type { MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { raise } from '#state/hub'
import { overrules, type Press } from '#state/press'
import { typeOf } from './is-on-air'

interface Launch {
  press: Press
  what: OnAir
  url?: string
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
    (later) => overrules(later.press, press) && ends(later.what, wanted) && !isCalledOff(later.press, later.what),
  )

const isExpected = ({ press, what }: Pick<Launch, 'press' | 'what'>) =>
  !isCalledOff(press, what) && !successorOf(press, what)

/** What still loads and will take this off the air. */
export const comingFor = (onAir: OnAir): Launch | undefined =>
  [...launches].find((launch) => ends(launch.what, onAir) && !staysFor(launch.press, onAir) && isExpected(launch))

/** Whether this very item was launched and still loads. */
export const isMediaOnItsWay = (item: Readonly<MediaPlaylistEntry>): boolean =>
  isFileEntry(item) && [...launches].some((launch) => launch.url === item.url && isExpected(launch))

export function noteOnItsWay(press: Press, item: Readonly<OnAirMedia>, launching: Promise<boolean>): void {
  const launch = { press, what: kindOf(item), url: item.url, loading: launching.catch(() => false) }
  launches.add(launch)
  raise('onItsWay')
  const forget = () => {
    launches.delete(launch)
    raise('onItsWay')
  }
  launch.loading.then(forget)
}

/** Waits until it has loaded, and answers whether it goes on air: what was pressed later and ends it comes in its place, if it comes. */
export async function isToCome(press: Press, what: OnAir, loading: Promise<unknown>): Promise<boolean> {
  try {
    await loading
  } catch (error) {
    if (isExpected({ press, what })) throw error
    return false
  }
  for (let later = successorOf(press, what); later; later = successorOf(press, what)) await later.loading
  return !isCalledOff(press, what)
}
