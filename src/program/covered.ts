import type { ShownState } from '#model/desk/shown-state'
import type { LogoSource } from '#model/scenes/logo-source'
import { coverFrame } from '#scene/media-fit'
import { ease } from './moves'

/** So little of what lies below can't be seen: while a cover goes, the scene comes a frame after the text, and not in the same one. */
const UNSEEN = 0.02

/** Only a logo that is a video may have nothing to show yet. */
const hasPicture = ({ type, videoEl }: Readonly<LogoSource>): boolean =>
  type === 'video' ? videoEl !== null && coverFrame(videoEl, {}) : type !== 'none'

/** Whether the logo or the blackout hides all that lies below it. */
export function isCovered({ blackoutAlpha, logoModeAlpha, logoSource, transitionType }: Readonly<ShownState>): boolean {
  const logo = transitionType === 'fade' ? ease(logoModeAlpha) : Math.floor(logoModeAlpha)
  return blackoutAlpha > 1 - UNSEEN || (logo > 1 - UNSEEN && hasPicture(logoSource))
}
