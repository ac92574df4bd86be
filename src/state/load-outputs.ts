import { flag, mapOf } from '#model/basics/sound'
import { stateFields } from '#model/desk/state-fields'
import { masterSide } from '#model/screens/master-side'
import { DEFAULT_OUTPUT_LAYOUT_PRESETS, EDGE_BLEND_LAYOUT_ID } from '#model/screens/output-layouts'
import {
  type BusRouting,
  DEFAULT_SCREEN_TAGS,
  type OutputLayoutPreset,
  type OutputScreen,
  type SetupGuide,
} from '#model/screens/output-records'
import { readRouting, readSavedOutputs, soundLayouts, soundScreens } from '#model/screens/read-screens'
import { readSecondaryOutputs, secondaryOutputsAtStart } from '#model/stage/secondary-outputs'
import { readNumber, readRecord, readTexts, type Stored } from './stored-values'

/** Every tag reaches every group unless the operator switched it off. */
function loadRouting(stored: Stored, tags: string[]): BusRouting {
  const allOn = Object.fromEntries(tags.map((tag) => [tag, true]))
  const routing: Partial<BusRouting> = readRouting(readRecord(stored, stateFields.busRouting.key)) ?? {}
  return {
    program: { ...allOn, ...routing.program },
    overlays: { ...allOn, ...routing.overlays },
    media: { ...allOn, ...routing.media },
  }
}

const loadScreens = (stored: Stored, layout: OutputLayoutPreset): OutputScreen[] =>
  soundScreens(stored.list(stateFields.screens.key)) ?? structuredClone(layout.screens)

/** The screens in use are parts of a picture of this size: on another one they would show all words too wide. */
const masterSizeOf = ({ masterW, masterH }: OutputLayoutPreset) => ({
  masterWidth: masterSide(masterW) ?? 1920,
  masterHeight: masterSide(masterH) ?? 1080,
})

function loadLayouts(stored: Stored): OutputLayoutPreset[] {
  const layouts = soundLayouts(stored.list(stateFields.outputLayoutPresets.key))
  if (!layouts?.length) return structuredClone([...DEFAULT_OUTPUT_LAYOUT_PRESETS])
  return withEdgeBlend(layouts)
}

/** Older lists of layouts lack the one for two blended projectors. */
function withEdgeBlend(layouts: OutputLayoutPreset[]): OutputLayoutPreset[] {
  if (layouts.some(({ id }) => id === EDGE_BLEND_LAYOUT_ID)) return layouts
  return [...layouts, ...structuredClone(DEFAULT_OUTPUT_LAYOUT_PRESETS.filter(({ id }) => id === EDGE_BLEND_LAYOUT_ID))]
}

/** Screens, layouts, buses and the mapping canvas. */
export function loadOutputs(stored: Stored) {
  const SCREEN_TAGS = readTexts(stored, stateFields.SCREEN_TAGS.key) ?? [...DEFAULT_SCREEN_TAGS]
  const layouts = loadLayouts(stored)
  const activeOutputLayoutId = stored.text(stateFields.activeOutputLayoutId.key) || 'outlay_single_full'
  const activeLayout = layouts.find(({ id }) => id === activeOutputLayoutId) ?? layouts[0]
  const fps = readNumber(stored, stateFields.targetFPS.key) ?? 30
  const setupGuides: SetupGuide[] = [
    { id: 'g_cx', axis: 'v', pos: 0.5 },
    { id: 'g_cy', axis: 'h', pos: 0.5 },
  ]
  return {
    targetFPS: [24, 30, 60].includes(fps) ? fps : 30,
    SCREEN_TAGS,
    outputLayoutPresets: layouts,
    activeOutputLayoutId,
    screens: loadScreens(stored, activeLayout),
    ...masterSizeOf(activeLayout),
    busRouting: loadRouting(stored, SCREEN_TAGS),
    secondaryOutputsConfig:
      readSecondaryOutputs(readRecord(stored, stateFields.secondaryOutputsConfig.key)) ?? secondaryOutputsAtStart(),
    selectedScreenId: 'scr_1',
    activeSetupSubTab: 'main_out' as 'main_out' | 'sec_out',
    setupViewMode: 'output' as 'output' | 'stage',
    setupZoom: 1,
    setupSnapEnabled: true,
    setupGridEnabled: true,
    setupGuides,
    persistOutputsOnStartup: stored.text(stateFields.persistOutputsOnStartup.key) !== '0',
    /** By the window's name. */
    savedOpenOutputs: readSavedOutputs(readRecord(stored, stateFields.savedOpenOutputs.key)) ?? {},
    /** Outputs that are offered on the network, by output key. */
    ndiEnabledState: mapOf(flag)(readRecord(stored, stateFields.ndiEnabledState.key)) ?? {},
    /** When a viewer last asked for an output, by output key. */
    browserOutActiveSubscribers: {} as Record<string, number>,
    /** The names of the windows that stand open now. */
    openOutputs: [] as string[],
    /** The master picture over the whole console, for a machine with one display. */
    isCleanOutputShown: false,
  }
}
