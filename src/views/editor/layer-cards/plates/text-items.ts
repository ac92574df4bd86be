/*
 * Draws the cards in which the texts and clocks of a layer are edited. The controls are declared
 * as lists of rows at module level, and each item gets one card made from them. A change in a card
 * passes through writers bound to that item, which put the changed item into a new list and hand
 * the list to the layer's own writers. A change to the clock fields then also begins the edited
 * countdown.
 */
import { html, type TemplateResult } from 'lit-html'
import { fontOptions } from '#library/fonts'
import { beginEditedCountdown } from '#live/switcher/countdown-on-air'
import { uniqueStamp } from '#model/basics/chance'
import type { Layer } from '#model/scenes/layer'
import { changeItem } from '#model/scenes/plate-rows'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, controls, type Writers, whatIsSet } from '#ui/controls/rows'
import { tableOf } from '#ui/controls/table'

type Item = PlacaTextItem
type Rows = readonly Control<Item>[]

const { slider, list, check, colour, text } = tableOf<Item>('item')

/**
 * A function rather than a shared constant, because each added item needs an id of its own. These
 * starting values are not the rows' usual ones: a new item has size 36 and bgPad 16, while its
 * sliders name 48 and 18.
 */
const newItem = (): Item => ({
  id: `ti_${uniqueStamp()}`,
  isClock: false,
  text: 'NUEVO TEXTO',
  font: 'Inter',
  size: 36,
  color: '#ffffff',
  x: 0,
  y: 80,
  anim: 'none',
  fillEnabled: true,
  strokeW: 0,
  strokeColor: '#000000',
  shadowBlur: 10,
  shadowDist: 3,
  shadowColor: '#000000',
  bgOpacity: 0,
  bgColor: '#000000',
  bgPad: 16,
  bgRadius: 10,
})

/**
 * An item stored without isClock counts as a text. isText is the exact opposite, so a row tied to
 * one never shows together with a row tied to the other.
 */
const isClock = ({ isClock = false }: Readonly<Item>) => isClock
const isText = (item: Readonly<Item>) => !isClock(item)

/**
 * Seconds and format go with a clock, the text box with a text. Ticking the clock box therefore
 * swaps these rows, but the values of the hidden ones stay in the item.
 */
const words: Rows = [
  {
    kind: 'number',
    id: 'item-clockSec',
    text: 'Segundos iniciales',
    field: 'clockSec',
    range: [0, 1e6, 15],
    usual: 300,
    emptied: 300,
    atOnce: true,
    when: isClock,
  },
  list(
    '',
    'clockFormat',
    [
      ['MM:SS', 'MM:SS (05:00)'],
      ['HH:MM:SS', 'HH:MM:SS (00:05:00)'],
      ['SS', 'Solo Segundos (300s)'],
    ],
    { title: 'Formato del reloj', when: isClock },
  ),
  text('', 'text', {
    lines: 2,
    placeholder: 'Escribí una o varias líneas (Enter para salto de línea)...',
    title: 'Texto',
    when: isText,
  }),
]

const letters: Rows = [
  list('', 'font', fontOptions, { title: 'Tipografía' }),
  list(
    '',
    'anim',
    [
      ['none', 'Fijo'],
      ['breathe', 'Respirar'],
      ['float', 'Flotar'],
      ['pulse', 'Pulso'],
    ],
    { title: 'Movimiento' },
  ),
  colour('', 'color', '#ffffff', { title: 'Color del texto' }),
]

const place: Rows = [
  slider('Escala/Tam', 'size', [14, 200, 2], 48, 'px', { zeroIsMissing: true }),
  slider('Posición X', 'x', [-550, 550, 5], 0),
  slider('Posición Y', 'y', [-320, 320, 5], 0),
  slider('Interlineado', 'lineHeight', [0.85, 2, 0.05], 1.22, 'factor'),
]

/**
 * Until the item has a stream size of its own, the usual one follows its main size at 60 %: size
 * 36 gives 21.6, rounded to 22. With size 0 or missing it is 48.
 */
const onStream: Rows = [
  slider('Tam. Stream', 'streamSize', [14, 120, 2], ({ size }) => (size ? Math.round(0.6 * size) : 48), 'px', {
    zeroIsMissing: true,
  }),
  slider('Pos Y Stream', 'streamY', [-320, 320, 5], 230),
]

const inks: Rows = [
  check('Relleno', 'fillEnabled', true),
  colour('Stroke:', 'strokeColor', '#000000'),
  colour('Sombra:', 'shadowColor', '#000000'),
  colour('Caja:', 'bgColor', '#000000'),
]

const edges: Rows = [
  slider('Grosor Stroke', 'strokeW', [0, 16, 0.5], 0, 'px'),
  slider('Blur Sombra', 'shadowBlur', [0, 40, 1], 0, 'px'),
  slider('Dist. Sombra', 'shadowDist', [-25, 25, 1], 0, 'px'),
  slider('Fondo Caja Op.', 'bgOpacity', [0, 1, 0.05], 0, 'share'),
]

const boxSize: Rows = [
  slider('Padding', 'bgPad', [4, 48, 2], 18, 'px'),
  slider('Radio', 'bgRadius', [0, 40, 2], 12, 'px'),
]

const boxEdge = colour('Borde Caja Indiv.:', 'bgBorderColor', '#ffffff')

const boxEdgeSize: Rows = [
  slider('Grosor', 'bgBorderW', [0, 10, 0.5], 0, 'px'),
  slider('Opacidad', 'bgBorderOp', [0, 1, 0.05], 0.9, 'share'),
]

const boxGlow = slider('Glow Borde Caja', 'bgBorderGlow', [0, 35, 1], 0, 'px')

/**
 * The rows of the fold in one list, for the summary in its heading. A row drawn inside the fold
 * but left out here would not count as a change there.
 */
const look: Rows = [...inks, ...edges, ...boxSize, boxEdge, ...boxEdgeSize, boxGlow]

/** Two short sliders in one line. */
const pair = (name: string, rows: Rows, item: Readonly<Item>, writers: Writers<Item>) => html`
  <div class="slider-pair"><span>${name}</span>${controls(rows, item, writers)}</div>
`

/** The number of the item makes the ids of its controls its own. */
const of = (index: number, rows: Rows): Rows => rows.map((row) => ({ ...row, id: `${row.id}${index}` }))

/** Everything that can be set in one text or clock of a plate. */
function itemCard(item: Readonly<Item>, index: number, writers: Writers<Item>, remove: () => void): TemplateResult {
  // Rows passed to pair do not come through here, so they have to be numbered with of at the call.
  // Otherwise two cards would hold controls with the same id.
  const draw = (rows: Rows) => controls(of(index, rows), item, writers)
  // The item is compared with a new one. Without asNew there is nothing to compare with, and the
  // heading reads 'sin cambios'.
  const set = writers.asNew ? whatIsSet(look, item, writers.asNew) : ''
  return html`
    <fieldset class="plate-item">
      <div class="toolbar">
        ${draw([check('⏱ Es Reloj / Contador', 'isClock')])}
        <button class="btn quiet square small" title="Quitar" @click=${pressOnce(remove)}>✕</button>
      </div>
      ${draw(words)}
      <div class="toolbar">${draw(letters)}</div>
      ${draw(place)}
      <div ?hidden=${!state.editorStreamPreviewMode}>
        <p class="remark">${label('📡 AJUSTE EXCLUSIVO SALIDA 2 (ZÓCALO STREAM):')}</p>
        ${draw(onStream)}
      </div>
      <details class="fold">
        <summary><span>Relleno, borde y caja</span> <span class="summary">${set ? html`<b>${set}</b>` : 'sin cambios'}</span></summary>
        <div class="fold-content">
          <div class="toolbar">${draw(inks)}</div>
          ${draw(edges)} ${pair('Padding / Radio', of(index, boxSize), item, writers)} ${draw([boxEdge])}
          ${pair('Grosor / Op. Borde', of(index, boxEdgeSize), item, writers)} ${draw([boxGlow])}
        </div>
      </details>
    </fieldset>
  `
}

/**
 * Tests for the key, not its value, so that unticking the clock (isClock: false) or setting 0
 * seconds counts as well.
 */
const bringsClock = (changes: Partial<Item>) => 'isClock' in changes || 'clockSec' in changes

/** The texts and clocks of a plate, in their order. */
export function textItems({ textItems: items = [] }: Readonly<Layer>, { drag, set = drag }: Writers<Layer>) {
  // One new item per drawing serves all cards as the measure of what was changed. It is never
  // added itself: the button calls newItem again, so each addition gets a fresh id.
  const asNew = newItem()
  const writersOf = (item: Item): Writers<Item> => {
    // The layer gets its new list first, and the countdown begins after that. The list is built
    // from the items as they were drawn, so a writer belongs to the drawing that made it.
    const write = (end: typeof drag) => (changes: Partial<Item>) => {
      end({ textItems: changeItem(items, item, changes) })
      if (bringsClock(changes)) beginEditedCountdown()
    }
    return { drag: write(drag), set: write(set), asNew }
  }
  // Adding and removing both hand over a new array. toSpliced copies, so the array held by the
  // layer is left as it was.
  return html`
    <div class="section-head">
      <h3>${label('🪧 Elementos de Texto y Reloj')}</h3>
      <button class="btn quiet small" @click=${pressOnce(() => set({ textItems: [...items, newItem()] }))}>+ Texto / Reloj</button>
    </div>
    ${items.map((item, index) =>
      itemCard(item, index, writersOf(item), () => set({ textItems: items.toSpliced(index, 1) })),
    )}
  `
}
