/*
 * Declares the settings of a text plate as one ordered list that mixes plain rows with pieces that
 * draw themselves. The switch for the common box sits in a heading of its own, and the rows under
 * it depend on that switch. The single texts and clocks come from textItems.
 */
import { html } from 'lit-html'
import type { Layer } from '#model/scenes/layer'
import { label } from '#ui/controls/label'
import { control, controls } from '#ui/controls/rows'
import { ownPlace, streamForms } from '#ui/controls/stream-forms'
import type { KindControls, Piece } from '../kind-controls'
import { check, colour, list, slider } from '../layer-rows'
import { codeUpload } from '../uploads'
import { textItems } from './text-items'

const isOn = check('Activar', 'blockBoxEnabled')

/**
 * Only a stored true counts, so a layer without the field has no box.
 */
const hasBox = ({ blockBoxEnabled }: Readonly<Layer>) => blockBoxEnabled === true

/**
 * The condition is added to all rows at once, which also covers a row added to this list later.
 */
const box = [
  list('Ancho Caja', 'blockBoxMode', [
    ['fit_text', 'Ajustar al Ancho del Texto'],
    ['full_width', 'Caja Completa (Márgenes)'],
  ]),
  colour('Fondo:', 'blockBoxColor', '#090c14'),
  colour('Borde:', 'blockBorderColor', '#38bdf8'),
  slider('Opacidad Fondo', 'blockBoxOp', [0, 1, 0.05], 0.82, 'share'),
  slider('Padding Bloque', 'blockBoxPad', [4, 70, 2], 24, 'px'),
  slider('Radio Esquinas', 'blockBoxRadius', [0, 60, 2], 16, 'px'),
  slider('Grosor Borde', 'blockBorderW', [0, 14, 0.5], 2, 'px'),
  slider('Opacidad Borde', 'blockBorderOp', [0, 1, 0.05], 0.9, 'share'),
  slider('Glow Borde', 'blockBorderGlow', [0, 45, 1], 12, 'px'),
].map((row) => ({ ...row, when: hasBox }))

const boxHead: Piece = (layer, writers) => html`
  <div class="section-head">
    <h3>${label('📦 Caja Global del Bloque de Texto')}</h3>
    ${control(isOn, layer, writers)}
  </div>
`

const code: Piece = (layer, writers) => html`
  <div class="toolbar">${controls([check('Mostrar Código QR', 'showQr')], layer, writers)} ${codeUpload(layer, writers)}</div>
`

/**
 * The stream forms are passed as a function, so they are not asked for while this module loads.
 */
export const textPlate: KindControls = {
  title: '📡 Formato de esta Capa en Salida Stream',
  rows: [list('', 'streamFormatMode', () => [...streamForms(), ownPlace]), boxHead, ...box, textItems, code],
}
