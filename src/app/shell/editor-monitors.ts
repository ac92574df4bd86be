/*
 * Describes two small monitors for the editor view: one shows the program, the other either the
 * preview scene or the program tagged as the stream. The second one calls `beside` anew for its
 * state, caption, hud and picture, so it follows the open tab without being built again.
 */
import { html } from 'lit-html'
import { hasUnsavedChanges } from '#live/editor/edit-scene'
import { comingScene } from '#live/switcher/take'
import { sceneTitle } from '#model/scenes/scene-title'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderSceneToContext } from '#scene/render-scene'
import { state } from '#state/state'
import { programCaption } from '#ui/frame/monitor-caption'
import { monitorSize } from '#ui/frame/monitor-size'
import { type Monitor, monitorPair } from '#ui/frame/monitors'

const size = () => monitorSize(384, 120)
/** Five pictures a second: the machine belongs to the large picture. */
const pause = 200

/**
 * Without a coming scene this is false, and the monitor gets no mark.
 */
const isPreviewWaiting = (): boolean => comingScene()?.isPrepared ?? false

const program: Monitor = {
  canvas: 'editorPgmCanvas',
  state: () => 'on-air',
  caption: () => programCaption('● VIVO'),
  size,
  pause,
  paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time),
}

/** The program, and beside it what counts for the open tab. */
export const editorMonitors = (beside: () => 'preview' | 'stream') =>
  monitorPair({
    id: 'editorMonitors',
    view: 'editor',
    monitors: [
      program,
      {
        canvas: 'editorBesideCanvas',
        // The mark belongs to the preview alone; while the stream is shown, a prepared scene
        // leaves it empty.
        state: () => (beside() === 'preview' && isPreviewWaiting() ? 'prepared' : ''),
        caption: () =>
          beside() === 'preview'
            ? html`<b>PREVIO</b><span>${sceneTitle(state.previewScene)}</span>`
            : html`<b>📡 STREAM</b>`,
        size,
        pause,
        hud: () =>
          beside() === 'preview' && hasUnsavedChanges() ? html`<p class="unsaved">Sin tus últimos cambios</p>` : '',
        paint(ctx, w, h, time) {
          // The scene is read from the state at each painting, so a newly chosen one appears with
          // the next picture.
          if (beside() === 'preview') renderSceneToContext(ctx, w, h, state.previewScene, time, { withNotes: true })
          else drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' })
        },
      },
    ],
    topics: ['preview', 'onAir', 'logo', 'setup', 'presets', 'decks', 'playlist', 'worship'],
  })
