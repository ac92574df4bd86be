import { html, nothing, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { guard } from 'lit-html/directives/guard.js'
import { ref } from 'lit-html/directives/ref.js'
import { getLinkedBgForOverlay } from '#library/scenes/layer-links'
import type { ScenePreset } from '#model/scene'
import { monitorSize } from '#screens/home/monitors'
import { showThumbnail, type Thumbnail } from '#ui/thumbnails'

/** A button on a card. */
export interface CardButton {
  /** Names the button on the page. */
  act: string
  icon: string
  title: string
  run: (scene: ScenePreset) => void
}

/** What the cards of one grid have in common, and what tells them apart from click to click. */
export interface CardLook {
  marks: Record<string, boolean>
  /** What the card is, in a word that always shows. */
  badge?: string
  /** What it does, told beside the badge while the card is in use. */
  hint?: string
  buttons: readonly CardButton[]
  /** What stands under the name. */
  caption: (scene: ScenePreset) => TemplateResult
}

/** What a card shows of its scene; an overlay stands over its linked background. */
export const thumbnailOf = (scene: ScenePreset): Thumbnail =>
  scene.isOverlay ? { scene, time: 1.8, background: getLinkedBgForOverlay(scene.id) } : { scene, time: 1.5 }

const buttonOf = (scene: ScenePreset, { act, icon, title }: CardButton) => html`
  <button
    class=${classMap({ 'fav-active': act === 'fav' && Boolean(scene.favorite) })}
    data-act=${act}
    title=${title}
    aria-label=${title}
    tabindex="-1"
  >
    ${icon}
  </button>
`

const face = (thumbnail: Thumbnail, [width, height]: [number, number], { badge, hint, buttons, caption }: CardLook) => {
  const { scene, background } = thumbnail
  const show = (canvas?: Element) => canvas && showThumbnail(canvas as HTMLCanvasElement, thumbnail)
  const name = background ? html`🔗 ${scene.name} <small>(${background.name})</small>` : scene.name
  return html`
    <div class="card-picture">
      <canvas width=${width} height=${height} ${ref(show)}></canvas>
      <div class="card-actions">${buttons.map((button) => buttonOf(scene, button))}</div>
      <span class=${classMap({ 'card-badge': true, 'is-hint': !badge })}>
        ${badge} ${hint ? html`<span class="is-hint">${hint}</span>` : ''}
      </span>
    </div>
    <h3 class="card-name" title=${background ? `${scene.name} (${background.name})` : scene.name}>${name}</h3>
    ${caption(scene)}
  `
}

/** A click changes the marks of hundreds of cards, and the face of two. What a card does is the business of its grid. */
export function card(scene: ScenePreset, isShown: boolean, look: CardLook): TemplateResult {
  const thumbnail = thumbnailOf(scene)
  const size = monitorSize(320, 120)
  return html`
    <article
      class=${classMap({ 'preset-card': true, 'pinned-empty': Boolean(scene.isPinnedEmpty), ...look.marks })}
      data-pcard-id=${scene.isPinnedEmpty ? nothing : scene.id}
      draggable=${scene.isPinnedEmpty ? 'false' : 'true'}
      tabindex="-1"
      aria-label=${scene.name}
      ?hidden=${!isShown}
    >
      ${guard([scene, thumbnail.background, look.badge, size[1]], () => face(thumbnail, size, look))}
    </article>
  `
}
