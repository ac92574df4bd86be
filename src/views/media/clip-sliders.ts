/*
 * Describes the sliders of the open clip and draws them from state.mediaPvwTransform. Speed and
 * placement write through editClip, but volume takes its own way through setPreviewVolume. The
 * same table of places serves the sliders and the summary, so a slider added there appears in
 * both.
 */
import { editClip, setPreviewVolume } from '#live/media-preview/edit'
import { clipSettingsAtStart, type MediaClipSettings } from '#model/media/media-records'
import { state } from '#state/state'
import { type Control, control, controls, type SliderRow } from '#ui/controls/rows'
import { inUnit } from '#ui/controls/units'

type ClipRow = SliderRow<MediaClipSettings>

/**
 * The usual value is taken from the settings a clip starts with, so it is not repeated in each
 * row. The cast is needed because the settings also hold fields that are not numbers; a row must
 * name a numeric one.
 */
const slider = (row: Omit<ClipRow, 'kind' | 'usual'>): ClipRow => ({
  kind: 'slider',
  usual: clipSettingsAtStart()[row.field] as number,
  ...row,
})

const speed: Control<MediaClipSettings> = slider({
  field: 'speed',
  id: 'vidSpeedSlider',
  shownId: 'vidSpeedVal',
  text: '⚡ Velocidad',
  range: [0.25, 2.5, 0.05],
  unit: 'times',
})

const volume: Control<MediaClipSettings> = slider({
  field: 'volume',
  id: 'vidVolumeSlider',
  shownId: 'vidVolumeVal',
  text: '🔊 Volumen',
  range: [0, 1, 0.02],
  unit: 'share',
})

const places: readonly ClipRow[] = [
  slider({ field: 'posX', id: 'vidPosXSlider', shownId: 'vidPosXVal', text: '↔ Posición X', range: [-640, 640, 5] }),
  slider({ field: 'posY', id: 'vidPosYSlider', shownId: 'vidPosYVal', text: '↕ Posición Y', range: [-360, 360, 5] }),
  slider({
    field: 'scale',
    id: 'vidScaleSlider',
    shownId: 'vidScaleVal',
    text: '🔍 Escala Gral.',
    range: [0.2, 2.5, 0.05],
    unit: 'times',
  }),
  slider({
    field: 'scaleX',
    id: 'vidScaleXSlider',
    shownId: 'vidScaleXVal',
    text: '↔ Estirar Ancho',
    range: [0.4, 2.2, 0.05],
    unit: 'times',
  }),
  slider({
    field: 'scaleY',
    id: 'vidScaleYSlider',
    shownId: 'vidScaleYVal',
    text: '↕ Estirar Alto',
    range: [0.4, 2.2, 0.05],
    unit: 'times',
  }),
  slider({
    field: 'rot',
    id: 'vidRotSlider',
    shownId: 'vidRotVal',
    text: '↻ Rotación',
    range: [-180, 180, 5],
    unit: 'degrees',
  }),
]

/**
 * Shared by speed and placement. Volume must not use it, as it is the one setting that waits to be
 * saved.
 */
const writers = { drag: editClip }

/**
 * The change arrives as an object with the changed field, from which the bare number is taken. The
 * default of 1 covers the type, in which the field may be missing.
 */
export const volumeSlider = () =>
  control(volume, state.mediaPvwTransform, { drag: ({ volume = 1 }) => setPreviewVolume(volume) })

export const speedSlider = () => control(speed, state.mediaPvwTransform, writers)

/** Where the clip stands, how large and how it is turned. */
export const placeSliders = () => controls(places, state.mediaPvwTransform, writers)

/** What differs from a clip as it is. */
export function placeSummary(): string {
  const clip = state.mediaPvwTransform
  // A place counts as changed when it differs from its usual value, so a clip turned by 90 and
  // otherwise untouched gives one part. With no change the joined text is empty, and the words for
  // "no changes" take its place.
  const changed = places.filter(({ field, usual }) => clip[field] !== usual)
  return changed.map(({ field, unit = 'none' }) => inUnit(unit, clip[field] as number)).join(' · ') || 'sin cambios'
}
