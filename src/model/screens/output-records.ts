/** One screen: a slice of the master picture. Places and sizes are fractions of the master size. */
export interface OutputScreen {
  id: string
  name: string
  /** The bus it listens to; "LED" when absent. */
  tag?: string
  enabled?: boolean
  lockOutput?: boolean
  lockStage?: boolean
  x: number
  y: number
  w: number
  h: number
  stageX?: number
  stageY?: number
  stageScale?: number
  stageRot?: number
  outRot?: number
  outScaleX?: number
  outScaleY?: number
  outOffsetX?: number
  outOffsetY?: number
  showTestCard?: boolean
  /** Layers that this screen leaves out, by id: false. */
  enabledLayers?: Record<string, boolean>
  /** Percent of the slice that darkens towards the edge, where projectors overlap. */
  blendLeft?: number
  blendRight?: number
  blendTop?: number
  blendBottom?: number
  blendGamma?: number
  showBlendGuide?: boolean
}

export interface OutputLayoutPreset {
  id: string
  name: string
  masterW?: number
  masterH?: number
  screens: OutputScreen[]
}

export type BusGroup = 'program' | 'overlays' | 'media'

/** For each group, the bus tags that it does not reach: false. */
export type BusRouting = Record<BusGroup, Record<string, boolean>>

export const DEFAULT_SCREEN_TAGS: readonly string[] = ['LED', 'LATERALES', 'STAGE', 'STREAM']

/** The calibration of every output: opacity 0 to 1, brightness and contrast in percent, hue in degrees. */
export interface OutputColor {
  opacity: number
  brightness: number
  contrast: number
  hue: number
}

export const outputColorAtStart = (): OutputColor => ({ opacity: 1, brightness: 100, contrast: 100, hue: 0 })

/** A line of the mapping canvas that boxes snap to; a vertical one stands at x = pos. */
export interface SetupGuide {
  id: string
  axis: 'v' | 'h'
  pos: number
}

/** What a display for the people on the platform shows. */
export interface SecondaryOutputProfile {
  id: string
  enabled: boolean
  name: string
  bgMode: 'solid' | 'black' | 'transparent' | 'preset_video'
  bgColor?: string
  slideMode: 'current_only' | 'current_and_first_line' | 'current_and_next' | 'side_by_side'
  showClock: boolean
  clockSize?: number
  clockColor?: string
  showStageTimer?: boolean
  timerColor?: string
  showHeaderTitle?: boolean
  showLiveBadge?: boolean
  clockBarPos?: 'top' | 'bottom'
  swapHeaderSides?: boolean
  tagSize?: number
  font: string
  mainSize: number
  scale: number
  nextScale?: number
  showVideoMonitor?: boolean
  showImageMonitor?: boolean
  showPresMonitor?: boolean
  showPresNotes?: boolean
  showAudioStatus?: boolean
  mediaScalePct?: number
  mediaOverlayInfo?: boolean
  enabledTags: Record<string, boolean>
}

/** What an output window shows. */
export type OutputUse =
  | { kind: 'main' | 'stream' | 'clean_fullscreen' }
  | { kind: 'screen'; scrId: string }
  | { kind: 'sec'; profileKey: string }

/** An output that stands open again at the next start. */
export type SavedOutputWindow = OutputUse & {
  winKey: string
  /** When it was last opened, on the wall clock. */
  updatedAt: number
}
