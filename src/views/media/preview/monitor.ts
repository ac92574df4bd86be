/*
 * Shows what is open in the preview in two layers that are refreshed in different ways. The
 * template of previewMonitor draws the caption, buttons and warnings from state, while paint is
 * given to the frame loop and fills the canvas and the level bar. Both read the same open file,
 * preview player and preview camera, so they agree on what is shown.
 */
import { html, nothing } from 'lit-html'
import type { Ctx } from '#draw/drawing'
import { isLoaded } from '#draw/pictures'
import { openFile } from '#library/media/open-item'
import { addPainter } from '#live/frames/frame-loop'
import { cueSound } from '#live/media/sound-way'
import { isOpenDeleted } from '#live/media-preview/open'
import { hasFile, playOrPausePreview, previewCamera, previewPlayer, restartPreview } from '#live/media-preview/player'
import { isClipPrepared } from '#live/media-preview/prepared-last'
import { drawMediaVideoWithFit } from '#scene/media-fit'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { monitorSize } from '#ui/frame/monitor-size'
import { drawTrack } from './draw-track'
import { trimBadge } from './trim-badge'

function paint(ctx: Ctx, w: number, h: number, time: number): void {
  const open = openFile()
  // The order matters: an opened still picture comes first, then a camera that has a stream, and
  // the file player is what remains.
  const picture = state.previewImageEl ?? (previewCamera.srcObject ? previewCamera : previewPlayer)
  if (open?.mediaType === 'audio') {
    drawTrack(ctx, w, h, { name: open.name, time, isPlaying: !previewPlayer.paused })
  } else {
    ctx.fillStyle = '#07090f'
    ctx.fillRect(0, 0, w, h)
    // With nothing open the dark ground painted above stays as it is, so no earlier frame is left
    // on the canvas.
    if (open) drawMediaVideoWithFit(ctx, w, h, picture, state.mediaPvwTransform)
  }
  // Chosen apart from the picture above, because a still picture is no source of sound. The level
  // comes from the camera while it has a stream, otherwise from the player.
  const player = previewCamera.srcObject ? previewCamera : previewPlayer
  // Written straight to the element, so the bar can move with each painted frame without drawing
  // the template again. The element belongs to previewMonitor and must be in the page when paint
  // runs.
  element('pvwVuFill').style.width = `${cueSound.level(player)}%`
}

/**
 * Registers paint for the home view by the id of the canvas, which has to match the one in
 * previewMonitor.
 */
export const showMonitor = (): void =>
  addPainter({ view: 'home', canvas: 'mediaPvwRenderCanvas', size: () => monitorSize(768, 240), paint })

const typeNames = { video: 'VIDEO', image: 'IMAGE', audio: 'AUDIO', live: 'LIVE' }

/**
 * With no open file there are two cases: the one that was open has been deleted, or nothing was
 * opened yet. A file without a media type is captioned as VIDEO, and one without a folder as
 * General.
 */
function caption() {
  const open = openFile()
  if (!open && isOpenDeleted()) return html`<span>Asset eliminado</span>`
  if (!open) return html`<span>Hacé clic en cualquier video abajo para abrirlo en Previo (sin auto-play)</span>`
  const text = `${open.name} [${open.folder || 'General'}]`
  return html`<b>Previo (${typeNames[open.mediaType ?? 'video']}):</b><span title=${text}>${text}</span>`
}

/**
 * A live signal has no end, so the loop flag is left out for it and LIVE stands in its place.
 */
function flags(): string {
  const { audioEnabled, loopItem } = state.mediaPvwTransform
  const sound = audioEnabled ? '🔊 ON' : '🔇 MUTE'
  return previewCamera.srcObject ? `🔴 LIVE · ${sound}` : `${sound} · ${loopItem ? '🔁 LOOP' : '1x'}`
}

/**
 * A picture still loading is not broken: it counts as such once the browser has finished with it
 * and there is nothing usable. A player error counts just while a file is open, so an error
 * without a file raises no warning.
 */
function isBroken(): boolean {
  const { previewImageEl: picture } = state
  return picture ? picture.complete && !isLoaded(picture) : hasFile() && previewPlayer.error !== null
}

const playOrPause = pressOnce(playOrPausePreview)

/** What is open, with its level and how it plays. */
export const previewMonitor = () => html`
  <figure class="monitor ${isClipPrepared() ? 'prepared' : ''}">
    <figcaption class="one-line" id="mediaNowPlayingLabel">${caption()}</figcaption>
    <div class="media-picture">
      <canvas id="mediaPvwRenderCanvas" title="SPACE = PLAY/PAUSA"></canvas>
      ${isBroken() ? html`<p class="media-fault" role="alert">⚠ No se puede abrir este archivo.</p>` : nothing}
      ${trimBadge()}
      <div class="media-hud" id="pvwVidHudBar">
        <button
          class="btn small square"
          id="hudPvwRestartBtn"
          title="Reiniciar desde In"
          ?hidden=${!hasFile()}
          @click=${restartPreview}
        >
          ⏮
        </button>
        <button class="btn small square" id="hudPvwPlayBtn" title="Play / Pausa" ?hidden=${!hasFile()} @click=${playOrPause}>
          ${previewPlayer.paused ? '▶' : '⏸'}
        </button>
        <span class="level"><i id="pvwVuFill"></i></span>
        <span id="hudPvwFlags">${flags()}</span>
      </div>
    </div>
  </figure>
`
