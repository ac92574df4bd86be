import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { clamp } from '#model/basics/arithmetic'
import type { Timed } from '#model/notices/hide-by-time'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { type Control, controls } from '#ui/controls/rows'
import { textTo, typed } from '#ui/controls/typed'

/** Puts a notice on air or takes it off, as it says: two people who press it at once want the same. */
export const airSwitch = (id: string, isOnAir: boolean, put: (isOn: boolean) => void): TemplateResult => html`
  <button
    class=${classMap({ btn: true, 'air-switch': true, 'on-air': isOnAir })}
    id=${id}
    aria-pressed=${isOnAir}
    ${showsWhether(isOnAir)}
    @click=${pressOnce(() => put(!isOnAir))}
  >
    <i></i>${isOnAir ? '● EN PANTALLA' : 'OCULTO'}
  </button>
`

interface Field {
  id: string
  name: string
  value: string
  placeholder?: string
  look?: string
  set: (text: string) => void
}

/** A text that counts with every letter. */
export const textField = ({ id, name, value, placeholder = '', look = '', set }: Field): TemplateResult => html`
  <input
    class="field ${look}"
    id=${id}
    aria-label=${name}
    placeholder=${placeholder}
    autocomplete="off"
    .value=${typed(value)}
    @input=${textTo(set)}
  />
`

interface Leaving {
  /** Of the box and of the number beside it. */
  ids: readonly [string, string]
  text: string
  least: number
  most: number
  usual: number
}

/** Whether a notice leaves by itself, and after how many seconds. */
export function leavingControls(
  { ids, text, least, most, usual }: Leaving,
  notice: Timed,
  edit: (changes: Partial<Timed>) => void,
): TemplateResult[] {
  const rows: Control<Timed>[] = [
    { kind: 'check', id: ids[0], field: 'autoHide', text },
    {
      kind: 'number',
      id: ids[1],
      field: 'autoHideSec',
      text: '',
      title: 'Segundos en pantalla',
      range: [least, most, 1],
      usual: 15,
      zeroIsMissing: true,
      emptied: usual,
      read: (seconds) => clamp(Math.trunc(seconds) || usual, least, most),
    },
  ]
  return controls(rows, notice, { drag: edit })
}

/** A small text that is pressed, and a mark that removes it. */
export const removableChip = (
  words: unknown,
  title: string,
  use: () => void,
  remove: () => void,
): TemplateResult => html`
  <span class="chip" data-id=${title}>
    <button class="pill" title=${title} @click=${use}>${words}</button>
    <button class="btn quiet square small" title="Eliminar" aria-label="Eliminar: ${title}" @click=${pressOnce(remove)}>✕</button>
  </span>
`
