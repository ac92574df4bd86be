import type { AutomationEventName } from '#model/control/automation-records'
import type { MediaType } from '#model/media/media-records'
import type { Press } from '#state/press'

/** Something that can be fired from outside. */
export interface Cue {
  cueId: string
  badge: string
  isLive?: boolean
  name: string
  /** What stands behind the name. */
  sub: string
  /** The event that tells of it, and the name it tells. */
  outTrigger: AutomationEventName
  filterName: string
  /** On air, or else into preview. */
  fire: (press: Press, goLive: boolean) => void
}

export const eventOfMedia: Record<MediaType, AutomationEventName> = {
  video: 'on_video_start',
  live: 'on_live_cam_start',
  audio: 'on_audio_start',
  image: 'on_image_start',
}
