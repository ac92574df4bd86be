import { state } from '#state/state'
import type { Options } from './rows'

/** The forms that a text plate can have on the stream. */
export const streamForms = (): Options => [
  ['auto_zocalo', '▬ Adaptar a Zócalo Lower Third en Stream'],
  ['corner_badge', '🏷 Adaptar a Pastilla / Esquina en Stream'],
  ...state.streamTextThemes.map(({ id, name }) => [id, `🎨 Preset Stream: ${name}`] as const),
  ['full', '🖥 Pleno (Igual que en Pantalla Principal)'],
  ['main_only', '🚫 Solo en Principal (Ocultar en Stream)'],
]

/** Offered where the place on the stream can be set, too. */
export const ownPlace = ['custom_override', '🔧 Posición Manual Stream Override'] as const
