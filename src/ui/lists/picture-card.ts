import { html, nothing, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { label } from '#ui/controls/label'

/** A button on the picture; it shows while the card is in use. */
export interface CardButton {
  /** Names the button on the page. */
  act: string
  icon: string
  title: string
  isOn?: boolean
  run: (event: Event) => void
}

/** A card for whatever is picked by its looks: a scene, a clip, a slide, a text style. */
export interface PictureCard {
  id: string
  name: string
  /** A canvas, picture or video. */
  picture: unknown
  /** What it is doing, in a word or two, in the colour of its state. */
  badge?: string
  /** What a click does, or what kind of thing it is. */
  hint?: string
  /** What else is said of it, each on its own. */
  hints?: readonly string[]
  buttons?: readonly CardButton[]
  /** What it is and does, for whoever points at it. */
  tip?: string
  /** The name with more than its text. */
  title?: TemplateResult
  /** Under the name. What can be pressed there has the class `in-use`, and what takes its place meanwhile `at-rest`. */
  line?: TemplateResult | string
  /** The desk's states, and marks of this grid alone. */
  marks?: Record<string, boolean>
  /** It can't be dragged to another place. */
  isFixed?: boolean
}

const button = ({ act, icon, title, isOn, run }: CardButton) => html`
  <button class=${classMap({ active: Boolean(isOn) })} data-act=${act} title=${title} aria-label=${title} @click=${run}>
    ${icon}
  </button>
`

export const pictureCard = ({
  id,
  name,
  picture,
  badge,
  hint,
  hints = hint ? [hint] : [],
  buttons,
  tip,
  title,
  line,
  marks,
  isFixed,
}: PictureCard) => html`
  <article
    class=${classMap({ 'picture-card': true, ...marks })}
    data-id=${id}
    draggable=${isFixed ? 'false' : 'true'}
    tabindex="-1"
    aria-label=${name}
    title=${tip ?? nothing}
  >
    <div class="card-picture">
      ${picture}
      <div class="card-badges">${badge ? html`<b>${label(badge)}</b>` : ''}${hints.map((text) => html`<span>${label(text)}</span>`)}</div>
      <div class="card-actions">${buttons?.map(button)}</div>
    </div>
    <h3 class="card-name" title=${tip ?? name}>${title ?? name}</h3>
    <div class="card-line">${line}</div>
  </article>
`
