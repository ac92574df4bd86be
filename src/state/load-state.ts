import type { BrushStroke } from '#draw/page'
import { clamp } from '#model/basics/arithmetic'
import { stateFields } from '#model/desk/state-fields'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import type { MinistryProfile } from '#model/ministry/ministry-records'
import type { ScenePreset } from '#model/scenes/scene'
import { loadBible } from './load-bible'
import { loadControl } from './load-control'
import { loadLibrary } from './load-library'
import { loadMedia } from './load-media'
import { loadMinistry } from './load-ministry'
import { loadNotices } from './load-notices'
import { loadOutputs } from './load-outputs'
import { loadStream } from './load-stream'
import { loadWorship } from './load-worship'
import { readNumber, type Stored } from './stored-values'

const views = ['home', 'worship', 'alerts', 'editor', 'ministry', 'setup', 'external'] as const
export type View = (typeof views)[number]

/** What this window was opened for. */
const asked = new URLSearchParams(globalThis.location?.search)
const isSecondConsole = asked.get('companion') === '1'

const loadConsole = (stored: Stored) => ({
  activeView: isSecondConsole ? (views.find((view) => view === asked.get('view')) ?? 'worship') : ('home' as View),
  /** Whether this is the second console, which follows the main one. */
  IS_COMPANION_CONTROL_WIN: isSecondConsole,
  /** Seconds of drawn frames: the time of every animation. */
  simTime: 0,
  lastFrameTime: performance.now(),
  perfRenderScale: clamp(readNumber(stored, stateFields.perfRenderScale.key) ?? 1, 0.5, 1),
  homeCenterSubTab: 'presets' as 'presets' | 'media' | 'presentations',
  homeRightCtxMode: 'presets' as 'presets' | 'media' | 'worship',
  previewScreenCrop: false,
  /** Whose six variants are offered; at start the program's, before anything was taken. */
  variantsFollow: 'start' as 'start' | 'preview' | 'program',
})

const startEditor = () => ({
  activeEditorMainSubTab: 'texto_temas' as 'fondos' | 'texto_temas' | 'salida_stream' | 'overlays',
  /** The layer whose settings stand open, counted from the bottom. */
  openLayerIndex: 1,
  editorViewCrop: false,
  editorStreamPreviewMode: false,
  editorBrushStrokes: [] as BrushStroke[],
  isDrawing: false,
  brushRadius: 220,
  safeMargins: { x: 10, y: 10, showGuides: true },
  activeDofPreviewLayerId: null as string | null,
})

/** One for each area of the desk. */
export const loaders = [
  loadConsole,
  loadLibrary,
  loadOutputs,
  loadStream,
  loadMedia,
  loadWorship,
  loadBible,
  loadNotices,
  loadMinistry,
  loadControl,
  startEditor,
] as const

/** What all of these have together. */
type All<Parts> = (Parts extends unknown ? (part: Parts) => void : never) extends (all: infer Whole) => void
  ? Whole
  : never

type Loaded = All<ReturnType<(typeof loaders)[number]>>

/** All that the console's screens share. */
export interface State extends ProgramState, Loaded {
  editorScene: ScenePreset
  ministryInfo: MinistryProfile
}

/** Everything as the operator left it, with nothing on air but the first scene. Saves nothing. */
export function loadState(stored: Stored): State {
  const parts = loaders.map((load) => load(stored))
  const all: ReturnType<typeof nothingOnAir> & Loaded = Object.assign(nothingOnAir(), ...parts)
  return all
}
