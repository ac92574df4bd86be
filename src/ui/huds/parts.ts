import './huds.css'
import { html, noChange, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { label } from '#ui/controls/label'

interface HudButton {
  id: string
  text: string
  title: string
  press: (event: Event) => void
  isLit?: boolean
}

/** One of the small buttons over a picture. */
export const hudButton = ({ id, text, title, press, isLit = false }: HudButton): TemplateResult => html`
  <button class=${classMap({ 'hud-button': true, active: isLit })} id=${id} title=${title} aria-label=${title} aria-pressed=${isLit} @click=${press}>
    ${label(text)}
  </button>
`

/** How loud it is, 0 to 100. */
export const levelMeter = (id: string, level: number): TemplateResult => html`
  <span class="level" title="Nivel"><i id=${id} style="width:${level}%"></i></span>
`

interface Progress {
  /** Followed by Fill and Input. */
  id: string
  title: string
  /** 0 to 100. */
  progress: number
  step: number
  isUrgent?: boolean
  scrub: (percent: number) => void
}

/** How far it has come, and where to take it. While a hand holds the handle, the time does not. */
export function progressBar({ id, title, progress, step, isUrgent = false, scrub }: Progress): TemplateResult {
  const inputId = `${id}Input`
  const percent = progress.toFixed(1)
  return html`
    <div class=${classMap({ 'hud-progress': true, urgent: isUrgent })} id="${id}Wrap">
      <i id="${id}Fill" style="width:${percent}%"></i>
      <input
        type="range"
        id=${inputId}
        min="0"
        max="100"
        step=${step}
        title=${title}
        aria-label=${title}
        .value=${document.activeElement?.id === inputId ? noChange : percent}
        @input=${({ target }: Event) => scrub((target as HTMLInputElement).valueAsNumber)}
        @pointerup=${({ target }: Event) => (target as HTMLInputElement).blur()}
      />
    </div>
  `
}
