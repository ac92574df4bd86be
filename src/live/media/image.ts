/*
 * Puts a picture on program and takes it off again. A launch waits for the loaded picture, then
 * writes the element, its record and the on-air flag to the shared state in one go. Only after
 * that do the windows, the switcher, the playlist and automation hear of it, so whoever reads the
 * state then finds the new picture there.
 */
import { readyPicture } from '#draw/pictures'
import { goesOnAir, staysFor } from '#live/switcher/off-air'
import { clearLiveImage } from '#live/switcher/stop-media'
import { fadeInTime } from '#live/switcher/switcher'
import type { OnAirMedia } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { isToCome, kindOf } from './on-its-way'
import { tellPictureAhead } from './picture-ahead'
import { emitLiveProgramImageSync } from './tell-windows'

/** Answers whether it went on air. Until it has loaded, what it replaces stays. */
export async function launchImage(press: Press, item: Readonly<OnAirMedia>): Promise<boolean> {
  const loading = readyPicture(item.url ?? '')
  // The same promise is awaited again below, so the picture loads once. A failed load throws to
  // the caller, with the state still untouched.
  if (!(await isToCome(press, item, loading))) return false
  const picture = await loading
  tellPictureAhead(item.url ?? '', picture)
  Object.assign(state, {
    activePgmImageEl: picture,
    activePgmImageItem: { ...item, visualEnabled: true },
    isEventImageOnAir: true,
    transitionDuration: fadeInTime(),
  })
  emitLiveProgramImageSync()
  goesOnAir(press, kindOf(item))
  raise('playlist')
  emitInternalEventForAutomation('on_image_start', { name: item.name, id: item.id })
  return true
}

/** By hand. What lies over the program goes alone. */
export function stopLiveImage(press: Press): void {
  if (!state.activePgmImageItem?.pinAsOverlay) goesOnAir(press, 'endOfImage')
  if (!staysFor(press, 'image')) clearLiveImage()
}
