import { loopingVideo } from '#draw/looping-video'
import { loadPicture } from '#draw/pictures'
import type { StateUpdate } from '#model/desk/messages'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import { followCountdown } from '#model/scenes/countdown'
import { type LogoSource, noLogo } from '#model/scenes/logo-source'

/** Merges a snapshot over what this window shows. What it lacks stays as it was; what is null in it is not on air. */
export function mergeUpdate(live: ShownState, update: StateUpdate): void {
  const nothing: Partial<Record<string, unknown>> = { ...nothingShown() }
  const alike = Object.entries(update).filter(([name, value]) => name in nothing && value !== undefined)
  Object.assign(live, Object.fromEntries(alike.map(([name, value]) => [name, value ?? nothing[name]])))

  // A window cuts or fades; the moves of push and swipe are the console's alone.
  if (live.transitionType !== 'cut') live.transitionType = 'fade'
  if (!(live.transitionDuration > 0)) live.transitionDuration = 800
  // Overlays come and go at once.
  live.overlayAlphas = new Map(live.masterOverlaysEnabled ? live.activeOverlayIds.map((id) => [id, 1]) : [])
  if (update.logoDataUrl !== undefined) live.logoSource = logoOf(update, live.logoSource)
  if (!live.isLogoMode) live.logoSource.videoEl?.pause()
  if (update.countdownSync) followCountdown(live, update.countdownSync)
}

/** The logo with its picture or player, which stays as long as its address does. */
export function logoOf(
  { logoScene, logoDataUrl, logoVideoUrl, logoFitMode, logoIsBadge }: StateUpdate,
  before: LogoSource,
): LogoSource {
  const url = logoVideoUrl || logoDataUrl
  if (url !== before.url) before.videoEl?.pause()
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
