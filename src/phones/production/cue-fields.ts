/*
 * Draws the time inputs that the add and edit forms share, and reads a whole form back into a
 * typed block. The two halves meet in the input names, so a name changed in one has to change in
 * the other.
 */
import { html } from 'lit-html'
import type { TypedCue } from '#model/production/rundown-operations'

interface FirstValues {
  hours: number
  minutes: number
  seconds: number
  isFixed?: boolean
  time?: string
}

const part = (name: keyof FirstValues, title: string, sign: string, value: number, most: number) => html`
  <label class="part">
    <input class="field" type="number" name=${name} min="0" max=${most} value=${value} aria-label=${title} />${sign}
  </label>
`

/** The times of a block, for forms. They start with these values and are the form's own from then on. */
export function timeFields(
  { hours, minutes, seconds, isFixed = false, time = '' }: FirstValues,
  usualTime: () => string,
) {
  const fillTime = ({ target }: Event) => {
    const box = target as HTMLInputElement
    const field = box.form?.elements.namedItem('time') as HTMLInputElement
    // Fills an empty time only, so one that was typed before survives unticking and ticking. The
    // usual time is asked for at the tick, not when the form was drawn.
    if (box.checked) field.value ||= usualTime()
  }
  return html`
    <span class="line">
      ${part('hours', 'Horas', 'h', hours, 99)} ${part('minutes', 'Minutos', 'm', minutes, 59)}
      ${part('seconds', 'Segundos', 's', seconds, 59)}
    </span>
    <span class="line fixed">
      <label class="check"><input type="checkbox" name="isFixed" ?checked=${isFixed} @change=${fillTime} />Hora fija</label>
      <input class="field" type="time" step="1" name="time" value=${time} aria-label="Hora fija" />
    </span>
  `
}

/**
 * Numbers stay strings here, and a missing field becomes an empty one. FormData leaves out an
 * unticked box, so its mere presence means a fixed time.
 */
export function readCue(form: HTMLFormElement): TypedCue {
  const fields = new FormData(form)
  const text = (name: keyof TypedCue) => String(fields.get(name) ?? '')
  return {
    title: text('title'),
    hours: text('hours'),
    minutes: text('minutes'),
    seconds: text('seconds'),
    isFixed: fields.has('isFixed'),
    time: text('time'),
  }
}
