/*
 * Draws the list of overlays with a switch in each row, and holds the test for being on air that
 * the studio's button and monitor use too. mountOverlayList renders the frame first and then gives
 * the empty list element to cardGrid, together with the items, the row template and the topics.
 * Which row is selected or on air is read from the shared state at each drawing.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { overlays } from '#library/scenes/library'
import { createOverlay, getOrEnsureSelectedOverlayScene, selectOverlay } from '#live/editor/edit-overlay'
import { shortened } from '#model/basics/shortened'
import { streamFormOf } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'

const forms: Partial<Record<string, string>> = { corner_badge: 'Pastilla', full: 'Pleno', main_only: 'Solo Princ.' }

/**
 * The name of a theme with this id comes first, shortened with a limit of 16. The fixed labels
 * count only when no theme has the id: 'full' then reads 'Pleno', and an id found in neither place
 * reads 'Zócalo'.
 */
function streamLabel(overlay: ScenePreset): string {
  const form = streamFormOf(overlay)
  const theme = state.streamTextThemes.find(({ id }) => id === form)
  return theme ? shortened(theme.name, 16) : (forms[form] ?? 'Zócalo')
}

export const isOverlayOnAir = ({ id }: ScenePreset): boolean => state.activeOverlayIds.includes(id)

/** Marks what is on air; while all overlays are switched off, what would be. */
const airMarks = (overlay: ScenePreset) => ({
  'on-air': isOverlayOnAir(overlay) && state.masterOverlaysEnabled,
  muted: isOverlayOnAir(overlay) && !state.masterOverlaysEnabled,
})

/**
 * The dot, the button's text and aria-pressed follow activeOverlayIds alone, while the classes
 * also heed the master switch. With that switch off, a launched overlay still reads 'ON' but is
 * marked as muted.
 */
function row(overlay: ScenePreset) {
  const { id, name } = overlay
  const isOnAir = isOverlayOnAir(overlay)
  return html`
    <article
      class=${classMap({ row: true, selected: id === getOrEnsureSelectedOverlayScene()?.id, ...airMarks(overlay) })}
      data-id=${id}
      draggable="false"
      tabindex="-1"
      aria-label=${name}
    >
      <div class="two-lines">
        <b title=${name}>${isOnAir ? '🔴 ' : ''}${name}</b>
        <small><span class="long">Principal: Pleno · </span>Stream: ${streamLabel(overlay)}</small>
      </div>
      <button
        class=${classMap({ btn: true, small: true, ...airMarks(overlay) })}
        title=${isOnAir ? 'Apagar' : 'Lanzar en VIVO'}
        aria-pressed=${isOnAir}
        @click=${pressOnce(() => actions.toggleOverlay?.(pressedHere(), overlay.id, { keepsBackground: true }))}
      >
        ${isOnAir ? 'ON' : 'Aire'}
      </button>
    </article>
  `
}

/**
 * For gestures that change nothing in this list: double click, menu and move.
 */
const stays = () => undefined

/** All overlays, each with its switch. */
export function mountOverlayList(root: HTMLElement): void {
  render(
    html`
      ${sectionHead(
        '💬 Mis Overlays{ & Contadores}',
        html`<button class="btn small" id="ovStudioNewBtn" @click=${pressOnce(createOverlay)}>${label('+ Nuevo{ Overlay}')}</button>`,
      )}
      <div class="card-grid rows" id="ovStudioList"></div>
      <p class="remark">La misma información se proyecta en la pantalla principal y se adapta en la salida stream.</p>
    `,
    root,
  )
  // Has to follow the render above, which creates the element that is looked up here by its id.
  cardGrid(element('ovStudioList'), ['presets', 'overlays', 'stream', 'editor', 'view'], {
    items: overlays,
    card: row,
    empty: () => emptyState('No hay Overlays todavía.'),
    click: selectOverlay,
    doubleClick: stays,
    openMenu: stays,
    move: stays,
    // A function, so the grid can ask for the selection anew instead of keeping the one from
    // mounting.
    current: () => getOrEnsureSelectedOverlayScene()?.id,
  })
}
