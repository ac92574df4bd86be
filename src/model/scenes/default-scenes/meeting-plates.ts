/*
 * Builds the overlay scenes of a meeting, each with one text plate and a reduced variant of it for
 * the stream. An entry gives the scene's own fields, what sets its plate apart from the shared
 * look, and two lists of texts. `meetingPlate` merges these into a single layer and hands it to
 * `builtInOverlay`, which puts a hidden base below it and fills in the remaining scene and layer
 * defaults. All of this runs once, when the module loads, and the scenes keep the order in which
 * they are written.
 */
import type { Layer } from '#model/scenes/layer'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { builtInOverlay } from './built-in-scene'

/**
 * What one entry has to supply. Fields other than `plate`, `texts` and `streamTexts` pass straight
 * to the scene. The palette does not colour the base, as it would in `builtInScene`: the base of
 * an overlay is a hidden black.
 */
interface MeetingPlate {
  id: string
  name: string
  palette: string[]
  /**
   * Only what differs from the shared look. The id is required, so the layer keeps a name of its
   * own, such as 'ov_b1', where `completeLayer` would otherwise number it 'l1'.
   */
  plate: Partial<Layer> & { id: string; name: string }
  /**
   * Their ids differ from those in `streamTexts`: 'tb1' on the plate goes with 'sb1' on the
   * stream.
   */
  texts: PlacaTextItem[]
  /** What the stream shows instead, in one line. */
  streamTexts: PlacaTextItem[]
}

/**
 * Fills in what a text leaves out. The item is spread last, so its own values win: 'tb1' keeps its
 * y of -22 and its 'breathe', and gets x 0 and `isClock` false. A field that is present but
 * undefined would still replace the default.
 */
const withDefaults = (item: PlacaTextItem): PlacaTextItem => ({
  isClock: false,
  x: 0,
  y: 0,
  anim: 'none',
  fillEnabled: true,
  ...item,
})

/**
 * The order of the spreads decides what an entry may change. `plate` comes after the shared look,
 * so the countdown gets a glow of 16 instead of 14 and a padding of 26 instead of 28. `textItems`
 * and `streamOverride` come after `plate` and replace whatever it holds under those names. The
 * stream variant therefore has the same place and scale for all plates, and an entry chooses only
 * its texts. The category is not written here: `completeLayer` takes it from the type, where
 * 'placa' before the underscore gives 'placas'.
 */
const meetingPlate = ({ plate, texts, streamTexts, ...scene }: MeetingPlate): ScenePreset =>
  builtInOverlay({
    ...scene,
    folder: 'Placas de Reunión',
    layers: [
      {
        type: 'placa_text',
        glow: 14,
        showQr: false,
        blockBoxEnabled: true,
        blockBoxMode: 'fit_text',
        blockBoxPad: 28,
        blockBoxRadius: 18,
        blockBorderW: 2,
        blockBorderOp: 0.9,
        blockBorderGlow: 16,
        ...plate,
        textItems: texts.map(withDefaults),
        streamOverride: {
          enabled: true,
          posX: 0,
          posY: 230,
          scale: 0.72,
          opacity: 1,
          textItems: streamTexts.map(withDefaults),
        },
      },
    ],
  })

/**
 * Spread into the large titles. It holds only plain values, so the texts that use it still share
 * no record.
 */
const blackOutline = { strokeW: 2, strokeColor: '#000000' }
/**
 * Used by the plate's clock and by the stream's, so that both have the same length: 300 seconds,
 * which `formatClockSeconds` writes as 05:00. Its `isClock` and `anim` override the defaults of
 * `withDefaults`. Size, colour and place stay with each use, 108 on the plate and 42 on the
 * stream.
 */
const fiveMinutes = { isClock: true, clockSec: 300, clockFormat: 'MM:SS', font: 'Space Mono', anim: 'pulse' }

/** The cards of a meeting, from the welcome to the farewell. */
export const meetingPlates: ScenePreset[] = [
  meetingPlate({
    id: 'ov_min_bienvenidos',
    name: 'Bienvenidos a Casa',
    palette: ['#070913', '#1e3a8a', '#38bdf8', '#ffffff'],
    plate: {
      id: 'ov_b1',
      name: 'Placa Bienvenidos',
      blockBoxColor: '#070913',
      blockBoxOp: 0.84,
      blockBorderColor: '#38bdf8',
    },
    texts: [
      {
        id: 'tb1',
        text: '¡BIENVENIDOS!',
        font: 'Syne',
        size: 64,
        color: '#ffffff',
        y: -22,
        anim: 'breathe',
        ...blackOutline,
        shadowBlur: 12,
        shadowDist: 3,
      },
      {
        id: 'tb2',
        text: 'Qué bueno verte de nuevo',
        font: 'Inter',
        size: 26,
        color: '#7dd3fc',
        y: 38,
        strokeW: 0,
        shadowBlur: 6,
        shadowDist: 2,
      },
    ],
    streamTexts: [
      {
        id: 'sb1',
        text: '¡BIENVENIDOS! · Qué bueno verte de nuevo',
        font: 'Syne',
        size: 28,
        color: '#ffffff',
        strokeW: 0,
      },
    ],
  }),
  meetingPlate({
    id: 'ov_min_countdown',
    name: 'Comenzamos en 5 Minutos',
    palette: ['#070913', '#312e81', '#f59e0b', '#ffffff'],
    plate: {
      id: 'ov_c1',
      name: 'Contador 5 Min',
      glow: 16,
      blockBoxColor: '#09090d',
      blockBoxOp: 0.84,
      blockBoxPad: 26,
      blockBorderColor: '#f59e0b',
    },
    texts: [
      { id: 'tc1', text: 'COMENZAMOS LA REUNIÓN EN', font: 'Inter', size: 26, color: '#fcd34d', y: -56, strokeW: 0 },
      { id: 'tc2', ...fiveMinutes, size: 108, color: '#ffffff', y: 22, strokeW: 3, strokeColor: '#000000' },
    ],
    streamTexts: [
      { id: 'sc1', text: 'COMENZAMOS LA REUNIÓN EN', font: 'Inter', size: 22, color: '#fcd34d', x: -120 },
      { id: 'sc2', ...fiveMinutes, size: 42, color: '#ffffff', x: 155 },
    ],
  }),
  meetingPlate({
    id: 'ov_min_conocerte',
    name: '¡Hola! Queremos Conocerte',
    palette: ['#070913', '#0f766e', '#2dd4bf', '#ffffff'],
    plate: {
      id: 'ov_h1',
      name: 'Placa Conocerte',
      blockBoxColor: '#061214',
      blockBoxOp: 0.86,
      blockBoxPad: 26,
      blockBorderColor: '#2dd4bf',
      blockBorderGlow: 14,
    },
    texts: [
      {
        id: 'th1',
        text: '¡HOLA! QUEREMOS CONOCERTE',
        font: 'Syne',
        size: 50,
        color: '#ffffff',
        y: -18,
        anim: 'breathe',
        ...blackOutline,
      },
      {
        id: 'th2',
        text: 'Acercate al stand de bienvenida al finalizar',
        font: 'Inter',
        size: 22,
        color: '#99f6e4',
        y: 36,
      },
    ],
    streamTexts: [
      {
        id: 'sh1',
        text: '¡HOLA! QUEREMOS CONOCERTE · Acercate al finalizar',
        font: 'Inter',
        size: 26,
        color: '#ffffff',
      },
    ],
  }),
  meetingPlate({
    id: 'ov_min_diezmos',
    name: 'Diezmos y Ofrendas (Alias + QR)',
    palette: ['#051014', '#0f766e', '#10b981', '#ffffff'],
    plate: {
      id: 'ov_d1',
      name: 'Placa Diezmos',
      showQr: true,
      blockOffX: 125,
      blockBoxColor: '#061214',
      blockBoxOp: 0.88,
      blockBorderColor: '#10b981',
    },
    texts: [
      {
        id: 'td1',
        text: 'DIEZMOS Y OFRENDAS',
        font: 'Syne',
        size: 50,
        color: '#ffffff',
        x: -125,
        y: -22,
        ...blackOutline,
      },
      {
        id: 'td2',
        text: 'Alias: dorurav.ad.er.orezazo',
        font: 'Space Mono',
        size: 26,
        color: '#6ee7b7',
        x: -125,
        y: 34,
      },
    ],
    streamTexts: [
      {
        id: 'sd1',
        text: 'DIEZMOS Y OFRENDAS  |  Alias: dorurav.ad.er.orezazo',
        font: 'Space Mono',
        size: 25,
        color: '#ffffff',
        x: -75,
      },
    ],
  }),
  meetingPlate({
    id: 'ov_min_misionera',
    name: 'Ofrenda Misionera (Alias + QR)',
    palette: ['#0d0704', '#9a3412', '#f59e0b', '#ffffff'],
    plate: {
      id: 'ov_m1',
      name: 'Placa Misionera',
      showQr: true,
      blockOffX: 125,
      blockBoxColor: '#120a05',
      blockBoxOp: 0.88,
      blockBorderColor: '#f59e0b',
    },
    texts: [
      {
        id: 'tm1',
        text: 'OFRENDA MISIONERA',
        font: 'Syne',
        size: 50,
        color: '#ffffff',
        x: -125,
        y: -22,
        ...blackOutline,
      },
      {
        id: 'tm2',
        text: 'Alias: rozadir.av.orovare.zazudizad',
        font: 'Space Mono',
        size: 24,
        color: '#fde68a',
        x: -125,
        y: 34,
      },
    ],
    streamTexts: [
      {
        id: 'sm1',
        text: 'OFRENDA MISIONERA  |  Alias: rozadir.av.orovare.zazudizad',
        font: 'Space Mono',
        size: 24,
        color: '#ffffff',
        x: -75,
      },
    ],
  }),
  meetingPlate({
    id: 'ov_min_cierre',
    name: 'Nos Vemos la Próxima Reunión',
    palette: ['#070913', '#1e3a8a', '#38bdf8', '#ffffff'],
    plate: {
      id: 'ov_cl1',
      name: 'Placa Cierre',
      blockBoxColor: '#070913',
      blockBoxOp: 0.86,
      blockBorderColor: '#38bdf8',
    },
    texts: [
      {
        id: 'tcl1',
        text: 'NOS VEMOS LA PRÓXIMA REUNIÓN',
        font: 'Syne',
        size: 46,
        color: '#ffffff',
        y: -26,
        anim: 'breathe',
        ...blackOutline,
      },
      {
        id: 'tcl2',
        text: 'Nuestros días y horarios de servicios son:\nDomingos 10:00 y 19:00 hs · Miércoles 20:00 hs',
        font: 'Inter',
        size: 23,
        color: '#7dd3fc',
        y: 40,
      },
    ],
    streamTexts: [
      {
        id: 'scl1',
        text: 'NOS VEMOS LA PRÓXIMA · Domingos 10 y 19 hs',
        font: 'Inter',
        size: 26,
        color: '#ffffff',
      },
    ],
  }),
]
