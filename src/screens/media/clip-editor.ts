/*
 * Draws the panel that edits the open clip: checks, sliders, fit and the fold for its place in the
 * picture. The values on show come from state.mediaPvwTransform at each drawing, and nearly every
 * control sends its one changed field back through editClip; the volume goes through
 * setPreviewVolume instead. The tables speed and places describe the sliders, and places also
 * feeds the summary of the fold. Which controls appear depends on the media type of the open file.
 */
import { html, nothing } from 'lit-html'
import { pushCurrentMediaToPlaylist } from '#library/setlists/media-playlist'
import { assignMediaBankItemAsLogo } from '#live/logo/choose-logo'
import { editClip, keepClipSettings, openFile, setPreviewVolume } from '#live/media-preview/edit'
import { deleteOpenMedia } from '#live/media-preview/open'
import { clipSettingsAtStart, type MediaClipSettings, type MediaFit } from '#model/media-records'
import { state } from '#state/state'
import { showAlert } from '#ui/dialogs/messages'
import { fold } from '#ui/fold'
import { label } from '#ui/label'
import { menu } from '#ui/menu'
import { sectionHead } from '#ui/section-head'
import { slider } from '#ui/slider'

/**
 * Turns each settings field into its own name if its value fits Type and into never if not; the
 * index at the end joins the names that are left. Named<boolean> is thus the union of the fields
 * that a checkbox can edit.
 */
type Named<Type> = {
  [Field in keyof MediaClipSettings]: MediaClipSettings[Field] extends Type ? Field : never
}[keyof MediaClipSettings]
/**
 * One slider as a row: the field it edits, the stem of its element ids, its text, its limits and
 * step, and how a value is written. The trims have no slider here, and the volume has one of its
 * own below.
 */
type Range = readonly [
  field: Exclude<Named<number>, 'trimIn' | 'trimOut' | 'volume'>,
  id: string,
  text: string,
  least: number,
  most: number,
  step: number,
  shown: (value: number) => string,
]

/**
 * Two fixed decimals, so 1 reads 1.00x and 0.25 reads 0.25x.
 */
const factor = (value: number) => `${value.toFixed(2)}x`

const speed: Range = ['speed', 'vidSpeed', '⚡ Velocidad', 0.25, 2.5, 0.05, factor]
/**
 * The order counts twice: for the sliders in the fold and for the parts of its summary.
 */
const places: readonly Range[] = [
  ['posX', 'vidPosX', '↔ Posición X', -640, 640, 5, String],
  ['posY', 'vidPosY', '↕ Posición Y', -360, 360, 5, String],
  ['scale', 'vidScale', '🔍 Escala Gral.', 0.2, 2.5, 0.05, factor],
  ['scaleX', 'vidScaleX', '↔ Estirar Ancho', 0.4, 2.2, 0.05, factor],
  ['scaleY', 'vidScaleY', '↕ Estirar Alto', 0.4, 2.2, 0.05, factor],
  ['rot', 'vidRot', '↻ Rotación', -180, 180, 5, (value) => `${value}°`],
]

/**
 * Both ids grow from the one stem: vidRot gives vidRotSlider for the slider and vidRotVal for the
 * written value.
 */
const range = ([field, id, text, least, most, step, shown]: Range) => {
  const value = state.mediaPvwTransform[field]
  return slider({
    id: `${id}Slider`,
    text,
    least,
    most,
    step,
    value,
    shown: shown(value),
    shownId: `${id}Val`,
    // A computed key with several possible names loses its exact type, so the compiler does not
    // check the pair here. The Named<number> in Range is what keeps fields of another type out.
    slide: (next) => editClip({ [field]: next }),
  })
}

/**
 * Stored from 0 to 1 and shown in percent. The rounding is needed because 0.58 * 100 gives
 * 57.99999999999999, which should read 58%.
 */
const volume = () =>
  slider({
    id: 'vidVolumeSlider',
    text: '🔊 Volumen',
    least: 0,
    most: 1,
    step: 0.02,
    value: state.mediaPvwTransform.volume,
    shown: `${Math.round(state.mediaPvwTransform.volume * 100)}%`,
    shownId: 'vidVolumeVal',
    slide: setPreviewVolume,
  })

/**
 * The state is bound to the checked property, not the attribute: once a checkbox has been clicked,
 * its attribute no longer changes what it shows.
 */
const check = (field: Named<boolean>, id: string, text: string, title: string) => html`
  <label title=${title}>
    <input
      type="checkbox"
      id=${id}
      .checked=${state.mediaPvwTransform[field]}
      @change=${({ target }: Event) => editClip({ [field]: (target as HTMLInputElement).checked })}
    />
    ${label(text)}
  </label>
`

/**
 * Only the loop check depends on the media type; the other three stand for each clip.
 */
const checks = (hasLoop: boolean) => html`
  <div class="clip-checks">
    ${check('audioEnabled', 'vidAudioEnabledChk', '🔊 Audio', 'Habilitar salida de sonido de este clip')}
    ${check(
      'visualEnabled',
      'vidVisualEnabledChk',
      '🖼 Imagen',
      'En Videos: destildalo para reproducir sólo su sonido sobre el fondo actual. En Audios: por defecto desactivado (no pisa la imagen activa); si lo tildás fuerza pantalla a negro.',
    )}
    ${hasLoop ? check('loopItem', 'vidLoopItemChk', '🔁 Loop', 'Repetir en bucle continuo') : nothing}
    ${check(
      'pinAsOverlay',
      'vidPinAsOverlayChk',
      '📌 Fijar{ Overlay}',
      'Fijar como Overlay: mantiene esta imagen arriba aunque cambies de Loop, Canción, Video o Presentación',
    )}
  </div>
`

/**
 * The first part is the value stored as fitMode, the second the text of the option.
 */
const fits: readonly (readonly [MediaFit, string])[] = [
  ['contain', 'Ajustar Original (Contain)'],
  ['blur_mirror', '✨ Rellenar Fondo Blur Espejado (Verticales)'],
  ['cover', 'Rellenar Recortando (Cover)'],
  ['stretch', 'Estirar a Pantalla Completa'],
]

const fitSelect = () => html`
  <label class="clip-fit">
    <span>${label('🖼 Relleno')}</span>
    <select
      class="field small"
      id="vidFitModeSelect"
      @change=${({ target }: Event) => editClip({ fitMode: (target as HTMLSelectElement).value as MediaFit })}
    >
      ${fits.map(
        ([value, text]) =>
          html`<option value=${value} .selected=${value === state.mediaPvwTransform.fitMode}>${text}</option>`,
      )}
    </select>
  </label>
`

/**
 * Refuses in two steps, each with its own message: nothing open, then a type that cannot be a
 * logo. Only an open file that is neither audio nor live gets through.
 */
function useAsLogo(): void {
  const open = openFile()
  if (!open) void showAlert('Seleccioná primero una Imagen, Loop o Video.')
  else if (open.mediaType === 'audio' || open.mediaType === 'live')
    void showAlert('Elegí una Imagen, un Loop o un Video para usar como Logo.')
  else assignMediaBankItemAsLogo(open)
}

/**
 * Built once when the module loads, as nothing in it depends on the clip. useAsLogo therefore
 * looks up the open file at the click.
 */
const tools = html`
  <button
    class="btn small"
    id="saveClipSettingsToPlaylistBtn"
    title="Guardar ajustes en el clip seleccionado"
    @click=${keepClipSettings}
  >
    ${label('💾 Guardar')}
  </button>
  ${menu(
    { id: 'clipMenu', title: 'Más acciones del clip' },
    html`
      <button
        class="row-button"
        id="rightAddToPlaylistBtn"
        title="Agregar este clip con estos ajustes a la Playlist"
        @click=${pushCurrentMediaToPlaylist}
      >
        ${label('➕ Playlist')}
      </button>
      <button
        class="row-button"
        id="rightSetMediaAsLogoBtn"
        title="Asignar esta Imagen, Video o Loop como el 'Ir a Logo' principal"
        @click=${useAsLogo}
      >
        ${label('🎬 Usar como Logo')}
      </button>
      <button
        class="row-button danger"
        id="deleteSelectedMediaBtn"
        title="Eliminar este asset de la biblioteca/playlist"
        @click=${deleteOpenMedia}
      >
        ${label('🗑 Eliminar')}
      </button>
    `,
  )}
`

const signs = { audio: '🎵', image: '🖼', video: '🎛', live: '🎛' }

/** What differs from a clip as it is. */
function placeSummary(): string {
  // The starting settings are the measure, not zero: a scale is unchanged at its starting value.
  const usual = clipSettingsAtStart()
  // Only changed fields are written, in the order of places and without their names. If just the
  // scale at 1.5 and the rotation at 90 differ, the summary reads "1.50x · 90°".
  const changed = places.filter(([field]) => state.mediaPvwTransform[field] !== usual[field])
  return changed.length > 0
    ? changed.map(([field, , , , , , shown]) => shown(state.mediaPvwTransform[field])).join(' · ')
    : 'sin cambios'
}

/** How the open clip stands in the picture and how it plays. */
export function clipEditor() {
  const open = openFile()
  // With nothing open the panel is still drawn, with the controls of a video but without the
  // tools.
  const type = open?.mediaType ?? 'video'
  // Speed and loop make sense only for what runs in time, so an image or a live source gets
  // neither.
  const hasTime = type === 'video' || type === 'audio'
  return html`
    ${sectionHead(open ? `${signs[type]} Editando: ${open.name}` : '🎛 Propiedades de la Fuente', open ? tools : nothing)}
    ${checks(hasTime)}
    <div class="clip-sliders">${volume()} ${hasTime ? range(speed) : nothing}</div>
    ${fitSelect()}
    ${fold(
      { key: 'zolvavj_clip_place', title: '📐 Posición, escala y rotación:', summary: placeSummary() },
      html`<div class="clip-sliders">${places.map(range)}</div>`,
    )}
  `
}
