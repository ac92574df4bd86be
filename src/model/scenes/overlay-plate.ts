import { uniqueStamp } from '#model/basics/chance'
import { mapChanged, withFields } from '#model/basics/plain-data'
import { noFrame } from './blank-scene'
import type { Layer } from './layer'
import { createLayerObject, hiddenBase } from './layer-factory'
import { changeItem, reachOfRows } from './plate-rows'
import type { ScenePreset } from './scene'
import type { PlacaTextItem } from './text-item'

type Overlay = Readonly<ScenePreset>
type Line = PlacaTextItem

/** The plate that the studio edits. Others of the same overlay are left to the scene editor. */
export const getPrimaryPlacaLayerOfOverlay = ({ layers }: Overlay): Layer | undefined =>
  layers.find(({ type }) => type === 'placa_text')

/** How the stream shows the overlay: in a form of its own, as one of its text styles, or as the hall does. */
export const streamFormOf = (overlay: Overlay): string =>
  overlay.streamFormatMode || getPrimaryPlacaLayerOfOverlay(overlay)?.streamFormatMode || 'auto_zocalo'

/** The scene with this form on all its text plates. */
export const withPlatesAs = (scene: Overlay, streamFormatMode: string): ScenePreset =>
  withFields(scene, {
    layers: mapChanged(scene.layers, (layer) =>
      layer.type === 'placa_text' ? withFields(layer, { streamFormatMode }) : layer,
    ),
  })

export const withStreamForm = (overlay: Overlay, streamFormatMode: string): ScenePreset =>
  withFields(withPlatesAs(overlay, streamFormatMode), { streamFormatMode })

export function withPlate(overlay: Overlay, changes: Partial<Layer>): ScenePreset {
  const plate = getPrimaryPlacaLayerOfOverlay(overlay)
  return withFields(overlay, {
    layers: mapChanged(overlay.layers, (layer) => (layer === plate ? withFields(layer, changes) : layer)),
  })
}

export const linesOfOverlay = (overlay: Overlay): Line[] => getPrimaryPlacaLayerOfOverlay(overlay)?.textItems ?? []

export function withLine(overlay: Overlay, id: string, changes: Partial<Line>): ScenePreset {
  const lines = linesOfOverlay(overlay)
  const line = lines.find((each) => each.id === id)
  return line ? withPlate(overlay, { textItems: changeItem(lines, line, changes) }) : overlay
}

export const withoutLine = (overlay: Overlay, id: string): ScenePreset =>
  withPlate(overlay, { textItems: linesOfOverlay(overlay).filter((line) => line.id !== id) })

/** Makes a line the clock, or a text again. There is one clock at most. */
export const withClock = (overlay: Overlay, id: string, isClock: boolean): ScenePreset =>
  withPlate(overlay, {
    textItems: linesOfOverlay(overlay).map((line) => {
      if (line.id !== id) return isClock ? withFields(line, { isClock: false }) : line
      return withFields(line, isClock ? { isClock, clockSec: line.clockSec || 300 } : { isClock })
    }),
  })

/** Of several clocks the first one stays. */
function enforceSingleClockInOverlay(lines: Line[]): Line[] {
  const clock = lines.find(({ isClock }) => isClock)
  return mapChanged(lines, (line) => (line.isClock && line !== clock ? withFields(line, { isClock: false }) : line))
}

/** The studio knows lines by their ids. */
const withIds = (lines: Line[]): Line[] =>
  mapChanged(lines, (line, index) =>
    line.id && lines.findIndex(({ id }) => id === line.id) === index ? line : { ...line, id: `ovti_${index}` },
  )

const usualPalette = ['#070913', '#1e3a8a', '#38bdf8', '#ffffff']

function paletteOf(overlay: Overlay): string[] {
  const { palette = [] } = overlay
  if (palette.length >= 4) return palette
  const { blockBoxColor, blockBoxColor2, blockBorderColor } = getPrimaryPlacaLayerOfOverlay(overlay) ?? {}
  return [blockBoxColor || '#070a14', blockBoxColor2 || '#1e293b', blockBorderColor || '#38bdf8', '#ffffff']
}

/**
 * The overlay with what the studio needs: a text plate, four colours and at most one clock; a sound one stays as it is.
 * While it is on air its new plate is an empty one: the hall would read the sample texts.
 */
export function readyForStudio(overlay: Overlay, isOnAir = false): ScenePreset {
  let ready: ScenePreset = overlay
  if (!getPrimaryPlacaLayerOfOverlay(overlay)) {
    const plate = createLayerObject('placas', 'placa_text', overlay.name || 'Placa Overlay')
    const form = { streamFormatMode: overlay.streamFormatMode || 'auto_zocalo' }
    ready = { ...overlay, layers: [...overlay.layers, { ...plate, ...form, ...(isOnAir && { textItems: [] }) }] }
  }
  ready = withFields(ready, { palette: paletteOf(ready) })
  const lines = linesOfOverlay(ready)
  const sound = enforceSingleClockInOverlay(withIds(lines))
  return sound === lines ? ready : withPlate(ready, { textItems: sound })
}

/** The plate's ground, its second colour, what stands out, and the main text. */
export const _OV_AESTHETIC_PALETTES: readonly (readonly string[])[] = [
  ['#070a14', '#1e293b', '#38bdf8', '#ffffff'],
  ['#120c05', '#2b1b08', '#fbbf24', '#fef3c7'],
  ['#061512', '#0d2e26', '#10b981', '#ecfdf5'],
  ['#16070d', '#310d1b', '#f43f5e', '#ffe4e6'],
  ['#0f081d', '#241242', '#a855f7', '#f3e8ff'],
  ['#09090b', '#18181b', '#e4e4e7', '#ffffff'],
]

/** The overlay in these colours, its plate and its texts alike. */
export function withPaletteColours(overlay: Overlay, palette: readonly string[]): ScenePreset {
  const [blockBoxColor, blockBoxColor2, blockBorderColor, title] = palette
  return withPlate(withFields(overlay, { palette: [...palette] }), {
    blockBoxColor,
    blockBoxColor2,
    blockBorderColor,
    textItems: linesOfOverlay(overlay).map((line, index) => ({ ...line, color: index ? blockBorderColor : title })),
  })
}

/** A plate of two texts in these colours, boxed in the hall and a lower third on the stream. */
export function newOverlay(palette: readonly string[]): ScenePreset {
  const colours = palette.length >= 4 ? palette : usualPalette
  const [blockBoxColor, blockBoxColor2, accent] = colours
  const stamp = uniqueStamp()
  const textItems: Line[] = [
    {
      id: `t1_${stamp}`,
      isClock: false,
      text: 'BIENVENIDOS A LA REUNIÓN',
      font: 'Syne',
      size: 54,
      color: '#ffffff',
      align: 'center',
      x: 0,
      y: -18,
      anim: 'breathe',
    },
    {
      id: `t2_${stamp}`,
      isClock: false,
      text: 'Qué alegría compartir hoy juntos',
      font: 'Inter',
      size: 26,
      color: accent,
      align: 'center',
      x: 0,
      y: 34,
      anim: 'none',
    },
  ]
  const plate: Layer = {
    ...createLayerObject('placas', 'placa_text', 'Placa Info'),
    blockBoxEnabled: true,
    blockBoxColor,
    blockBoxColor2,
    blockBoxOp: 0.86,
    blockBorderW: 2,
    blockBorderColor: accent,
    streamFormatMode: 'auto_zocalo',
    textItems,
  }
  return {
    id: `ov_custom_${stamp}`,
    name: '💬 Nuevo Overlay Multi-Formato',
    folder: 'Placas de Reunión',
    isOverlay: true,
    streamFormatMode: 'auto_zocalo',
    palette: [...colours],
    speed: 1,
    intensity: 1,
    darkVig: 0,
    vignette: noFrame(),
    layers: [hiddenBase(), plate],
  }
}

/** The overlay with one more text, below the last one. */
export function withNewLine(overlay: Overlay): ScenePreset {
  const lines = linesOfOverlay(overlay)
  const last = lines.at(-1)
  const line: Line = {
    id: `ti_${uniqueStamp()}`,
    isClock: false,
    text: 'NUEVA LÍNEA DE INFORMACIÓN',
    font: 'Inter',
    size: 28,
    color: getPrimaryPlacaLayerOfOverlay(overlay)?.blockBorderColor || '#38bdf8',
    align: 'center',
    x: 0,
    y: last ? Math.min(280, (last.y ?? 0) + reachOfRows(last) + 46) : 0,
  }
  return withPlate(overlay, { textItems: [...lines, line] })
}
