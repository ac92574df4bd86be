import { asText, isRecord } from '#model/basics/plain-data'
import type { OutputLayoutPreset, OutputScreen } from './output-records'

/** A file whose screens can't be drawn is refused as a whole: one of them would leave every output black. */
class UnreadableScreens extends Error {}

function readScreen(value: unknown): OutputScreen {
  const isSound = isRecord(value) && [value.x, value.y, value.w, value.h].every(Number.isFinite)
  if (!isSound) throw new UnreadableScreens('hay una pantalla sin posición o tamaño')
  // What was no number became null when it was written.
  const set = Object.fromEntries(Object.entries(value).filter(([, each]) => each !== null))
  return {
    ...(set as unknown as OutputScreen),
    id: asText(value.id),
    name: asText(value.name),
    tag: asText(value.tag) || 'LED',
  }
}

/** The screens of a list, or nothing where there is none. */
export const readScreens = (list: unknown): OutputScreen[] | undefined =>
  Array.isArray(list) ? list.map(readScreen) : undefined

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
  Array.isArray(list) && list.length > 0 ? list.map(readLayout) : undefined
