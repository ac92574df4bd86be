/*
 * Turns the operator's answers into ready scenes for a meeting, all in one look. Small helpers
 * build texts, plates and pictures; `scene` puts them between the moving background and the small
 * logo, and `sceneOf` adds the solid base and the fields common to the pack. The logo loop goes
 * through `sceneOf` directly and is returned apart from the running order. Nothing is stored here:
 * the caller gets new objects and has to keep them.
 */
import { newId, uniqueStamp } from '#model/basics/chance'
import { noFrame } from './blank-scene'
import type { Layer, LayerType } from './layer'
import { createBaseSolidLayer, createLayerObject } from './layer-factory'
import type { ScenePreset } from './scene'
import type { PlacaTextItem } from './text-item'

/** What the operator asks for. */
export interface MeetingPackOptions {
  eventName: string
  look: string
  hasCountdown: boolean
  hasBackgrounds: boolean
  hasWelcome: boolean
  hasOffering: boolean
  hasClosing: boolean
  hasLogo: boolean
  countdownText: string
  countdownSec: number
  welcomeText: string
  welcomeDetail: string
  offeringText: string
  offeringAlias: string
  closingText: string
  closingDetail: string
}

/** The church's logo, embedded: as large as it stands above a plate, and as it fills the frame. */
export interface PackLogo {
  small: string
  large: string
}

/**
 * The palette is a tuple of four because the pack picks colours by position: the first for the
 * solid base, the last for secondary texts.
 */
interface Look {
  label: string
  palette: readonly [string, string, string, string]
  type: LayerType
  name: string
}

/**
 * Stands on its own because it is also the fallback for a look that is not in the table.
 */
const ocean: Look = {
  label: 'Océano 3D (Azul/Cian)',
  palette: ['#020914', '#082f49', '#0369a1', '#bae6fd'],
  type: 'bg_ocean_mesh',
  name: 'Océano Malla Triangular',
}

/**
 * The keys are what `MeetingPackOptions.look` is matched against, so renaming one sends that
 * choice to the fallback.
 */
export const packLooks: Readonly<Record<string, Look>> = {
  ocean,
  aurora: {
    label: 'Pilares Aurora (Oro/Ámbar)',
    palette: ['#080604', '#7f1d1d', '#eab308', '#fef9c3'],
    type: 'bg_aurora',
    name: 'Pilares Aurora',
  },
  resonance: {
    label: 'Resonance Seda (Púrpura)',
    palette: ['#07050a', '#581c87', '#0d9488', '#fde047'],
    type: 'bg_resonance',
    name: 'Resonance Líquido',
  },
  exalted: {
    label: 'Columnas Exalted (Carmesí)',
    palette: ['#180404', '#7f1d1d', '#ea580c', '#fed7aa'],
    type: 'bg_exalted',
    name: 'Columnas Exalted',
  },
  pattern: {
    label: 'Pattern Geométrico (Esmeralda)',
    palette: ['#051014', '#0f766e', '#10b981', '#ecfdf5'],
    type: 'bg_pattern',
    name: 'Pattern Geométrico',
  },
}

const WHITE = '#ffffff'

const text = (
  id: string,
  words: string,
  font: string,
  size: number,
  color: string,
  [x, y]: readonly [number, number],
  anim: 'none' | 'breathe' = 'none',
): PlacaTextItem => ({ id, isClock: false, text: words, font, size, color, x, y, anim })

const plate = (textItems: PlacaTextItem[], showQr = false): Layer => ({
  ...createLayerObject('placas', 'placa_text', 'Placa Texto'),
  textItems,
  showQr,
})

/**
 * `blend` and `pngDataUrl` come after `place`, which therefore cannot override them.
 */
const picture = (name: string, pngDataUrl: string, place: Partial<Layer>): Layer => ({
  ...createLayerObject('modificadores', 'mod_png', name),
  ...place,
  blend: 'source-over',
  pngDataUrl,
})

/** The scenes of a whole meeting in one look: those of the running order in their order, and the one that stands for the church. */
export function meetingPack(
  options: Readonly<MeetingPackOptions>,
  logo?: PackLogo,
): { scenes: ScenePreset[]; logoLoop?: ScenePreset } {
  const { palette, type, name: background } = packLooks[options.look] ?? ocean
  const [darkest, , , light] = palette
  // A function, so that each scene gets a background layer of its own and editing one leaves the
  // others alone.
  const ground = () => createLayerObject('fondos', type, background)

  // `look` may replace the common fields, but `layers` comes after it, so the solid base is always
  // the first layer. The palette is copied for each scene, since the table's own is shared.
  const sceneOf = (id: string, name: string, layers: Layer[], look: Partial<ScenePreset>): ScenePreset => ({
    id,
    name,
    folder: options.eventName,
    favorite: true,
    palette: [...palette],
    paletteCount: 4,
    vignette: noFrame(),
    ...look,
    layers: [createBaseSolidLayer(darkest), ...layers],
  })

  const scene = (name: string, extra: Layer[] = [], look: Partial<ScenePreset> = {}): ScenePreset => {
    // With `posY` -245 the middle lies at 50 - 34 = 16 percent of the height. At scale 0.32 the
    // logo's box thus reaches from about the upper edge down to 32 percent.
    const above = logo ? [picture('Logo Iglesia PNG', logo.small, { scale: 0.32, posY: -245, opacity: 0.9 })] : []
    const layers = [{ ...ground(), opacity: 0.85 }, ...extra, ...above]
    // The given look wins over these defaults field by field: `{ speed: 0.55 }` changes the speed
    // and keeps intensity 1.05 and `darkVig` 0.35.
    return sceneOf(newId('mp'), name, layers, { speed: 0.8, intensity: 1.05, darkVig: 0.35, ...look })
  }

  // The item ids are fixed, so they repeat from one pack to the next; within a plate they differ,
  // which is what finding a line by its id needs.
  const countdown = () => [
    text('c1', options.countdownText, 'Syne', 36, light, [0, -95]),
    {
      id: 'c2',
      isClock: true,
      clockSec: options.countdownSec,
      clockFormat: 'MM:SS',
      font: 'Space Mono',
      size: 135,
      color: WHITE,
      x: 0,
      y: 20,
      anim: 'pulse',
    },
  ]
  const welcome = () => [
    text('w1', options.welcomeText, 'Syne', 70, WHITE, [0, -25], 'breathe'),
    text('w2', options.welcomeDetail, 'Inter', 22, light, [0, 50]),
  ]
  const offering = () => [
    text('o1', options.offeringText, 'Syne', 52, WHITE, [0, -45]),
    text('o2', options.offeringAlias, 'Space Mono', 26, light, [0, 25]),
  ]
  const closing = () => [
    text('cl1', options.closingText, 'Cormorant Garamond', 78, WHITE, [0, -25], 'breathe'),
    text('cl2', options.closingDetail, 'Inter', 22, light, [0, 50]),
  ]

  // The order of these steps is the running order. The numbers are part of the names, so a part
  // left out leaves a gap: without the welcome, 01 is followed by 03A. With every part declined
  // the list is empty.
  const scenes: ScenePreset[] = []
  if (options.hasCountdown) scenes.push(scene('01 · Cuenta Regresiva (5 min)', [plate(countdown())]))
  if (options.hasWelcome) scenes.push(scene('02 · Placa Bienvenidos', [plate(welcome())]))
  if (options.hasBackgrounds) {
    scenes.push(scene('03A · Adoración Fondo Suave', [], { speed: 0.55 }))
    scenes.push(scene('03B · Adoración Coro Intenso', [], { speed: 1.25, intensity: 1.25 }))
  }
  if (options.hasOffering) scenes.push(scene('04 · Diezmos y Ofrendas (QR)', [plate(offering(), true)]))
  if (options.hasClosing) scenes.push(scene('05 · Placa de Cierre', [plate(closing())]))
  if (!options.hasLogo) return { scenes }

  // Without a logo image the event's name in capitals takes its place, so the loop is never
  // without a sign.
  const sign = logo
    ? picture('Logo Central Iglesia', logo.large, { scale: 0.95, posY: 0 })
    : plate([text('lg1', options.eventName.toUpperCase(), 'Syne', 64, WHITE, [0, 0], 'breathe')])
  const look = { speed: 0.65, intensity: 1, darkVig: 0.3 }
  // Calling `scene` here would add the small logo above the large one and dim the background to
  // 0.85.
  const logoLoop = sceneOf(`mp_logo_${uniqueStamp()}`, '00 · Loop Logo Iglesia', [ground(), sign], look)
  return { scenes, logoLoop }
}
