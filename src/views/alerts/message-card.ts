/*
 * Builds the card for the message meant for the stage, with its text, switch, saved quick tags and
 * a fold for colour and motion. The message is part of state.stageControlState and not of the
 * notices, so it has its own actions for editing, showing and tags. Drawing only reads the state,
 * and every control hands its change to one of those actions. The countdown output starts empty
 * and is filled by the frame job in clocks.ts.
 */
import { html } from 'lit-html'
import type { StageColor, StageMessageState, StageQuickTag } from '#model/stage/stage-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { type Alternative, choice } from '#ui/controls/choice'
import { fold } from '#ui/controls/fold'
import { blinkKnob } from '#ui/controls/knob'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, controls } from '#ui/controls/rows'
import { sectionHead } from '#ui/frame/section-head'
import { airSwitch, leavingControls, removableChip, textField } from './parts'

/**
 * The keys are what colorKey stores; the labels are shown in the choice and in the fold's summary.
 */
const colours: readonly Alternative<StageColor>[] = [
  ['amber', 'Ámbar'],
  ['red', 'Rojo Urgente'],
  ['emerald', 'Verde'],
  ['sky', 'Azul'],
]

/**
 * The text, colour, motion, blinking speed and hiding time all pass through here, each as a record
 * holding only what changed.
 */
const edit = (changes: Partial<StageMessageState>) => actions.editStageMessage?.(changes)

const motion: Control<StageMessageState>[] = [
  { kind: 'check', id: 'stMsgMarqueeChk', field: 'marquee', text: '⇄ Scroll' },
  { kind: 'check', id: 'stMsgBlinkChk', field: 'blink', text: '✦ Parpadear' },
]

/**
 * The bounds are applied by leavingControls: 500 seconds become 180, 1 becomes 3, and an emptied
 * or zero entry becomes 15.
 */
const leaving = {
  ids: ['stMsgAutoHideChk', 'stMsgAutoHideSecInp'],
  text: '⏱ Auto:',
  least: 3,
  most: 180,
  usual: 15,
} as const

/**
 * The text doubles as the chip's title and its data-id, while both callbacks use the tag's own id.
 * Two tags with the same words can thus still be shown or deleted separately.
 */
const quickTag = ({ id, text, color }: StageQuickTag) =>
  removableChip(
    html`<i class="dot ${color}"></i><span>${text}</span>`,
    text,
    () => actions.showQuickTag?.(id),
    () => actions.deleteQuickTag?.(id),
  )

/** A few words that only the platform reads. */
export function messageCard() {
  const { message } = state.stageControlState
  const { visible, text, colorKey, quickTags, blink, blinkSec } = message
  // An unknown or missing key falls back to 'Ámbar', in line with the 'amber' that the choice
  // below preselects when colorKey is empty. For 'red' the summary reads 'Rojo Urgente'.
  const [, colour] = colours.find(([key]) => key === colorKey) ?? ['', 'Ámbar']
  // The speed enters the summary only while blink is on, with one decimal: a blinkSec of 2 gives
  // '✦ Parpadear 2.0s'. It must be a number by then, because toFixed is called on it without a
  // fallback.
  return html`
    ${sectionHead(
      '💬 Mensaje Interno al Escenario{ / Prompter (No sale en Pantalla Principal)}',
      html`<output class="time-left" id="stMsgAutoHideBadge"></output>`,
    )}
    <div class="call text">
      ${textField({
        id: 'stMsgTextInput',
        name: 'Mensaje',
        placeholder: 'Escribí un mensaje interno para el Pastor / Banda...',
        value: text,
        set: (typed) => edit({ text: typed }),
      })}
      ${airSwitch('stMsgToggleLiveBtn', visible, (isOn) => actions.toggleStageMessage?.(isOn))}
    </div>
    <div class="toolbar" id="stQuickTagsBar">
      ${quickTags.map(quickTag)}
      <button class="btn quiet small" id="stAddQuickTagBtn" title="Guardar este mensaje" @click=${pressOnce(() => actions.addQuickTag?.())}>
        ＋ Tag
      </button>
    </div>
    ${fold(
      {
        key: 'zolvavj_stage_fold_message',
        title: '',
        summary: `${colour}${blink ? ` · ✦ Parpadear ${blinkSec.toFixed(1)}s` : ''}`,
      },
      html`
        <div class="toolbar">
          ${choice({ name: 'Color', attribute: 'data-stmsg-col', alternatives: colours, chosen: colorKey || 'amber', choose: (key) => edit({ colorKey: key }) })}
          ${controls(motion, message, { drag: edit })}
          ${blinkKnob({
            id: 'stMsgBlinkKnob',
            needleId: 'stMsgBlinkKnobNeedle',
            shownId: 'stMsgBlinkSecLabel',
            title: 'Velocidad del parpadeo',
            value: blinkSec,
            set: (seconds) => edit({ blinkSec: seconds }),
          })}
          ${leavingControls(leaving, message, edit)}
        </div>
      `,
    )}
  `
}
