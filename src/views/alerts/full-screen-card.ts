/*
 * Builds the card for the notice that fills the whole picture: its three texts, the switch that
 * puts it on air, and a fold with sizes, colours and the hiding time. Values come from
 * state.mainNoticesState.fullSlide, and changes of text, colour or size go through edit as partial
 * records. The switch takes a separate action, so editing alone does not ask for the notice to go
 * on air. The empty countdown output in the head is filled by the frame job in clocks.ts.
 */
import { html } from 'lit-html'
import { fullScreenColours } from '#model/notices/full-screen-colours'
import type { FullScreenNotice } from '#model/notices/notice-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { type Control, controls, type FieldOf } from '#ui/controls/rows'
import { typed } from '#ui/controls/typed'
import { sectionHead } from '#ui/frame/section-head'
import { airSwitch, leavingControls, textField } from './parts'

/**
 * Takes any subset of the fields, so one function serves a single text, a slider and a whole set
 * of preset colours. It does nothing while the action is not registered.
 */
const edit = (changes: Partial<FullScreenNotice>) => actions.editNotice?.('fullSlide', changes)

/**
 * The part goes into both ids: 'Title' gives fullMsgTitleScaleSlider and fullMsgTitleScaleVal.
 * FieldOf limits field to the numeric ones. A stored 0 is shown as 100, the same fallback the
 * summary of the fold uses.
 */
const lineSize = (part: string, field: FieldOf<FullScreenNotice, number>, text: string): Control<FullScreenNotice> => ({
  kind: 'slider',
  id: `fullMsg${part}ScaleSlider`,
  shownId: `fullMsg${part}ScaleVal`,
  field,
  text,
  range: [50, 200, 5],
  usual: 100,
  zeroIsMissing: true,
  unit: 'percent',
})

/**
 * The background's opacity is written out instead of using lineSize because 0 is a real value
 * there, a fully transparent background. It therefore lacks zeroIsMissing and falls back to 88
 * only when nothing is stored.
 */
const sizes: Control<FullScreenNotice>[] = [
  lineSize('Title', 'titleScale', 'Título'),
  lineSize('Body', 'bodyScale', 'Texto'),
  lineSize('Sub', 'subScale', 'Pie'),
  {
    kind: 'slider',
    id: 'fullMsgBgOpSlider',
    shownId: 'fullMsgBgOpVal',
    field: 'bgOpacity',
    text: 'Opac. Fondo',
    range: [0, 100, 1],
    usual: 88,
    unit: 'percent',
  },
]

const colours: Control<FullScreenNotice>[] = [
  { kind: 'colour', id: 'fullMsgTitleColInput', field: 'titleColor', text: 'Título', usual: '#fbbf24' },
  { kind: 'colour', id: 'fullMsgTextColInput', field: 'textColor', text: 'Texto', usual: '#ffffff' },
  { kind: 'colour', id: 'fullMsgSubColInput', field: 'subColor', text: 'Pie', usual: '#cbd5e1' },
  { kind: 'colour', id: 'fullMsgBgColInput', field: 'bgColor', text: 'Fondo', usual: '#090d18' },
]

/**
 * Allows up to 300 seconds, more than the 180 of the badge cards. An entry of 400 is held to 300,
 * one of 1 is raised to 3, and an emptied field becomes 15.
 */
const leaving = {
  ids: ['fullMsgAutoHideChk', 'fullMsgAutoHideSecInput'],
  text: '⏱ Auto',
  least: 3,
  most: 300,
  usual: 15,
} as const

/**
 * A press hands over the preset's colours as one edit, so they change together. Fields the preset
 * does not name are not part of that edit.
 */
const colourPresets = () =>
  fullScreenColours.map(
    ({ name, label, sign, colours }) => html`
      <button class="pill" data-full-preset=${name} title="Colores: ${label}" @click=${() => edit(colours)}>
        <i class="dot" style="background:${sign}"></i>${label}
      </button>
    `,
  )

/** A message that fills the picture. */
export function fullScreenCard() {
  const { fullSlide } = state.mainNoticesState
  // The default of 88 applies to undefined only, so a stored opacity of 0 still reads 'Opac. Fondo
  // 0%' in the summary. The three scales have no default here and go through `|| 100` instead,
  // where 0 does count as missing.
  const { visible, title, body, subtitle, titleScale, bodyScale, subScale, bgOpacity = 88 } = fullSlide
  return html`
    ${sectionHead(
      '🖼 Mensaje Pantalla Completa',
      html`<output class="time-left" id="fullMsgCountdownBadge"></output><span class="presets">${colourPresets()}</span>`,
    )}
    <div class="call text">
      ${textField({
        id: 'fullMsgTitleInput',
        name: 'Título',
        placeholder: 'TÍTULO (ej: AVISO IMPORTANTE)',
        value: title,
        set: (text) => edit({ title: text }),
      })}
      ${airSwitch('fullMsgToggleLiveBtn', visible, (isOn) => actions.toggleNotice?.('fullSlide', isOn))}
    </div>
    <textarea
      class="field"
      id="fullMsgBodyInput"
      rows="2"
      aria-label="Mensaje"
      placeholder="Mensaje central en grande..."
      .value=${typed(body)}
      @input=${({ target }: Event) => edit({ body: (target as HTMLTextAreaElement).value })}
    ></textarea>
    ${textField({
      id: 'fullMsgSubInput',
      name: 'Pie',
      placeholder: 'Pie / Subtítulo opcional...',
      value: subtitle,
      set: (text) => edit({ subtitle: text }),
    })}
    ${fold(
      {
        key: 'zolvavj_notice_fold_full',
        title: '',
        summary: `Título ${titleScale || 100}% · Texto ${bodyScale || 100}% · Pie ${subScale || 100}% · Opac. Fondo ${bgOpacity}%`,
      },
      html`
        <div class="slider-pairs">${controls(sizes, fullSlide, { drag: edit })}</div>
        <div class="toolbar">${controls(colours, fullSlide, { drag: edit })} ${leavingControls(leaving, fullSlide, edit)}</div>
      `,
    )}
  `
}
