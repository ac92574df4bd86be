import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { finder } from '#model/basics/finder'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { textTo } from '#ui/controls/typed'
import type { Desk } from '../shared/desk'
import type { AskedHere } from './asked'

export interface Shown {
  /** Nothing until the desk has answered. */
  snapshot?: RemoteSnapshot
  tap: Desk['tap']
  asked: AskedHere
  desk: Desk
  draw: () => void
}

export type Pane = (shown: Shown) => unknown

const rowWith = (id: string, name: string, isLive: boolean, button: unknown) => html`
  <li class=${classMap({ 'on-air': isLive })} data-id=${id}><span>${name}</span>${button}</li>
`

/** One thing of a list, and the button that puts it on air. */
export const row = (id: string, name: string, isLive: boolean, label: string, press: () => void) =>
  rowWith(id, name, isLive, html`<button @click=${pressOnce(press)}>${label}</button>`)

/** Here the button takes it off again. */
export const switchRow = (id: string, name: string, isLive: boolean, press: () => void) =>
  rowWith(
    id,
    name,
    isLive,
    html`<button ${showsWhether(isLive)} @click=${pressOnce(press)}>${isLive ? '● AIRE' : '▶ Vivo'}</button>`,
  )

/** A field that shortens a list while one types. */
export function search(placeholder: string) {
  let isFound = finder('')
  return {
    field: (draw: () => void) => html`
      <input
        type="search"
        class="field"
        placeholder=${placeholder}
        aria-label=${placeholder}
        @input=${textTo((text) => {
          isFound = finder(text)
          draw()
        })}
      />
    `,
    finds: (...texts: string[]) => isFound(...texts),
  }
}
