/*
 * Draws the four colours of an overlay and two ways to write them: apply the picked ones, or take
 * the next ready-made palette. Picks wait in one variable of the module, and raising 'editor' only
 * has them shown; the preset changes in applyOverlayPaletteColors, which drops the picks first.
 */
import { html } from 'lit-html'
import { changePreset } from '#live/editor/change-preset'
import { _OV_AESTHETIC_PALETTES, withPaletteColours } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { colourField } from '#ui/controls/colour-field'
import { label } from '#ui/controls/label'

/** One for all overlays, so that each press brings other colours. */
let _ovPalCycleIdx = 0

/** Colours that were picked and wait to be applied, and the palette in place of which they stand. */
let picked: { from?: string[]; colours: string[] } = { colours: [] }

/**
 * Compared by identity: picks count only for the very array they were made on. Another overlay's
 * palette is another array, so picks do not spill over to it.
 */
const coloursOf = ({ palette = [] }: ScenePreset) => (picked.from === palette ? picked.colours : palette)

function pick(overlay: ScenePreset, index: number, colour: string): void {
  // Builds on earlier picks, so a second one keeps the first: from a, b, c, d, picking x at 0 and
  // y at 2 gives x, b, y, d. with() copies, so the preset's own palette stays untouched.
  picked = { from: overlay.palette, colours: coloursOf(overlay).with(index, colour) }
  raise('editor')
}

function applyOverlayPaletteColors({ id }: ScenePreset, colours: readonly string[]): void {
  picked = { colours: [] }
  void changePreset(id, (overlay) => withPaletteColours(overlay, colours))
}

function shuffle(overlay: ScenePreset): void {
  // Steps first and reads then: with three palettes the presses give 1, 2, 0, so entry 0 comes
  // last.
  _ovPalCycleIdx = (_ovPalCycleIdx + 1) % _OV_AESTHETIC_PALETTES.length
  applyOverlayPaletteColors(overlay, _OV_AESTHETIC_PALETTES[_ovPalCycleIdx] ?? [])
}

const names = [
  'Color 1 · Fondo Placa',
  'Color 2 · Gradiente Secundario',
  'Color 3 · Borde / Acento / Subtítulo',
  'Color 4 · Texto Principal',
]

/** Four colours for the whole plate. Picked ones count once they are applied. */
export const paletteRow = (overlay: ScenePreset) => html`
  <div class="toolbar overlay-palette" title="Colores:">
    ${names.map((title, index) => {
      const set = (colour: string) => pick(overlay, index, colour)
      return colourField({
        id: `ovPalCol${index}Inp`,
        title,
        value: coloursOf(overlay)[index] ?? '#ffffff',
        drag: set,
        set,
      })
    })}
    <button
      class="btn small"
      id="ovShufflePaletteBtn"
      title="Aplicar paleta armónica rápida a Fondo, Borde y Textos"
      @click=${() => shuffle(overlay)}
    >
      ${label('🎲 Paleta')}
    </button>
    <button
      class="btn small"
      id="ovApplyPalToAllBtn"
      title="Sincronizar estos colores con la placa y las líneas de texto"
      @click=${() => applyOverlayPaletteColors(overlay, coloursOf(overlay))}
    >
      Aplicar
    </button>
  </div>
`
