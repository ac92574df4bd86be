import { readyPicture } from '#draw/pictures'
import { goesOnAir } from '#live/switcher/off-air'
import { fadeInTime } from '#live/switcher/switcher'
import type { MediaFileEntry } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { hasMovedOn, moveOn, type Press } from '#state/press'
import { state } from '#state/state'
import { onAirRecord } from './on-air-record'
import { tellPictureAhead } from './picture-ahead'
import { emitLiveProgramImageSync } from './tell-windows'

/** Answers whether it went on air. Until it has loaded, what it replaces stays. */
export async function launchImage(press: Press, source: Readonly<MediaFileEntry>): Promise<boolean> {
  moveOn(press)
  const item = { ...onAirRecord(press, source), visualEnabled: true }
  const picture = await readyPicture(item.url ?? '').catch((error) => {
    if (!hasMovedOn(press)) throw error
  })
  if (!picture || hasMovedOn(press)) return false
  tellPictureAhead(item.url ?? '', picture)
  Object.assign(state, {
    activePgmImageEl: picture,
    activePgmImageItem: item,
    isEventImageOnAir: true,
    transitionDuration: fadeInTime(),
  })
  emitLiveProgramImageSync()
  goesOnAir(press, item.pinAsOverlay ? 'pinnedImage' : 'image')
  raise('playlist')
  emitInternalEventForAutomation('on_image_start', { name: item.name, id: item.id })
  return true
}
