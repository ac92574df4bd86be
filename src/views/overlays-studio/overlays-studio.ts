/*
 * Lays out the overlay studio: the list at the side, two monitors and the stream form in the
 * centre, the air button and the inspector below. No part is handed the selected overlay; the
 * monitors and the button ask for it whenever they paint or draw, and so follow the same
 * selection. mountOverlaysStudio readies that selection, renders the empty containers and then
 * fills them, an order it needs because the containers are found by their ids.
 */
import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { getOrEnsureSelectedOverlayScene, readySelectedOverlay } from '#live/editor/edit-overlay'
import { drawOverlayInHall, drawOverlayOnStream } from '#program/overlay-preview'
import { actions } from '#state/actions'
import { on } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { monitorSize } from '#ui/frame/monitor-size'
import { monitorColumn } from '#ui/frame/monitors'
import type { WorkspacePlaces } from '#ui/frame/workspace'
import { inspector } from './inspector'
import { isOverlayOnAir, mountOverlayList } from './overlay-list'
import './overlays-studio.css'
import { streamForm } from './stream-form'

const topics = ['presets', 'editor', 'overlays', 'stream'] as const

/** Red while an audience sees each change, green while it waits. */
function airState() {
  const overlay = getOrEnsureSelectedOverlayScene()
  if (!overlay) return ''
  // Asked before the master switch, so an overlay that is not launched counts as prepared even
  // while all overlays are switched off.
  if (!isOverlayOnAir(overlay)) return 'prepared'
  // Launched but switched off by the master gives no mark: no audience sees it, yet it does not
  // wait for its launch either.
  return state.masterOverlaysEnabled ? 'on-air' : ''
}

const hall = monitorColumn({
  id: 'ovHallMonitor',
  view: 'editor',
  topics,
  monitors: [
    {
      canvas: 'ovStudioMainCanvas',
      caption: () => label('🖥 1. VISTA EN PANTALLA PRINCIPAL{ (AUDITORIO)}'),
      state: airState,
      size: () => monitorSize(960, 360),
      // The overlay is fetched within each painting, so the monitor follows the selection without
      // being mounted again.
      paint: (ctx, w, h, time) => drawOverlayInHall(ctx, w, h, state, time, getOrEnsureSelectedOverlayScene()),
    },
  ],
})

const stream = monitorColumn({
  id: 'ovStreamMonitor',
  view: 'editor',
  topics,
  monitors: [
    {
      canvas: 'ovStudioStreamCanvas',
      caption: () => label('📡 2. VISTA EN SALIDA STREAM{ (MISMA INFO ADAPTADA)}'),
      // Fixed at 16 to 9, whereas the hall monitor takes its size from monitorSize.
      size: () => [640, 360],
      // The large picture comes first.
      pause: 100,
      paint: (ctx, w, h, time) => drawOverlayOnStream(ctx, w, h, state, time, getOrEnsureSelectedOverlayScene()),
    },
  ],
})

/** Sends what the large picture shows. */
function airButton() {
  const overlay = getOrEnsureSelectedOverlayScene()
  if (!overlay) return nothing
  // Text and colour follow the launch alone. With the master switch off, the button of a launched
  // overlay still offers to switch it off.
  const isOnAir = isOverlayOnAir(overlay)
  return html`
    <button
      class=${classMap({ take: true, 'ready-green': !isOnAir })}
      id="ovStudioToggleLiveBtn"
      @click=${pressOnce(() => actions.toggleOverlay?.(pressedHere(), overlay.id, { keepsBackground: true }))}
    >
      ${isOnAir ? '🔴 EN AIRE (Clic para Apagar)' : '⚪ Lanzar este Overlay en VIVO'}
    </button>
  `
}

/** Texts and countdowns that lie over the program, in the hall and on the stream. */
export function mountOverlaysStudio({ side, centre, below }: WorkspacePlaces): void {
  // Before anything here is drawn
  on(['view', 'presets'], () => {
    // View and preset changes are also raised while another part of the app is open; without this
    // test an overlay would be readied although the studio is not shown.
    if (state.activeView === 'editor' && state.activeEditorMainSubTab === 'overlays') readySelectedOverlay()
  })
  // The handler above runs only at the next event, but the first drawing below already needs a
  // ready overlay.
  readySelectedOverlay()

  mountOverlayList(side)
  render(
    html`
      <div id="ovHall"></div>
      <div id="ovStreamRow">
        <div id="ovStream"></div>
        <section class="sheet" id="ovStreamForm"></section>
      </div>
    `,
    centre,
  )
  render(html`<div id="ovAirButton"></div><div class="sheet" id="ovInspector"></div>`, below)
  hall.mount(element('ovHall'))
  stream.mount(element('ovStream'))
  keepDrawn(element('ovStreamForm'), topics, streamForm)
  keepDrawn(element('ovAirButton'), topics, airButton)
  keepDrawn(element('ovInspector'), topics, inspector)
}
