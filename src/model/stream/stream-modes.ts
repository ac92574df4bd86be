import type { ShownState } from '#model/desk/shown-state'
import type { StreamMode, StreamOutputConfig } from './stream-records'

/** What has a place of its own on the stream: slide decks, media, and media while a carousel runs. */
export type StreamChannel = 'pres' | 'media' | 'carousel'

export const modeFields = {
  pres: 'presStreamMode',
  media: 'mediaStreamMode',
  carousel: 'carouselStreamMode',
} as const satisfies Record<StreamChannel, keyof StreamOutputConfig>

/** The way of a channel from one mode to another. */
export interface StreamModeTransition {
  fromMode: StreamMode
  toMode: StreamMode
  durMs: number
  /** 0 to 1; 1 at rest. */
  progress: number
}

export const streamModesAtStart = (): Record<StreamChannel, StreamModeTransition> => {
  const atRest = { fromMode: 'full', toMode: 'full', durMs: 0, progress: 1 } as const
  return { pres: { ...atRest }, media: { ...atRest }, carousel: { ...atRest } }
}

/** How long a channel takes to another mode: as long as the program's transitions, unless it has a time of its own. */
export function getEffectiveStreamRoutingFadeMs({
  streamOutputConfig: { streamRoutingUseGlobalFade, streamRoutingFadeMs },
  transitionType,
  transitionDuration,
}: Pick<ShownState, 'streamOutputConfig' | 'transitionType' | 'transitionDuration'>): number {
  if (streamRoutingUseGlobalFade) {
    if (transitionType === 'cut') return 0
    return transitionDuration > 0 ? transitionDuration : 600
  }
  return Number.isFinite(streamRoutingFadeMs) ? Math.max(0, streamRoutingFadeMs) : 600
}
