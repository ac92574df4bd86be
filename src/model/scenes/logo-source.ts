/*
 * Describes what logo mode shows as one record, whose `type` names the kind beside separate fields
 * for a scene, an image and a video.
 */
import type { MediaFit } from '#model/media/media-records'
import type { ScenePreset } from './scene'

/** What the program shows in logo mode. */
export interface LogoSource {
  type: 'none' | 'preset' | 'image' | 'video'
  bankItemId?: string
  scene: ScenePreset | null
  imageEl: HTMLImageElement | null
  videoEl: HTMLVideoElement | null
  url: string
  fitMode: MediaFit
  scale?: number
  isTransparentBadge?: boolean
  label: string
}

/**
 * Builds a new object on each call, so no two holders share one.
 */
export const noLogo = (): LogoSource => ({
  type: 'none',
  scene: null,
  imageEl: null,
  videoEl: null,
  url: '',
  fitMode: 'contain',
  label: 'Sin logo',
})
