import { editClip, setPreviewVolume } from '#live/media-preview/edit'
import { clipSettingsAtStart, type MediaClipSettings } from '#model/media/media-records'
import { state } from '#state/state'
import { slider } from '#ui/controls/slider'

/** The settings of this type. */
export type Named<Type> = {
  [Field in keyof MediaClipSettings]: MediaClipSettings[Field] extends Type ? Field : never
}[keyof MediaClipSettings]
type Range = readonly [
  field: Exclude<Named<number>, 'trimIn' | 'trimOut' | 'volume'>,
  id: string,
  text: string,
  least: number,
  most: number,
  step: number,
  shown: (value: number) => string,
]

const factor = (value: number) => `${value.toFixed(2)}x`

const speed: Range = ['speed', 'vidSpeed', '⚡ Velocidad', 0.25, 2.5, 0.05, factor]
const places: readonly Range[] = [
  ['posX', 'vidPosX', '↔ Posición X', -640, 640, 5, String],
  ['posY', 'vidPosY', '↕ Posición Y', -360, 360, 5, String],
  ['scale', 'vidScale', '🔍 Escala Gral.', 0.2, 2.5, 0.05, factor],
  ['scaleX', 'vidScaleX', '↔ Estirar Ancho', 0.4, 2.2, 0.05, factor],
  ['scaleY', 'vidScaleY', '↕ Estirar Alto', 0.4, 2.2, 0.05, factor],
  ['rot', 'vidRot', '↻ Rotación', -180, 180, 5, (value) => `${value}°`],
]

const range = ([field, id, text, least, most, step, shown]: Range) => {
  const value = state.mediaPvwTransform[field]
  return slider({
    id: `${id}Slider`,
    text,
    least,
    most,
    step,
    value,
    shown: shown(value),
    shownId: `${id}Val`,
    slide: (next) => editClip({ [field]: next }),
  })
}

export const volumeSlider = () =>
  slider({
    id: 'vidVolumeSlider',
    text: '🔊 Volumen',
    least: 0,
    most: 1,
    step: 0.02,
    value: state.mediaPvwTransform.volume,
    shown: `${Math.round(state.mediaPvwTransform.volume * 100)}%`,
    shownId: 'vidVolumeVal',
    slide: setPreviewVolume,
  })

export const speedSlider = () => range(speed)

/** Where the clip stands, how large and how it is turned. */
export const placeSliders = () => places.map(range)

/** What differs from a clip as it is. */
export function placeSummary(): string {
  const usual = clipSettingsAtStart()
  const changed = places.filter(([field]) => state.mediaPvwTransform[field] !== usual[field])
  return changed.length > 0
    ? changed.map(([field, , , , , , shown]) => shown(state.mediaPvwTransform[field])).join(' · ')
    : 'sin cambios'
}
