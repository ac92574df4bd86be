import { readyPicture } from '#draw/pictures'
import { goesOnAir, laterAsNow, launchesSoFar, moveOn } from '#live/switcher/off-air'
import { fadeInTime } from '#live/switcher/switcher'
import type { MediaFileEntry } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { onAirRecord } from './on-air-record'
import { tellPictureAhead } from './picture-ahead'
import { emitLiveProgramImageSync } from './tell-windows'

/** Answers whether it went on air. Until it has loaded, what it replaces stays. */
export async function launchImage(source: Readonly<MediaFileEntry>): Promise<boolean> {
  const launch = moveOn()
  const item = { ...onAirRecord(source), visualEnabled: true }
  const putOnAir = laterAsNow((picture: HTMLImageElement) => {
    Object.assign(state, {
      activePgmImageEl: picture,
      activePgmImageItem: item,
      isEventImageOnAir: true,
      transitionDuration: fadeInTime(),
    })
    emitLiveProgramImageSync()
    goesOnAir(item.pinAsOverlay ? 'pinnedImage' : 'image')
    raise('playlist')
    emitInternalEventForAutomation('on_image_start', { name: item.name, id: item.id })
  })
  try {
    const picture = await readyPicture(item.url ?? '')
    if (launch !== launchesSoFar()) return false
    tellPictureAhead(item.url ?? '', picture)
    putOnAir(picture)
    return true
  } catch (error) {
    if (launch === launchesSoFar()) throw error
    return false
  }
}
