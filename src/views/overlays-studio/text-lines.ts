/*
 * Draws the text lines of an overlay, with one card for each line, and writes their changes back
 * to the preset. `textLines` renders the cards keyed by line id; a card draws the control tables
 * at the top with the line's values and with writers bound to that line's id. Which line is open
 * and which show their effects is kept in this module, outside the preset, so changing it must be
 * announced with `raise('editor')`. Changes to the countdown take an extra step: after the write
 * the edited countdown is begun again.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import { fontOptions } from '#library/fonts'
import { changePreset } from '#live/editor/change-preset'
import { getOrEnsureSelectedOverlayScene } from '#live/editor/edit-overlay'
import { beginEditedCountdown } from '#live/switcher/countdown-on-air'
import { formatClockSeconds } from '#model/scenes/clock-text'
import { linesOfOverlay, withClock, withLine, withNewLine, withoutLine } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { raise } from '#state/hub'
import { check } from '#ui/controls/check'
import { choice } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, controls, type Writers } from '#ui/controls/rows'
import { tableOf } from '#ui/controls/table'
import { sectionHead } from '#ui/frame/section-head'
import { writersOf } from './writers'

type Line = PlacaTextItem
type Rows = readonly Control<Line>[]

/**
 * The helpers take no element id as `ofPlate` in rows.ts does; the prefix given here stands in for
 * it. The ids are shared by all lines until `card` adds the line's index.
 */
const { slider, list, colour, text } = tableOf<Line>('ov-line')

/**
 * Written out by hand because a number field needs more than the helpers above are given: what an
 * emptied field means, how typed input is read, and that it takes effect at once.
 */
const clock: Rows = [
  {
    kind: 'number',
    id: 'ov-line-clockSec',
    text: 'Segs:',
    field: 'clockSec',
    range: [5, 1e6, 15],
    usual: 300,
    emptied: 0,
    // Negative input becomes 0: -20 gives 0, while 45 stays 45.
    read: (typed) => Math.max(0, typed),
    atOnce: true,
  },
  list('', 'clockFormat', [
    ['MM:SS', 'Formato MM:SS'],
    ['HH:MM:SS', 'Formato HH:MM:SS'],
    ['SS', 'Solo Segundos'],
  ]),
]

const words: Rows = [text('', 'text', { lines: 2, placeholder: 'Texto de esta línea...', title: 'Texto' })]

const font: Rows = [list('', 'font', fontOptions, { title: 'Tipografía', isClosed: false })]
const ink: Rows = [colour('', 'color', '#ffffff', { title: 'Color de letra' })]

const place: Rows = [slider('Tamaño', 'size', [14, 150, 2], 48, 'px'), slider('↕ Pos Y', 'y', [-300, 300, 2], 0)]

const spacing: Rows = [
  slider('↔ Pos X', 'x', [-450, 450, 4], 0),
  slider('↔ Interletrado', 'letterSpacing', [-4, 24, 0.5], 0, 'px'),
  slider('↕ Interlineado', 'lineHeight', [0.8, 2, 0.05], 1.22, 'times'),
]

/**
 * A function and not a constant table, because the usual glow follows the letters: a line with
 * colour #ff0000 offers #ff0000 as its glow. `||` makes an empty colour fall back to #38bdf8 just
 * as a missing one does.
 */
const inksOf = ({ color }: Line): Rows => [
  colour('💡 Glow{ Letra}:', 'glowColor', color || '#38bdf8'),
  colour('✒ Stroke:', 'strokeColor', '#000000'),
  colour('🧊 3D:', 'extrudeColor', '#0f172a'),
]

const effects: Rows = [
  slider('Intens. Glow', 'glowBlur', [0, 42, 1], 0, 'px'),
  slider('Grosor Stroke', 'strokeW', [0, 12, 0.5], 0, 'px'),
  slider('Profundidad 3D', 'extrudeDepth', [0, 16, 1], 0, 'px'),
  slider('🌑 Sombra Blur', 'shadowBlur', [0, 36, 1], 12, 'px'),
  list('🎞 Anim. Línea', 'anim', [
    ['none', 'Estática'],
    ['breathe', 'Respirar'],
    ['float', 'Flotar'],
    ['pulse', 'Pulso'],
    ['shimmer', 'Brillo Suave'],
  ]),
]

/** The line whose settings stand open, and those whose effects do. */
let openLineId = ''
/**
 * Opening another line leaves this set alone, so a line that is opened again shows its effects as
 * they were left.
 */
const _openOvTextLineFxIds = new Set<string>()

/**
 * Storing the new id closes the line that was open before, since a card is open just when its id
 * equals this one. The variable is not observed, so the raise is what tells the editor.
 */
function open(id: string): void {
  openLineId = id
  raise('editor')
}

function toggleEffects(id: string): void {
  // `delete` returns true if the id was in the set, so one call both tests and removes; the id is
  // added just when there was nothing to remove.
  if (!_openOvTextLineFxIds.delete(id)) _openOvTextLineFxIds.add(id)
  raise('editor')
}

/** Nothing set in it */
const plainLine: Line = { id: '' }

/** The countdown that was just changed is the one of the overlay as it is now. */
const restartClock = () => beginEditedCountdown(getOrEnsureSelectedOverlayScene())

/**
 * Binds the writers to one line by its id, not by its index, so a change still reaches the right
 * line after others were added or removed. Both writers are wrapped so that a new duration also
 * restarts the countdown.
 */
function writersOfLine(overlay: ScenePreset, { id }: Line): Writers<Line> {
  // `set` is optional in `Writers`; where it is missing, `drag` does its work.
  const { drag, set = drag } = writersOf<Line>(overlay, (now, changes) => withLine(now, id, changes), plainLine)
  const write = (end: typeof drag) => (changes: Partial<Line>) => {
    // The write has to come first, because `restartClock` looks up the overlay again and takes the
    // duration from what it finds there.
    end(changes)
    // The test is for the key and not for its value, so a duration of 0 restarts the countdown as
    // well. Changes to other fields leave a running countdown alone.
    if ('clockSec' in changes) restartClock()
  }
  return { drag: write(drag), set: write(set), asNew: plainLine }
}

/**
 * `aria-pressed` is bound as text and so reads "true" or "false"; a boolean binding would drop the
 * attribute when off, and the button would no longer be announced as a toggle.
 */
const toggle = (sign: unknown, name: string, isOn: boolean, press: () => void, title = name) => html`
  <button
    class=${classMap({ btn: true, square: true, small: true, active: isOn })}
    title=${title}
    aria-label=${name}
    aria-pressed=${isOn}
    @click=${pressOnce(press)}
  >
    ${sign}
  </button>
`

const letters = 'Negrita / Itálica / Mayúsculas'

function face(line: Line, { drag, set = drag }: Writers<Line>) {
  // A line that has none of these fields counts as bold and centred. The toggles negate these
  // filled-in values, so the first press on B in a new line stores `bold: false`.
  const { bold = true, italic = false, uppercase = false, align = 'center' } = line
  return html`
    ${toggle(html`<b>B</b>`, 'Negrita', bold, () => set({ bold: !bold }), letters)}
    ${toggle(html`<i>I</i>`, 'Itálica', italic, () => set({ italic: !italic }), letters)}
    ${toggle('AA', 'Forzar MAYÚSCULAS', uppercase, () => set({ uppercase: !uppercase }))}
    ${choice({
      name: 'Alineación',
      attribute: 'data-align',
      alternatives: [
        ['left', '⫷', 'Alinear a la Izquierda'],
        ['center', '☰', 'Centrar'],
        ['right', '⫸', 'Alinear a la Derecha'],
      ],
      chosen: align,
      choose: (chosen) => set({ align: chosen }),
    })}
  `
}

function clockSwitch(overlay: ScenePreset, { id, isClock = false }: Line) {
  // Keeps the rule of one countdown for each overlay. The line that is the countdown is not locked
  // itself, or it could not be switched off to free the place for another.
  const isLocked = !isClock && linesOfOverlay(overlay).some((line) => line.isClock)
  const free = isClock ? '⏱ Contador Regresivo Activo' : '⏱ Es Contador Regresivo'
  return check({
    text: isLocked ? '⏱ Contador (Ya hay 1 activo)' : free,
    title: isLocked
      ? 'Bloqueado: ya hay otro Contador Regresivo activo en este Overlay (solo puede haber 1 contador por Overlay)'
      : 'Convertir esta línea en Contador Regresivo',
    isOn: isClock,
    disabled: isLocked,
    set(isOn) {
      // The id is captured but the overlay is not: the change is applied to `now`, the preset as
      // it is when the write happens.
      void changePreset(overlay.id, (now) => withClock(now, id, isOn))
      restartClock()
    },
  })
}

/** Everything that can be set in one text or clock. Of all lines one is open; the others show what they say. */
function card(overlay: ScenePreset, line: Line, index: number) {
  // The defaults for font and size serve the short button of a closed line; 48 is also the usual
  // value of the size slider, so both show the same for a line without a size.
  const { id, isClock = false, font: family = '', size = 48, clockSec, clockFormat } = line
  const writers = writersOfLine(overlay, line)
  // Copies the shared rows and adds the line's index to their ids, so `ov-line-clockSec` becomes
  // `ov-line-clockSec0` in the first card. Without this the cards would repeat ids in one
  // document. The tables themselves stay unchanged.
  const draw = (rows: Rows) =>
    controls(
      rows.map((row) => ({ ...row, id: `${row.id}${index}` })),
      line,
      writers,
    )
  const isOpen = id === openLineId
  const hasEffects = _openOvTextLineFxIds.has(id)
  const remove = () => void changePreset(overlay.id, (now) => withoutLine(now, id))
  // The settings are hidden and not left out, so their inputs exist for closed lines too. Words
  // can be edited while the card is closed; a closed countdown shows its formatted duration
  // instead, and a click on it opens the card.
  return html`
    <article class=${classMap({ 'text-line': true, open: isOpen, clock: isClock })} data-id=${id}>
      <div class="line-head" ?hidden=${!isOpen}>
        ${clockSwitch(overlay, line)}
        <button
          class=${classMap({ btn: true, small: true, active: hasEffects })}
          title="Desplegar Glow, Sombra, Stroke, Extrude 3D y Movimiento de esta línea"
          aria-expanded=${hasEffects}
          @click=${() => toggleEffects(id)}
        >
          ✨ FX
        </button>
      </div>
      <div class="line-words" @click=${() => isClock && !isOpen && open(id)}>
        ${isClock ? (isOpen ? draw(clock) : `⏱ ${formatClockSeconds(clockSec || 300, clockFormat)}`) : draw(words)}
      </div>
      <button
        class="btn quiet small line-more"
        title="Abrir los ajustes de esta línea"
        ?hidden=${isOpen}
        @click=${() => open(id)}
      >
        <span>${family}</span> · ${size}px
      </button>
      <button class="btn quiet square small line-remove" title="Quitar línea" aria-label="Quitar línea" @click=${remove}>✕</button>
      <div class="line-settings" ?hidden=${!isOpen}>
        <div class="toolbar">${draw(font)} ${face(line, writers)} ${draw(ink)}</div>
        ${draw(place)}
        <div class="sheet" ?hidden=${!hasEffects}>
          ${draw(spacing)}
          <div class="toolbar">${draw(inksOf(line))}</div>
          ${draw(effects)}
        </div>
      </div>
    </article>
  `
}

/** The texts of the plate in their order; one of them may be a countdown. */
export const textLines = (overlay: ScenePreset) => html`
  ${sectionHead(
    '🔤 5. LÍNEAS DE TEXTO / CONTADOR{ (MÁX. 1)}:',
    html`
      <button
        class="btn small"
        id="ovStudioAddLineBtn"
        @click=${pressOnce(() => void changePreset(overlay.id, withNewLine))}
      >
        ${label('+ Nueva{ Línea}')}
      </button>
    `,
  )}
  <div id="ovStudioItemsContainer">
    ${repeat(
      linesOfOverlay(overlay),
      ({ id }) => id,
      (line, index) => card(overlay, line, index),
    )}
  </div>
`
