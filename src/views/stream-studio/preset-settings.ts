/*
 * Draws the settings of the preset being edited, grouped into folds, with its name on top and the
 * margins of the whole stream at the end. `presetSettings` reads the edited preset once and hands
 * it to the builders. Changes to the preset go out through `ofPreset`, while the switch in the
 * head and the margins belong to the stream settings and use `ofStream`. The one thing kept here
 * is the name while it is being typed.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { editStreamPreset, getActiveEditedStreamTheme } from '#live/stream/stream-presets'
import { editStreamSettings } from '#live/stream/stream-settings'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { control, controls, whatIsSet } from '#ui/controls/rows'
import * as rows from './rows'
import { ofPreset, ofStream, plainPreset } from './writers'

/** What stands in the field while somebody types there; an empty one leaves the preset its name. */
let typed: string | undefined

function rename({ target }: Event): void {
  // Kept as typed, spaces included, while the preset gets the trimmed name. After "Coro " the
  // preset is called "Coro"; a redraw with that name would take the space away before the next
  // word.
  typed = (target as HTMLInputElement).value
  const name = typed.trim()
  // A field with nothing but spaces changes nothing, so the preset keeps the last name that had a
  // letter in it.
  if (name) editStreamPreset({ name })
}

function showName({ target }: Event): void {
  // Clearing this variable draws nothing by itself, so the field is set by hand to the name that
  // the preset really has.
  typed = undefined
  ;(target as HTMLInputElement).value = getActiveEditedStreamTheme().name
}

/**
 * What is being typed goes before the stored name. It must be `??` and not `||`: an emptied field
 * has to stay empty and not fill up again under the cursor.
 */
const head = ({ name }: StreamTextTheme) => html`
  <div class="toolbar preset-head" title="Editando Preset Stream">
    <input
      class="field small"
      id="stThemeNameInput"
      placeholder="Nombre del preset Stream..."
      aria-label="Nombre del preset Stream"
      autocomplete="off"
      .value=${typed ?? name}
      @input=${rename}
      @blur=${showName}
    />
    ${control(rows.presetSwitch, state.streamOutputConfig, ofStream)}
  </div>
`

const all = (table: rows.Rows<StreamTextTheme>, preset: StreamTextTheme) => controls(table, preset, ofPreset)

const text = (preset: StreamTextTheme) =>
  fold(
    { key: 'zolvavj_stream_text', title: '🔤 Tipografía, Tamaño Auto-Fit & Caja', isOpenAtFirst: true },
    html`
      ${all(rows.face, preset)}
      <div class="toolbar">${all(rows.colours, preset)}</div>
      ${all(rows.outline, preset)} ${all(rows.box, preset)}
    `,
  )

/**
 * The summary covers the effects and the extrusion, compared with `plainPreset`. A new group of
 * rows in this fold has to be added to that list as well.
 */
const effects = (preset: StreamTextTheme) =>
  fold(
    {
      key: 'zolvavj_stream_effects',
      title: '✨ FX del Zócalo{ (Sombra Paralela, Glow, Extrude & Detalle)}',
      summary: whatIsSet([...rows.effects, ...rows.extrusion], preset, plainPreset),
    },
    html`
      ${all(rows.effects, preset)}
      <h3>${label('🧊 Extrude 3D Letra:')}</h3>
      <div>${all(rows.extrusion, preset)}</div>
    `,
  )

const mask = (preset: StreamTextTheme) => {
  // The first two modes have no shape to adjust, and a preset without a mode counts as
  // `none_transparent`. For these the fieldset is disabled, which in HTML disables the controls
  // inside it. The mode list stands outside, so it can still be changed.
  const hasShape = !['none_transparent', 'full'].includes(preset.bgMaskMode ?? 'none_transparent')
  return fold(
    {
      key: 'zolvavj_stream_mask',
      title: '🎭 Fondo / Máscara{ en este Preset}',
      summary: rows.chosenText(rows.maskMode, preset),
    },
    html`
      ${control(rows.maskMode, preset, ofPreset)}
      <fieldset
        class=${classMap({ 'disabled-mask-group': !hasShape })}
        id="stBgMaskParamsGroup"
        ?disabled=${!hasShape}
      >
        ${all(rows.mask, preset)}
      </fieldset>
    `,
  )
}

const reference = (preset: StreamTextTheme) =>
  fold(
    {
      key: 'zolvavj_stream_reference',
      title: '📖 Cita Bíblica{ en este Preset}',
      summary: rows.chosenText(rows.referencePlace, preset),
    },
    html`
      ${control(rows.referencePlace, preset, ofPreset)} ${all(rows.reference, preset)}
      <div class="toolbar">${all(rows.referenceColours, preset)}</div>
    `,
  )

/**
 * The same numbers as the usual values of `safeMargins` in the rows; whoever changes one should
 * change the other.
 */
const recommended = { safeTextMarginX: 5, safeTextMarginY: 5, safeBugMarginX: 7, safeBugMarginY: 8 }

/**
 * These don't change with the preset. The summary gives text X, text Y, logo X and logo Y in that
 * order, so the recommended ones read "5% · 5% · 7% · 8%".
 */
function margins() {
  const config = state.streamOutputConfig
  const { safeTextMarginX, safeTextMarginY, safeBugMarginX, safeBugMarginY } = config
  return fold(
    {
      key: 'zolvavj_stream_margins',
      title: '📐 Márgenes Seguros{ (Texto & Bug)}',
      summary: [safeTextMarginX, safeTextMarginY, safeBugMarginX, safeBugMarginY].map((each) => `${each}%`).join(' · '),
    },
    html`
      ${controls(rows.safeMargins, config, ofStream)}
      <button
        class="btn small"
        id="stResetSafeMarginsBtn"
        title="Restaurar márgenes recomendados"
        @click=${() => editStreamSettings(recommended)}
      >
        ↺ Reset
      </button>
    `,
  )
}

/** All that can be set of the preset in the studio, and the margins of the whole stream. */
export function presetSettings() {
  // Taken once, so that the head and the folds of one drawing show the same preset.
  const preset = getActiveEditedStreamTheme()
  return html`
    ${head(preset)}
    <div class="sheet">${text(preset)} ${effects(preset)} ${mask(preset)} ${reference(preset)} ${margins()}</div>
  `
}
