/*
 * Builds the foldable groups of settings that different kinds of layer share. The groups are data;
 * commonGroups turns each into a fold with a summary, its controls and, where there is one, an
 * extra part such as the three colours. Changes leave through the writers, and where set is
 * missing, drag does its work too.
 */
import { html, type TemplateResult } from 'lit-html'
import type { Layer } from '#model/scenes/layer'
import { colourField } from '#ui/controls/colour-field'
import { foldBy } from '#ui/controls/fold'
import { type Control, controls, type FieldOf, type Writers, whatIsSet } from '#ui/controls/rows'
import { check, list, nonZero, slider } from './layer-rows'

interface Group {
  title: string
  /** Whether it is open is kept with the layer. */
  open: FieldOf<Layer, boolean>
  /**
   * Serves twice: for the controls and for the summary on the closed fold.
   */
  rows: readonly Control<Layer>[]
  /**
   * Draws what doesn't fit a row, after the rows and with the same writers.
   */
  more?: (layer: Readonly<Layer>, writers: Writers<Layer>) => TemplateResult
}

/**
 * Fills in for a layer without colours and for single gaps in a shorter list.
 */
const coloursAtFirst = ['#1e3a8a', '#3b82f6', '#fef3c7']

/** The layer's own three colours. To change one is to use them. */
function ownColours({ layerColors = coloursAtFirst }: Readonly<Layer>, { drag, set = drag }: Writers<Layer>) {
  // Gives the whole list, since a change replaces the field. With nothing stored, '#ff0000' at
  // index 1 gives ['#1e3a8a', '#ff0000', '#fef3c7']; mapping over the first colours keeps it at
  // three.
  const withColour = (index: number, colour: string): Partial<Layer> => ({
    useCustomPalette: true,
    layerColors: coloursAtFirst.map((first, i) => (i === index ? colour : (layerColors[i] ?? first))),
  })
  return html`
    <div class="layer-colours">
      <span>Sombra / Base / Luz</span>
      ${['Sombra', 'Base', 'Luz'].map((title, index) =>
        colourField({
          id: `layer-colour${index}`,
          title,
          value: layerColors[index] ?? coloursAtFirst[index] ?? '',
          drag: (colour) => drag(withColour(index, colour)),
          set: (colour) => set(withColour(index, colour)),
        }),
      )}
    </div>
  `
}

/**
 * The order here is the order on the card. Each crop side ends at 0.48, so two opposite sides take
 * 0.96 at most and can't meet.
 */
const groups: readonly Group[] = [
  {
    title: '📐 Escala{ / Posición / Rotación / Opacidad}',
    open: 'transformOpen',
    rows: [
      slider('Opacidad', 'opacity', [0, 1, 0.05], 1, 'share'),
      slider('Escala', 'scale', [0.4, 2.5, 0.05], 1, 'factor'),
      slider('Posición X', 'posX', [-1400, 1400, 10], 0),
      slider('Posición Y', 'posY', [-900, 900, 10], 0),
      slider('Rotación', 'rotation', [-180, 180, 5], 0, 'degrees'),
      slider('Velocidad', 'speed', [0, 2.5, 0.1], 1, 'factor'),
      list('Fusión', 'blend', [
        ['source-over', 'Normal'],
        ['screen', 'Screen (Luz)'],
        ['lighter', 'Add / Glow'],
        ['overlay', 'Overlay'],
      ]),
      check('Manual', 'useCustomPalette', false, { title: 'Usar los colores propios de la capa' }),
    ],
    more: ownColours,
  },
  {
    title: '✨ Efectos{ (Blur / Glow / Latido)}',
    open: 'effectsOpen',
    rows: [
      slider('Blur{ (Desenfoque)}', 'blur', [0, 30, 1], 0, 'px'),
      slider('Glow{ Luminoso (Bloom)}', 'glow', [0, 200, 5], 0, 'percent'),
      slider('💓 {Intensidad }Latido', 'pulseAmt', [0, 1, 0.05], 0, 'share'),
      nonZero('💓 Vel. Latido', 'pulseSpeed', [0.2, 4, 0.2], 1, 'factor'),
      slider('🌑 Viñeta{ de Capa}', 'layerVignette', [0, 1, 0.05], 0, 'share'),
      slider('⬭ {Círculo ↔ }Óvalo{ Viñeta}', 'layerVignetteOval', [0.5, 1.8, 0.05], 1, 'factor'),
    ],
  },
  {
    title: '✂ Recorte{ 4 Lados & Difuminado}',
    open: 'cropOpen',
    rows: [
      slider('Izquierda', 'cropL', [0, 0.48, 0.02], 0, 'share'),
      slider('Derecha', 'cropR', [0, 0.48, 0.02], 0, 'share'),
      slider('Superior', 'cropT', [0, 0.48, 0.02], 0, 'share'),
      slider('Inferior', 'cropB', [0, 0.48, 0.02], 0, 'share'),
      slider('Difuminar Borde', 'cropFeather', [0, 50, 2], 0, 'px'),
    ],
  },
]

/** What every layer but the base has, folded away until somebody needs it. */
export const commonGroups = (layer: Readonly<Layer>, writers: Writers<Layer>): TemplateResult[] =>
  groups.map(({ title, open, rows, more }) => {
    // Without a new layer to compare with, nothing counts as set and the fold reads 'sin cambios'.
    const set = writers.asNew ? whatIsSet(rows, layer, writers.asNew) : ''
    const summary = set ? html`<b>${set}</b>` : 'sin cambios'
    // Opening a fold is a change of the layer like any other, written under the field that open
    // names, such as cropOpen.
    const toggle = (isOpen: boolean) => (writers.set ?? writers.drag)({ [open]: isOpen })
    // A layer that has never stored the field starts folded, as only true opens it.
    return foldBy({ title, summary, isOpen: layer[open] === true, toggle }, [
      controls(rows, layer, writers),
      more?.(layer, writers),
    ])
  })
