import type { ShownState } from '#model/shown-state'
import { coverFrame } from '#scene/media-fit'
import { ease } from './moves'

/** So little of what lies below can't be seen: while a cover goes, the scene comes a frame after the text, and not in the same one. */
const UNSEEN = 0.02

/** Whether the logo or the blackout hides all that lies below it. Only a logo that is a video may have nothing to show yet. */
export function isCovered({ blackoutAlpha, logoModeAlpha, logoSource, transitionType }: Readonly<ShownState>): boolean {
  const { type, videoEl } = logoSource
  const hasLogo = type === 'video' ? videoEl !== null && coverFrame(videoEl, {}) : type !== 'none'
  const logo = transitionType === 'fade' ? ease(logoModeAlpha) : Math.floor(logoModeAlpha)
  return Math.max(blackoutAlpha, hasLogo ? logo : 0) > 1 - UNSEEN
}
