import { fontOptions } from '#library/fonts'
import type { Layer } from '#model/scenes/layer'
import { tableOf } from '#ui/controls/table'

export const { slider, list, check, colour, text } = tableOf<Layer>('layer')

/** For controls that go with some entries of a list. */
export const when =
  (field: keyof Layer, ...values: string[]) =>
  (layer: Readonly<Layer>): boolean =>
    values.includes(layer[field] as string)

export const fontList = list('Tipografía', 'font', fontOptions)

/** For counts and sizes: a stored 0 counts as none. */
export const nonZero: typeof slider = (text, field, range, usual, unit, more) =>
  slider(text, field, range, usual, unit, { zeroIsMissing: true, ...more })

export const depthOfField = [
  slider('📷 Profundidad Campo', 'dofAmt', [0, 1, 0.05], 0, 'share'),
  slider('📷 Plano Enfoque', 'dofFocus', [0.1, 0.9, 0.05], 0.5, 'share'),
  slider('📷 Ángulo Tilt-Shift', 'dofAngle', [-90, 90, 5], 0, 'degrees'),
  slider('📷 Ancho Zona Foco', 'dofWidth', [0.05, 0.45, 0.02], 0.22, 'share'),
]
