import { asText, isRecord } from '#model/basics/plain-data'
import {
  amount,
  type Form,
  flag,
  inForm,
  mapOf,
  needed,
  type Reader,
  recordOf,
  recordsOf,
  withOwnIds,
} from '#model/basics/sound'
import { masterSide } from './master-side'
import type { BusRouting, OutputLayoutPreset, OutputScreen, SavedOutputWindow } from './output-records'

/** A file whose screens can't be drawn is refused as a whole: one of them would leave every output black. */
class UnreadableScreens extends Error {}

/** In parts of the master picture. */
const part = amount(-10, 10)
const turn = amount(-3600, 3600)
const percent = amount(0, 100)

const form: Form<Omit<OutputScreen, 'x' | 'y' | 'w' | 'h'>> = {
  id: asText,
  name: asText,
  tag: (tag) => asText(tag) || 'LED',
  enabled: flag,
  lockOutput: flag,
  lockStage: flag,
  stageX: part,
  stageY: part,
  stageScale: amount(0.01, 10),
  stageRot: turn,
  outRot: turn,
  outScaleX: part,
  outScaleY: part,
  outOffsetX: amount(-20_000, 20_000),
  outOffsetY: amount(-20_000, 20_000),
  showTestCard: flag,
  enabledLayers: mapOf(flag),
  blendLeft: percent,
  blendRight: percent,
  blendTop: percent,
  blendBottom: percent,
  blendGamma: amount(0.1, 10),
  showBlendGuide: flag,
}

function soundScreen(foreign: unknown): OutputScreen | undefined {
  if (!isRecord(foreign) || ![foreign.x, foreign.y, foreign.w, foreign.h].every(Number.isFinite)) return undefined
  return inForm(foreign, {
    ...form,
    x: part,
    y: part,
    w: amount(0.001, 10),
    h: amount(0.001, 10),
  } as Form<OutputScreen>)
}

function readScreen(value: unknown): OutputScreen {
  const screen = soundScreen(value)
  if (!screen) throw new UnreadableScreens('hay una pantalla sin posición o tamaño')
  return screen
}

/** The screens of a list, or nothing where there is none. */
export const readScreens = (list: unknown): OutputScreen[] | undefined =>
  Array.isArray(list) ? withOwnIds(list.map(readScreen)) : undefined

function readLayout(value: unknown): OutputLayoutPreset {
  if (!isRecord(value) || !value.id) throw new UnreadableScreens('hay un preset de salida dañado')
  return {
    ...(value as unknown as OutputLayoutPreset),
    id: asText(value.id),
    name: asText(value.name),
    screens: readScreens(value.screens) ?? [],
  }
}

/** The layouts of a list, or nothing where there is none. */
export const readLayouts = (list: unknown): OutputLayoutPreset[] | undefined =>
  Array.isArray(list) && list.length > 0 ? withOwnIds(list.map(readLayout)) : undefined

/** The screens of the store, without those that can't be drawn: the desk has to start. */
export const soundScreens = recordsOf(soundScreen)

export const soundLayouts = recordsOf(
  recordOf<OutputLayoutPreset>({
    id: asText,
    name: asText,
    masterW: masterSide,
    masterH: masterSide,
    screens: needed(soundScreens, []),
  }),
)

/** The outputs that stand open again at the next start, by the window's name. */
export const readSavedOutputs = mapOf(
  (foreign) => (isRecord(foreign) && asText(foreign.winKey) ? foreign : undefined) as SavedOutputWindow | undefined,
)

export const readRouting: Reader<Partial<BusRouting> | undefined> = mapOf(mapOf(flag))
