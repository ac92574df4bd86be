/*
 * Draws the editor of the clip open in preview: its name and tools, the checks for sound, image,
 * loop and overlay, the sliders and the way it fills the screen. Values are read from
 * state.mediaPvwTransform, and the checks and the fill write back through editClip with just the
 * changed field. The type of the open file decides which controls appear.
 */
import { html, nothing } from 'lit-html'
import { openFile } from '#library/media/open-item'
import { editClip } from '#live/media-preview/edit'
import type { MediaClipSettings, MediaFit } from '#model/media/media-records'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { fold } from '#ui/controls/fold'
import { label, signed } from '#ui/controls/label'
import type { FieldOf } from '#ui/controls/rows'
import { select } from '#ui/controls/select'
import { sectionHead } from '#ui/frame/section-head'
import { placeSliders, placeSummary, speedSlider, volumeSlider } from './clip-sliders'
import { clipTools } from './clip-tools'

/**
 * The field name is both the key read from the state and the key of the change: for loopItem,
 * ticking the box sends { loopItem: true } and leaves the other settings out.
 */
const setting = (field: FieldOf<MediaClipSettings, boolean>, id: string, text: string, title: string) =>
  check({ id, text, title, isOn: state.mediaPvwTransform[field], set: (isOn) => editClip({ [field]: isOn }) })

/**
 * The loop check is left out for what has no length of its own, such as an image or a live source.
 */
const checks = (hasLoop: boolean) => html`
  <div class="clip-checks">
    ${setting('audioEnabled', 'vidAudioEnabledChk', '🔊 Audio', 'Habilitar salida de sonido de este clip')}
    ${setting(
      'visualEnabled',
      'vidVisualEnabledChk',
      '🖼 Imagen',
      'En Videos: destildalo para reproducir sólo su sonido sobre el fondo actual. En Audios: por defecto desactivado (no pisa la imagen activa); si lo tildás fuerza pantalla a negro.',
    )}
    ${hasLoop ? setting('loopItem', 'vidLoopItemChk', '🔁 Loop', 'Repetir en bucle continuo') : nothing}
    ${setting(
      'pinAsOverlay',
      'vidPinAsOverlayChk',
      '📌 Fijar{ Overlay}',
      'Fijar como Overlay: mantiene esta imagen arriba aunque cambies de Loop, Canción, Video o Presentación',
    )}
  </div>
`

const fits: readonly (readonly [MediaFit, string])[] = [
  ['contain', 'Ajustar Original (Contain)'],
  ['blur_mirror', '✨ Rellenar Fondo Blur Espejado (Verticales)'],
  ['cover', 'Rellenar Recortando (Cover)'],
  ['stretch', 'Estirar a Pantalla Completa'],
]

const fitSelect = () => html`
  <label class="clip-fit">
    <span>${label('🖼 Relleno')}</span>
    ${select({
      id: 'vidFitModeSelect',
      options: fits,
      chosen: state.mediaPvwTransform.fitMode,
      choose: (fitMode) => editClip({ fitMode }),
    })}
  </label>
`

/**
 * Needs a sign for each media type, since the head looks it up by the type of the open clip.
 */
const signs = { audio: '🎵', image: '🖼', video: '🎛', live: '🎛' }

/** How the open clip stands in the picture and how it plays. */
export function clipEditor() {
  // With nothing open the type falls back to video, so the loop check and the speed slider are
  // still drawn, while the head shows a general title and no tools. An image gets neither loop nor
  // speed, and an audio clip gets both.
  const open = openFile()
  const type = open?.mediaType ?? 'video'
  const hasTime = type === 'video' || type === 'audio'
  return html`
    ${sectionHead(open ? signed(signs[type], `Editando: ${open.name}`) : '🎛 Propiedades de la Fuente', open ? clipTools() : nothing)}
    ${checks(hasTime)}
    <div class="clip-sliders">${volumeSlider()} ${hasTime ? speedSlider() : nothing}</div>
    ${fitSelect()}
    ${fold(
      { key: 'zolvavj_clip_place', title: '📐 Posición, escala y rotación:', summary: placeSummary() },
      html`<div class="clip-sliders">${placeSliders()}</div>`,
    )}
  `
}
