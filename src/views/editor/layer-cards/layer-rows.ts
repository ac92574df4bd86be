import { getAllAvailableFonts } from '#library/fonts'
import type { Layer } from '#model/scenes/layer'
import { tableOf } from '#ui/controls/table'

export const { slider, list, check, colour, text } = tableOf<Layer>('layer')

/** For controls that go with some entries of a list. */
export const when =
  (field: keyof Layer, ...values: string[]) =>
  (layer: Readonly<Layer>): boolean =>
    values.includes(layer[field] as string)

export const fonts = () => getAllAvailableFonts().map((family) => [family, family] as const)

export const fontList = list('Tipografía', 'font', fonts)
