/*
 * Draws a foldable section: a head with title, count, tools and a card width slider, then an empty
 * grid and an optional bar. Folding is kept under the section's storage key, and a change raises
 * the catalogue topic so that the head is drawn again from it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { raise } from '#state/hub'
import { isFolded, setFolded } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { textTo } from '#ui/controls/typed'
import { element } from '#ui/frame/element'

/** One of the two halves of the catalogue, under a head that folds it away. */
export interface Section {
  id: string
  toggleId: string
  /**
   * Two sections with the same key would fold together.
   */
  storageKey: string
  title: string
  countId: string
  /**
   * This id is given to the grid element and used by the slider to find it again.
   */
  grid: string
  /**
   * Widths in pixels. The lower end is fixed at 110 and the step at 10, so a most of 260 gives 16
   * positions.
   */
  slider: { id: string; label: string; start: number; most: number }
}

function toggle({ storageKey }: Section): void {
  setFolded(storageKey, !isFolded(storageKey))
  raise('catalogue')
}

/**
 * The width is set as a style on the grid element itself and is not kept in state. The start value
 * does not change between draws, so lit-html leaves a moved slider where it is.
 */
const cardWidth = ({ grid, slider: { id, label: text, start, most } }: Section) => html`
  <label class="card-width">
    <span>${label(text)}</span>
    <input
      type="range"
      id=${id}
      min="110"
      max=${most}
      step="10"
      value=${start}
      @input=${textTo((text) => {
        element(grid).style.setProperty('--card-width', `${text}px`)
        raise('catalogue')
      })}
    />
  </label>
`

/**
 * The grid element has no binding inside, so drawing the section again leaves the cards placed in
 * it untouched.
 */
export const catalogueSection = (section: Section, count: string, tools: unknown, bar?: unknown) => html`
  <section class=${classMap({ 'catalogue-section': true, 'is-collapsed': isFolded(section.storageKey) })} id=${section.id}>
    <header class="section-head">
      <button
        class="section-toggle"
        id=${section.toggleId}
        aria-expanded=${!isFolded(section.storageKey)}
        @click=${() => toggle(section)}
      >
        <i>${isFolded(section.storageKey) ? '▸' : '▾'}</i>
        <h2>${label(section.title)}</h2>
      </button>
      <span class="section-count" id=${section.countId} title=${count}>${count}</span>
      ${tools} ${cardWidth(section)}
    </header>
    <div class="card-grid" id=${section.grid}></div>
    ${bar}
  </section>
`
