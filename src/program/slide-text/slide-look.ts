import type { ShownState } from '#model/desk/shown-state'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { StreamTextTheme } from '#model/stream/stream-records'

/** How a slide is to be drawn. */
export interface SlideLook {
  /** Without one the text is white, in the middle, in capitals. */
  theme?: WorshipTheme
  /** Opacity of the whole slide, 0 to 1. */
  alpha?: number
  /** The passage, or whoever a text is from. */
  reference?: string
  /** A text case and emphasis in place of the theme's. */
  styleOverride?: string
  /** How far the slide has come in, 0 to 1. */
  inOutProgress?: number
  /** Given for the stream, which has subtitles of its own; in the theme given here, else in the one for what is on air. */
  stream?: {
    live: Readonly<ShownState>
    theme?: StreamTextTheme
    /** What has to stay free below the text, in percent of the height. */
    taken?: number
  }
}
