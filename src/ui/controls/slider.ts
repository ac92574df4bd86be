import { html, type TemplateResult } from 'lit-html'
import { label, titleOf } from './label'

interface Slider {
  id: string
  text: string
  /** What it does, where its name does not tell. */
  title?: string
  least: number
  most: number
  step: number
  value: number
  /** The value as people read it. */
  shown: string
  /** The id of where it stands. */
  shownId?: string
  /** With every step. */
  slide: (value: number) => void
  /** When the knob is let go. */
  set?: (value: number) => void
  hidden?: boolean
  look?: string
}

/** A slider between its name and its value. */
export const slider = ({
  id,
  text,
  title = titleOf(text) ?? text,
  least,
  most,
  step,
  value,
  shown,
  shownId,
  slide,
  set,
  hidden,
  look = '',
}: Slider): TemplateResult => html`
  <label class=${`slider-row${look}`} ?hidden=${hidden}>
    <span class="slider-name" title=${title}>${label(text)}</span>
    <input
      type="range"
      id=${id}
      min=${least}
      max=${most}
      step=${step}
      .value=${String(value)}
      @input=${({ target }: Event) => slide((target as HTMLInputElement).valueAsNumber)}
      @change=${({ target }: Event) => set?.((target as HTMLInputElement).valueAsNumber)}
    />
    <output id=${shownId ?? `${id}Value`}>${shown}</output>
  </label>
`
