/*
 * Turns a church's profile into overlay scenes, one for each card that is switched on and has text
 * or a clock. A card's fields are trimmed and cleared of blanks, then laid out twice, for the hall
 * and for the stream, either around a clock or as a stack of lines. Both layouts end up in one
 * plate layer, the stream's as its override, and the logo's layer stands before the plate when
 * there is a picture for it. Scene and layer ids are built from the card's id, so cards need ids
 * of their own before they come here.
 */
import { noFrame } from '#model/scenes/blank-scene'
import type { Layer } from '#model/scenes/layer'
import { createLayerObject, hiddenBase } from '#model/scenes/layer-factory'
import { reachOfRows, rowsOf } from '#model/scenes/plate-rows'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'
import type { MinistryCard, MinistryProfile } from './ministry-records'

export const MINISTRY_FOLDER = 'Overlays Ministerio'

/**
 * Stands before the card's id in the overlays made here and is the whole test of
 * isMinistryOverlay, so an overlay kept under another prefix would no longer be recognised.
 */
const ID = 'min_ov_'
export const isMinistryOverlay = ({ id }: Readonly<ScenePreset>): boolean => id.startsWith(ID)

/** The texts of a plate in the hall, and those that the stream may have in their place. */
interface Texts {
  main: PlacaTextItem[]
  stream: PlacaTextItem[]
}

const WHITE = '#ffffff'

/**
 * Blank fields go before anything counts or picks lines: [' ', ' Hola '] gives ['Hola']. The
 * result is a new array, so overlayOf can push onto it without changing the card.
 */
const linesOf = ({ fields }: Readonly<MinistryCard>): string[] => fields.map((line) => line.trim()).filter(Boolean)

/**
 * Takes the card's first line only; further lines and the schedules don't show beside a clock. In
 * the hall the title stands above the clock, in the stream both share y 0 and stand side by side.
 */
function countdownTexts(card: Readonly<MinistryCard>, accent: string): Texts {
  const title = { text: linesOf(card)[0] ?? 'COMENZAMOS LA REUNIÓN EN', font: 'Inter', color: accent, anim: 'none' }
  const clock = {
    isClock: true,
    clockSec: card.sec,
    clockFormat: 'MM:SS',
    font: 'Space Mono',
    color: WHITE,
    anim: 'none',
  }
  return {
    main: [
      { id: 't1', ...title, size: 26, x: 0, y: -56 },
      { id: 't2', ...clock, size: 108, x: 0, y: 24 },
    ],
    stream: [
      { id: 'st1', ...title, size: 22, x: -110, y: 0 },
      { id: 'st2', ...clock, size: 42, x: 260, y: 0 },
    ],
  }
}

/** One text below the other about the middle of the plate, with room for all of their rows. */
function stacked(step: number, items: readonly PlacaTextItem[]): PlacaTextItem[] {
  // A reach is half the height that an item needs, counted from its middle. With reaches 30 and 20
  // and a step of 58 the total is 158: y starts at -79, the first item sits at -49, the second at
  // 59, and its lower edge is 79, as far from the middle as the upper one.
  const rows = items.map(reachOfRows)
  const total = rows.reduce((sum, reach) => sum + 2 * reach, (items.length - 1) * step)
  let y = 0 - Math.round(total / 2)
  return items.map((item, index) => {
    const reach = rows[index] ?? 0
    const placed = { ...item, x: 0, y: y + reach }
    y += 2 * reach + step
    return placed
  })
}

function plainTexts(card: Readonly<MinistryCard>, lines: readonly string[], font: string, accent: string): Texts {
  const { length: count } = lines
  // One or two lines stand 58 apart, three 43 (130 / 3 rounded), and from four on the lower limit
  // of 36 holds, since 130 / 4 would give 33.
  const step = count < 3 ? 58 : Math.max(36, Math.round(130 / count))
  const [first = '', ...others] = lines
  const title = { text: first, font, color: WHITE }
  const detail = { font: 'Inter', color: accent, anim: 'none' }
  return {
    main: stacked(step, [
      { id: 't1', ...title, size: count < 3 ? 54 : 46, anim: card.showQr ? 'none' : 'breathe' },
      ...others.map((text, index) => ({
        id: `t${index + 2}`,
        ...detail,
        text,
        // An account to copy from the screen
        font: index === 0 && card.showQr ? 'Space Mono' : detail.font,
        size: 24,
      })),
    ]),
    stream: [
      { id: 'st1', ...title, text: rowsOf(first).join(' '), size: 27, x: 0, y: -12, anim: 'none' },
      ...(others.length > 0
        ? [{ id: 'st2', ...detail, text: others.flatMap(rowsOf).join('  ·  '), size: 18, x: 0, y: 16 }]
        : []),
    ],
  }
}

/**
 * The factory's fields come first so that those below replace them. In the stream the logo moves
 * from above the middle to the lower left and shrinks from 0.28 to 0.18.
 */
const logoLayer = (cardId: string, pngDataUrl: string): Layer => ({
  ...createLayerObject('modificadores', 'mod_png', 'Logo Iglesia'),
  // The stream knows it by the beginning of its id, and leaves it out of a lower third.
  id: `logo_${cardId}`,
  scale: 0.28,
  posX: 0,
  posY: -235,
  opacity: 0.95,
  blend: 'source-over',
  streamOverride: { enabled: true, scale: 0.18, posX: -480, posY: 235, opacity: 0.95 },
  pngDataUrl,
})

const plate = (
  card: Readonly<MinistryCard>,
  name: string,
  { main, stream }: Texts,
  palette: readonly string[],
): Layer => ({
  ...createLayerObject('placas', 'placa_text', name),
  id: `pl_min_${card.id}`,
  name,
  showQr: card.showQr,
  qrDataUrl: card.qrDataUrl,
  blockBoxEnabled: true,
  blockBoxMode: 'fit_text',
  blockBoxColor: palette[0],
  blockBoxOp: 0.86,
  blockBoxPad: 28,
  blockBoxRadius: 18,
  blockBorderW: 2,
  blockBorderColor: palette[2],
  blockBorderOp: 0.9,
  blockBorderGlow: 16,
  textItems: main,
  streamFormatMode: 'auto_zocalo',
  streamOverride: { enabled: true, posX: 0, posY: 230, scale: 0.72, opacity: 1, textItems: stream },
})

/** The overlay of a card, or nothing while it is switched off or has nothing to say. */
function overlayOf(card: Readonly<MinistryCard>, profile: Readonly<MinistryProfile>, logo: string): ScenePreset[] {
  const { schedules, palette, preferredFont } = profile
  const [, , accent = WHITE] = palette
  const lines = linesOf(card)
  // Tested before the schedules are added: a card without words of its own gets no overlay just to
  // show them, while a countdown passes with no line at all.
  if (!card.enabled || (lines.length === 0 && !card.isCountdown)) return []
  if (card.appendSchedules && schedules.trim()) lines.push(schedules.trim())
  const texts = card.isCountdown ? countdownTexts(card, accent) : plainTexts(card, lines, preferredFont, accent)
  // Without a name of its own, a card is called by the first 26 characters of its first line. The
  // schedules were pushed last, so they can't take that place.
  const name = card.name || (card.isCountdown ? 'Cuenta Regresiva' : (lines[0] ?? '').slice(0, 26))
  return [
    {
      id: ID + card.id,
      name: `⛪ ${name}`,
      folder: MINISTRY_FOLDER,
      favorite: true,
      isOverlay: true,
      streamFormatMode: 'auto_zocalo',
      palette: [...palette],
      speed: 1,
      intensity: 1,
      darkVig: 0,
      vignette: noFrame(),
      layers: [hiddenBase(), ...(logo ? [logoLayer(card.id, logo)] : []), plate(card, name, texts, palette)],
    },
  ]
}

/** The church's cards as overlays, in their order: boxed texts in its colours, its logo above them. */
export const ministryOverlays = (profile: Readonly<MinistryProfile>, logo: string): ScenePreset[] =>
  profile.cardsList.flatMap((card) => overlayOf(card, profile, logo))
