/*
 * Draws the pair of buttons that show the key and the MIDI note of one function or cue and start
 * or stop the learning of a new one. Nothing is kept here: the caller hands in the present
 * binding, and whether a button is waiting is read from the shared state at each drawing. A press
 * only toggles that state through toggleLearning.
 */
import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { toggleLearning } from '#control/learning'
import type { CueTriggerBinding } from '#model/control/control-records'
import { state } from '#state/state'
import { signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { isElsewhere } from '../main-alone'

interface Learn {
  field: 'learningKeyId' | 'learningMidiId'
  learnId: string
  sign: string
  /** What it has, if any. */
  bound: string
  none: string
  waiting: string
  title: string
}

/**
 * The text is the waiting sign first, then what is bound, then the placeholder: KeyA shows as A,
 * and note 0 as N0, since only null means no note. MIDI learning is disabled on the second
 * console, key learning is not.
 */
const learnButton = ({ field, learnId, sign, bound, none, waiting, title }: Learn) => {
  // The field holds a single id, so starting to learn for another id ends the waiting look of this
  // one.
  const isWaiting = state[field] === learnId
  return html`
    <button
      class=${classMap({ btn: true, small: true, learn: true, quiet: !isWaiting && !bound, active: isWaiting })}
      data-learn=${field}
      ?disabled=${field === 'learningMidiId' && isElsewhere()}
      title=${bound ? `${title} (${bound})` : title}
      @click=${pressOnce(() => toggleLearning(field, learnId))}
    >
      ${signed(sign, isWaiting ? waiting : bound || none)}
    </button>
  `
}

/** The buttons that show, and learn, the key and the MIDI note of a function or cue. */
export const bindingButtons = (
  learnId: string,
  { key, note }: CueTriggerBinding,
  [noKey, noNote]: readonly [string, string],
): TemplateResult[] => [
  learnButton({
    field: 'learningKeyId',
    learnId,
    sign: '⌨',
    bound: key.replace(/^Key/, ''),
    none: noKey,
    waiting: 'Tecla...',
    title: 'Asignar tecla rápida',
  }),
  learnButton({
    field: 'learningMidiId',
    learnId,
    sign: '🎹',
    bound: note === null ? '' : `N${note}`,
    none: noNote,
    waiting: 'Nota...',
    title: 'Asignar nota MIDI',
  }),
]
