import type { Playback } from '#model/desk/messages'
import type { MediaFitSettings, MediaSource } from '#scene/media-fit'

type Progress = Pick<Playback, 'elapsedSec' | 'effectiveDur' | 'remSec' | 'progressPct' | 'paused' | 'loopItem'>

export interface ProgramVideoTelemetry extends Progress {
  name: string
  /** A camera or a captured screen: it has no end. */
  isLiveStream: boolean
  /** Missing until there is a picture. */
  vidEl?: MediaSource
  audioEnabled: boolean
  /** 0 to 100. */
  vuLevel: number
}

export interface ProgramAudioTelemetry extends Progress {
  name: string
  /** 0 to 100. */
  vuLevel?: number
}

export interface ProgramImageTelemetry {
  name: string
  imgEl?: MediaSource
  cfg: MediaFitSettings
}

export interface PresentationTelemetry {
  title: string
  /** From 0. */
  slideIdx: number
  totalSlides: number
  notes: string
  curImg?: MediaSource
  nextImg?: MediaSource
}

/** What plays on the program, as the people on the platform follow it. What is not on air is missing. */
export interface ProgramTelemetry {
  video?: ProgramVideoTelemetry
  audio?: ProgramAudioTelemetry
  image?: ProgramImageTelemetry
  presentation?: PresentationTelemetry
}

/** Of a camera only its sound can be told: it has no end. */
export const progressOfCamera: Progress = {
  elapsedSec: 0,
  effectiveDur: 0,
  remSec: 999,
  progressPct: 100,
  paused: false,
  loopItem: false,
}

/** Nobody has to hurry for what begins again. */
export const isUrgent = ({ remSec, loopItem }: Progress): boolean => remSec <= 10 && !loopItem
