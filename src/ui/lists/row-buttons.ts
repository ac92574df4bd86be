import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { pressOnce, showsWhether } from '#ui/controls/press-once'

/** A small button of a row, which its title explains. */
export const rowTool = (sign: string, title: string, run: () => void): TemplateResult => html`
  <button class="btn quiet square small" title=${title} aria-label=${title} @click=${run}>${sign}</button>
`

/** Puts what a row names on air, or off. What still loads says so. */
export function launchButton(isOnAir: boolean, launch: () => void, isOnItsWay = false): TemplateResult {
  const title = isOnAir ? '● AIRE' : isOnItsWay ? '⏳ Cargando…' : '▶ Vivo'
  return html`
    <button
      class=${classMap({ btn: true, small: true, square: true, launch: true, 'on-air': isOnAir })}
      title=${title}
      aria-label=${title}
      ${showsWhether(isOnAir)}
      @click=${pressOnce(launch)}
    >
      ${title.slice(0, 1)}
    </button>
  `
}
