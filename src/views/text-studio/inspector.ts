/*
 * Builds the two panels in which the chosen text style is edited: one for typeface, spacing and
 * margins, the other for name, folder, activation and the folds of further settings. Most controls
 * come from the row tables and share one set of writers, which find the chosen style and pass the
 * change on to the style store. Drags go through the lighter edit and other changes through the
 * full one. Both panels are drawn from the state at the time of the call, and are empty when no
 * style is chosen.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { broadcastState } from '#live/windows/live-sync'
import { deleteStyle, editStyle, editStyleLightly, newStyle } from '#live/worship/edit-styles'
import { setSlideFade, useStyle } from '#live/worship/target-look'
import type { WorshipTheme } from '#model/songs/text-theme'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { control, controls, whatIsSet } from '#ui/controls/rows'
import { select } from '#ui/controls/select'
import { slider } from '#ui/controls/slider'
import { showAlert } from '#ui/dialogs/messages'
import * as rows from './rows'
import { chosenStyle, folderOf, isStyleActive, show } from './studio'

/** They go by the style that is shown at that moment. */
const change = (write: typeof editStyle) => (changes: Partial<WorshipTheme>) => {
  // A change that arrives while no style is chosen is dropped.
  const style = chosenStyle()
  if (style) write(style.id, changes)
}
const set = change(editStyle)
const writers = { drag: change(editStyleLightly), set, asNew: newStyle }

const all = (table: readonly rows.Row[], style: WorshipTheme) => controls(table, style, writers)
const one = (row: rows.Row, style: WorshipTheme) => control(row, style, writers)

/**
 * Whether the field was emptied is noted before the write, as a redraw could change its value. An
 * emptied field is then filled by hand with the name the style has, because lit-html leaves a
 * bound property alone when its value equals that of the last render.
 */
function rename({ target }: Event): void {
  const input = target as HTMLInputElement
  const isEmptied = input.value === ''
  set({ name: input.value })
  if (!isEmptied) return
  // What is typed next takes its place.
  input.value = chosenStyle()?.name ?? ''
  input.select()
}

function removeChosen(): void {
  const style = chosenStyle()
  if (!style) return
  // After a deletion the first style in the list becomes the chosen one, so the panels do not stay
  // on an id that is gone. A falsy answer leaves the selection alone and brings up the message.
  if (deleteStyle(style.id)) show({ selectedTextThemeId: state.worshipThemes[0]?.id })
  else showAlert('Debe existir al menos un Estilo de Texto.')
}

/**
 * The style's own folder is added to the known ones, so the select can show it even if the list
 * lacks it: folders A and B with a style in C offer A, B and C, while a style in B adds nothing.
 * The name is bound as a property, since the attribute no longer changes what a field shows once
 * someone has typed in it.
 */
const head = (style: WorshipTheme) => html`
  <div class="toolbar style-head">
    <input
      class="field small"
      id="ttNameInput"
      placeholder="Nombre del Estilo..."
      aria-label="Nombre del Estilo"
      autocomplete="off"
      .value=${style.name}
      @input=${rename}
    />
    ${select({
      id: 'ttThemeFolderSelect',
      title: 'Carpeta donde se agrupa este Estilo de Texto',
      options: [...new Set([...state.worshipThemeFolders, folderOf(style)])].map((name) => [name, `📁 ${name}`]),
      chosen: folderOf(style),
      choose: (folder) => set({ folder }),
    })}
    ${menu(
      { id: 'ttStyleMenu', title: 'Más opciones del estilo' },
      menuItem({
        id: 'ttDeleteThemeBtn',
        text: '🗑 Eliminar Estilo',
        title: 'Eliminar Estilo',
        act: pressOnce(removeChosen),
        isDestructive: true,
      }),
    )}
  </div>
`

/** Whoever makes a style expects the next text to have it. */
const activation = (style: WorshipTheme) => html`
  <div class="toolbar style-activation">
    ${
      isStyleActive(style)
        ? html`<span class="remark">✓ Es el estilo activo.</span>`
        : html`
            <span class="remark">Este estilo no es el activo.</span>
            <button
              class="btn small next"
              id="ttUseStyleBtn"
              title="Los textos sin estilo propio, y el que está en VIVO, pasan a usar este"
              @click=${pressOnce(() => useStyle(style.id))}
            >
              ✓ Activar
            </button>
          `
    }
  </div>
`

/**
 * The changes are fixed when the button is drawn, so it has to be drawn again after a press before
 * the next press can undo it. aria-pressed tells a screen reader what the active class shows to
 * the eye.
 */
const letterToggle = (id: string, sign: unknown, title: string, isOn: boolean, changes: Partial<WorshipTheme>) => html`
  <button
    class=${classMap({ btn: true, square: true, small: true, active: isOn })}
    id=${id}
    title=${title}
    aria-label=${title}
    aria-pressed=${isOn}
    @click=${pressOnce(() => set(changes))}
  >
    ${sign}
  </button>
`

/** What is set most stands right below the picture. */
export function faceSection() {
  const style = chosenStyle()
  if (!style) return nothing
  // Any weight but 400 counts as bold, and so does an unset one. The button writes 400 or 800 and
  // does not remember what was there: a weight of 600 becomes 400 at the first press and 800 at
  // the second.
  const isBold = style.fontWeight !== '400'
  // An unset value counts as upright, so the first press writes true.
  const isItalic = style.fontItalic === true
  return html`
    <section class="sheet">
      <h2>${label('🔤 1. Fuente, Espaciado{, Alineación & 4 Márgenes}')}</h2>
      ${all(rows.face, style)}
    </section>
    <section class="sheet">
      <div class="toolbar">
        ${letterToggle('ttBoldToggleBtn', html`<b>B</b>`, 'Negrita (Bold)', isBold, { fontWeight: isBold ? '400' : '800' })}
        ${letterToggle('ttItalicToggleBtn', html`<i>I</i>`, 'Itálica (Cursiva)', isItalic, { fontItalic: !isItalic })}
      </div>
      ${all(rows.spacing, style)}
    </section>
    <section class="sheet">
      <h3 title="Márgenes de los 4 lados (% de pantalla)">${label('📐 Márgenes{ de los 4 lados (% de pantalla)}:')}</h3>
      <div class="margins">${all(rows.margins, style)}<span class="margins-frame">Aa</span></div>
    </section>
  `
}

/** What a fold tells of the settings in it. */
const summary = (table: readonly rows.Row[], style: WorshipTheme) => whatIsSet(table, style, newStyle) || 'sin cambios'

/**
 * Each effect brings its looks and its strength, and only the strength goes into the summary. The
 * second colour is marked faint unless the fill is a gradient, but stays in the page.
 */
const paint = (style: WorshipTheme) =>
  fold(
    {
      key: 'zolvavj_text_paint',
      title: '✨ 2. Relleno{, Extrude 3D}, Glow, Stroke & Sombra',
      summary: summary([rows.fill, ...rows.effects.map(({ strength }) => strength), ...rows.shadow], style),
      isOpenAtFirst: true,
    },
    html`
      ${one(rows.fill, style)}
      <div class="toolbar">
        ${one(rows.firstColour, style)}
        <span class=${classMap({ toolbar: true, faint: style.fillMode !== 'gradient' })}>
          ${all(rows.secondColour, style)}
        </span>
      </div>
      ${one(rows.gradientPlace, style)}
      ${rows.effects.map(
        ({ title, looks, strength }) => html`
          <div class="effect"><h3>${label(title)}</h3>${all(looks, style)}</div>
          ${one(strength, style)}
        `,
      )}
      <div class="toolbar">${all(rows.shadowHead, style)}</div>
      ${all(rows.shadow, style)}
    `,
  )

/**
 * The gradient controls are hidden and not left out while boxGrad is off, so their elements keep
 * their place in the page. The summary goes by the box and its measures, not by its colours.
 */
const box = (style: WorshipTheme) =>
  fold(
    {
      key: 'zolvavj_text_box',
      title: '📦 3. Caja{ (Por Línea / Margen / Bloque)} & Contorno',
      summary: summary([rows.box, ...rows.boxMeasures], style),
      isOpenAtFirst: true,
    },
    html`
      ${one(rows.box, style)}
      <div class="toolbar">${all(rows.boxColours, style)}</div>
      <div class="sheet" id="ttBoxGradControlsWrap" ?hidden=${!style.boxGrad}>${all(rows.boxGradient, style)}</div>
      ${all(rows.boxMeasures, style)}
    `,
  )

/** Belongs to the text on air, not to the style. */
function slideFade() {
  // An unset fade is taken as 380 ms, while 0 is kept as a value of its own.
  const fade = state.liveWorshipState.slideFadeMs ?? 380
  return slider({
    id: 'ttSlideFadeMsSlider',
    text: 'Fundido Slides',
    least: 0,
    most: 1500,
    step: 40,
    value: fade,
    shown: `${fade}ms`,
    // This does not pass through the style writers, so it sends the state out itself. The
    // broadcast comes second, so that it carries the new fade.
    slide(chosen) {
      setSlideFade(chosen)
      broadcastState()
    },
  })
}

/**
 * The fade slider stands among the style's rows but is absent from the summary, which compares
 * only what a style holds.
 */
const reference = (style: WorshipTheme) =>
  fold(
    {
      key: 'zolvavj_text_reference',
      title: '📖 4. Cita Bíblica & Animación',
      summary: summary([...rows.reference, ...rows.referenceMeasures, rows.entrance, ...rows.mask], style),
      isOpenAtFirst: true,
    },
    html`
      ${all(rows.reference, style)}
      <div class="toolbar">${all(rows.referenceColours, style)}</div>
      ${all(rows.referenceMeasures, style)} ${one(rows.entrance, style)} ${slideFade()} ${all(rows.mask, style)}
    `,
  )

/** The other properties of the chosen style. */
export function inspector() {
  // Read once and handed to each part, so that one drawing never mixes two styles.
  const style = chosenStyle()
  if (!style) return nothing
  return html`${head(style)}${activation(style)}<div class="sheet">${paint(style)} ${box(style)} ${reference(style)}</div>`
}
