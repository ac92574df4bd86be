/*
 * Draws the card for the sliding notice: its text, the switch that shows it, the saved texts and a
 * folded part with its looks. Everything is drawn from state.mainNoticesState.ticker. Most changes
 * pass through one small edit function that sends only the changed fields, while switching on or
 * off and saving or deleting texts have actions of their own. The control tables describe inputs
 * as data, so an input is added by adding an entry.
 */
import { html } from 'lit-html'
import { shortened } from '#model/basics/shortened'
import type { TickerNotice } from '#model/notices/notice-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label, signed } from '#ui/controls/label'
import { type Control, controls } from '#ui/controls/rows'
import { sectionHead } from '#ui/frame/section-head'
import { airSwitch, leavingControls, removableChip, textField } from './parts'

/** Letters of a saved text that its button shows. */
const SHOWN = 38

/**
 * The usual values apply where the notice has none of its own. For the edge, the folded summary
 * makes the same choice by itself, so the two must agree.
 */
const position: Control<TickerNotice>[] = [
  {
    kind: 'list',
    id: 'tickerPosSelect',
    text: '',
    title: 'Borde de la pantalla',
    field: 'position',
    options: [
      ['bottom', '⬇ Borde Inferior'],
      ['top', '⬆ Borde Superior'],
    ],
    usual: 'bottom',
  },
  { kind: 'colour', id: 'tickerBgColInput', field: 'bgColor', text: 'Barra', usual: '#b91c1c' },
  { kind: 'colour', id: 'tickerTextColInput', field: 'textColor', text: 'Letra', usual: '#ffffff' },
]

/**
 * For both sliders a stored 0 counts as missing, with 100 in its place. The summary repeats that
 * 100 with its own fallback, so a new usual value has to be changed there too.
 */
const motion: Control<TickerNotice>[] = [
  {
    kind: 'slider',
    id: 'tickerSizeSlider',
    shownId: 'tickerSizeVal',
    field: 'sizePct',
    text: 'Tam.',
    range: [60, 175, 1],
    usual: 100,
    zeroIsMissing: true,
    unit: 'percent',
  },
  {
    kind: 'slider',
    id: 'tickerSpeedSlider',
    shownId: 'tickerSpeedVal',
    field: 'speedPct',
    text: 'Veloc.',
    range: [30, 240, 1],
    usual: 100,
    zeroIsMissing: true,
    unit: 'percent',
  },
]

/**
 * The limits and the usual value are in seconds. The const assertion keeps the ids a fixed pair,
 * the checkbox first and its number second.
 */
const leaving = {
  ids: ['tickerAutoHideChk', 'tickerAutoHideSecInput'],
  text: '⏱ Auto',
  least: 4,
  most: 300,
  usual: 20,
} as const

/**
 * Fixes the kind of notice to 'ticker', so the controls can pass bare changes and cannot reach
 * another notice.
 */
const edit = (changes: Partial<TickerNotice>) => actions.editNotice?.('ticker', changes)

/**
 * Shortening is for the button alone. Choosing a chip writes the full text into the notice, and
 * deleting finds it by that same full text, so a saved text is its own key. Choosing sends no
 * change of visibility.
 */
const savedText = (text: string) =>
  removableChip(
    signed('📢', shortened(text, SHOWN)),
    text,
    () => edit({ text }),
    () => actions.deleteTickerText?.(text),
  )

/** A line that runs along an edge of the picture. */
export function tickerCard() {
  const { ticker } = state.mainNoticesState
  const { visible, text, presets, sizePct, speedPct } = ticker
  // Whatever is not 'top' reads as the lower edge, a missing position included, in line with the
  // usual value of the list.
  const edge = ticker.position === 'top' ? '⬆ Borde Superior' : '⬇ Borde Inferior'
  // The countdown output has no binding inside it, so a redraw leaves alone whatever text was put
  // there by its id. A notice without size or speed is summed up as 100% for each.
  return html`
    ${sectionHead(
      '🚨 Barra de Alerta / Aviso Deslizante{ (Ticker en Pantalla Principal)}',
      html`<output class="time-left" id="tickerCountdownBadge"></output>`,
    )}
    <div class="call text">
      ${textField({
        id: 'tickerTextInput',
        name: 'Aviso deslizante',
        placeholder: 'Escribí el aviso deslizante para pantalla principal...',
        value: text,
        set: (typed) => edit({ text: typed }),
      })}
      ${airSwitch('tickerToggleLiveBtn', visible, (isOn) => actions.toggleNotice?.('ticker', isOn))}
    </div>
    <div class="toolbar" id="tickerSavedPresetsRow">
      ${presets.map(savedText)}
      <button class="btn quiet small" id="saveTickerPresetBtn" title="Guardar este texto" @click=${() => actions.saveTickerText?.()}>
        ${label('💾 +Preset')}
      </button>
    </div>
    ${fold(
      {
        key: 'zolvavj_notice_fold_ticker',
        title: '',
        summary: `${edge} · ${sizePct || 100}% · Veloc. ${speedPct || 100}%`,
      },
      html`
        <div class="toolbar">${controls(position, ticker, { drag: edit })} ${leavingControls(leaving, ticker, edit)}</div>
        ${controls(motion, ticker, { drag: edit })}
      `,
    )}
  `
}
