/*
 * Draws the row of buttons that play and stop the preview, choose the stream mode and send the
 * open media to the air. Texts and looks are worked out at each drawing from the open file, the
 * player and what is on air, and nothing is kept here between drawings.
 */
import { html } from 'lit-html'
import { openFile } from '#library/media/open-item'
import { isMediaOnAir } from '#live/media/is-on-air'
import { playOrPausePreview, previewPlayer, stopPreview } from '#live/media-preview/player'
import { isClipPrepared } from '#live/media-preview/prepared-last'
import type { MediaType } from '#model/media/media-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { label, titleOf } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { streamModeMenu } from '#ui/controls/stream-mode-choice'

/**
 * The kind is asked before the player, because a still picture and a live signal are not played
 * and keep their text whatever the player does. With nothing open the text is that of a video.
 */
function playLabel(type?: MediaType): string {
  if (type === 'image') return '🖼 {Imagen Fija}'
  if (type === 'live') return '📹 {Señal en Vivo}'
  if (!previewPlayer.paused) return '⏸ {Pausa Previo}'
  return type === 'audio' ? '▶ {Escuchar Previo}' : '▶ {Play Previo}'
}

/**
 * The first text is for when the media is on air, the second for when it is not. The Record type
 * demands a pair for each MediaType, so a new kind will not compile without its texts.
 */
const airLabels: Record<MediaType, readonly [on: string, off: string]> = {
  live: ['📹 {FUENTE }EN VIVO: ON', '🔴 Lanzar{ Fuente} a VIVO{: OFF}'],
  audio: ['🎵 {AUDIO }SOBRE LOOP: ON', '🎵 Sonar sobre Loop{: OFF}'],
  image: ['🖼 {IMAGEN }EN VIVO: ON', '🔴 Lanzar{ Imagen} a VIVO{: OFF}'],
  video: ['🔴 {VIDEO }EN VIVO: ON', '🔴 Lanzar a VIVO{: OFF}'],
}

const playOrPause = pressOnce(playOrPausePreview)
/**
 * pressedHere() is called inside the handler, so it is asked at the press and not when the module
 * loads.
 */
const sendToAir = pressOnce(() => actions.sendOpenMediaToAir?.(pressedHere()))

/** Plays what is open for the operator alone, and sends it to the hall. */
export function transport() {
  const open = openFile()
  const type = open?.mediaType
  // isMediaOnAir is asked just for an open file. With none open the button takes the video's off
  // text.
  const isOnAir = open !== undefined && isMediaOnAir(open)
  const play = playLabel(type)
  const [on, off] = airLabels[type ?? 'video']
  // On air comes before ready in the button's class, so a prepared clip that is already on air
  // looks on air.
  return html`
    <button class="btn" id="vidPlayPauseBtn" title="${titleOf(play)} (Space)" @click=${playOrPause}>
      ${label(play)}
    </button>
    <button class="btn" id="vidStopBtn" title="Stop (volver al In)" @click=${stopPreview}>${label('⏹ {Stop}')}</button>
    ${streamModeMenu('media')}
    <button class="btn to-air ${isOnAir ? 'on-air' : isClipPrepared() ? 'ready' : ''}" id="vidSendToAirBtn" @click=${sendToAir}>
      ${label(isOnAir ? on : off)}
    </button>
  `
}
