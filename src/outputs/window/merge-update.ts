import { loopingVideo } from '#core/draw/looping-video'
import { loadPicture } from '#core/draw/pictures'
import { type LogoSource, noLogo } from '#core/model/console-records'
import { setCountdown } from '#core/model/countdown'
import type { StateUpdate } from '#core/model/messages'
import type { ShownState } from '#core/model/shown-state'

type LogoFields = Pick<StateUpdate, 'logoScene' | 'logoDataUrl' | 'logoVideoUrl' | 'logoFitMode' | 'logoIsBadge'>

/** Merges a snapshot over what this window shows; what it lacks, or what the console knows nothing of, stays. */
export function mergeUpdate(live: ShownState, update: Partial<StateUpdate>): void {
  const {
    type: _type,
    transitionType,
    logoScene = null,
    logoDataUrl,
    logoVideoUrl = '',
    logoFitMode = 'contain',
    logoIsBadge = false,
    carouselActive,
    countdownSync,
    ...alike
  } = update
  Object.assign(live, Object.fromEntries(Object.entries(alike).filter(([, value]) => value !== null)))

  // A window cuts or fades; the moves of push and swipe are the console's alone.
  if (transitionType) live.transitionType = transitionType === 'cut' ? 'cut' : 'fade'
  // Overlays come and go at once.
  live.overlayAlphas = new Map(live.masterOverlaysEnabled ? live.activeOverlayIds.map((id) => [id, 1]) : [])
  if (logoDataUrl !== undefined) {
    live.logoSource = logoOf({ logoScene, logoDataUrl, logoVideoUrl, logoFitMode, logoIsBadge }, live.logoSource)
  }
  if (!live.isLogoMode) live.logoSource.videoEl?.pause()
  if (carouselActive !== undefined) live.folderSlideshowState.active = carouselActive
  if (countdownSync) setCountdown(live, countdownSync.elapsedSec, countdownSync.paused)
}

/** The logo with its picture or player, which stays as long as its address does. */
function logoOf(
  { logoScene, logoDataUrl, logoVideoUrl, logoFitMode, logoIsBadge }: LogoFields,
  before: LogoSource,
): LogoSource {
  const url = logoVideoUrl || logoDataUrl
  const loaded = url === before.url ? before : noLogo()
  if (logoVideoUrl) loaded.videoEl ??= loopingVideo(url)
  else if (logoDataUrl) loaded.imageEl ??= loadPicture(url)
  return {
    ...loaded,
    type: logoVideoUrl ? 'video' : logoDataUrl ? 'image' : logoScene ? 'preset' : 'none',
    url,
    scene: logoScene,
    fitMode: logoFitMode,
    isTransparentBadge: logoIsBadge,
  }
}
