import { html, nothing } from 'lit-html'
import { getAllAvailableFonts } from '#library/fonts'
import { openStageHtmlMonitorWindow, stageWindow } from '#live/outputs/open-output'
import { editProfile, editProfileLightly, isDeletable, outputKeyOf } from '#live/stage/profiles'
import { or } from '#model/basics/arithmetic'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { state } from '#state/state'
import { showView } from '#state/views'
import { check } from '#ui/controls/check'
import { colourField } from '#ui/controls/colour-field'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { select } from '#ui/controls/select'
import { slider } from '#ui/controls/slider'
import { copyLinkButton, ndiButton } from '#ui/frame/output-link'
import { windowButton } from '../outputs/window-button'
import { chosenProfile } from './chosen'
import { askToDeleteProfile } from './profile-questions'
import { tagRows } from './tag-rows'

type Profile = SecondaryOutputProfile
type FieldOf<Kind> = { [F in keyof Profile]-?: NonNullable<Profile[F]> extends Kind ? F : never }[keyof Profile]

const set = (changes: Partial<Profile>) => editProfile(chosenProfile(), changes)

/** Most things are shown unless they were switched off. */
const flag = (profile: Profile, id: string, field: FieldOf<boolean>, text: string, isUsual = true) =>
  check({ id, text, isOn: profile[field] ?? isUsual, set: (isOn) => set({ [field]: isOn }) })

const colour = (id: string, title: string, field: 'bgColor' | 'clockColor' | 'timerColor', value: string) =>
  colourField({
    id,
    title,
    value,
    drag: (colour) => editProfileLightly(chosenProfile(), { [field]: colour }),
    set: (colour) => set({ [field]: colour }),
  })

interface Size {
  id: string
  text: string
  field: FieldOf<number>
  least: number
  most: number
  step: number
  value: number
  shown: string
}

const size = ({ field, ...rest }: Size) => slider({ ...rest, slide: (value) => set({ [field]: value }) })

const list = <V extends string>(
  id: string,
  text: string,
  options: readonly (readonly [value: V, text: string])[],
  chosen: V,
  choose: (value: V) => void,
) => html`
  <label class="named-choice">
    <span>${label(text)}</span>
    ${select({ id, options, chosen, choose })}
  </label>
`

const general = (profile: Profile) => {
  const { clockColor, timerColor } = state.stageControlState
  const { bgMode, bgColor, clockBarPos, scale } = profile
  const clockSize = or(profile.clockSize, 26)
  return fold(
    { key: 'zolvavj_stage_general', title: '⚙ 1. General, Fondo & Encabezado', isOpenAtFirst: true },
    html`
      <div class="toolbar">
        ${flag(profile, 'secOutClockChk', 'showClock', '🕒 Hora', false)}
        ${colour('secOutClockColInp', 'Color de la hora', 'clockColor', profile.clockColor || clockColor || '#fde047')}
        ${flag(profile, 'secOutStageTimerChk', 'showStageTimer', '⏱ Timer')}
        ${colour('secOutTimerColInp', 'Color del timer', 'timerColor', profile.timerColor || timerColor || '#34d399')}
        <button class="btn quiet small" id="secOutQuickTimerJumpBtn" @click=${() => showView('alerts')}>
          ${label('⏱ Timers ↗')}
        </button>
      </div>
      ${flag(profile, 'secOutHeaderTitleChk', 'showHeaderTitle', '🏷 Mostrar Nombre Archivo / Estado')}
      <div class="toolbar">
        ${list(
          'secOutBgMode',
          'Fondo Salida',
          [
            ['solid', 'Color Sólido'],
            ['black', 'Forzar Negro Puro'],
            ['transparent', 'Forzar Transparente'],
            ['preset_video', 'Ver Fondo / Loop Vivo'],
          ],
          bgMode,
          (mode) => set({ bgMode: mode }),
        )}
        ${colour('secOutBgColor', 'Color del fondo', 'bgColor', bgColor || '#06070b')}
      </div>
      <div class="toolbar">
        ${list(
          'secOutClockBarPos',
          '↕ Ubicación Barra',
          [
            ['top', '⬆ Arriba'],
            ['bottom', '⬇ Abajo'],
          ],
          clockBarPos === 'bottom' ? 'bottom' : 'top',
          (place) => set({ clockBarPos: place }),
        )}
        ${flag(profile, 'secOutSwapSidesChk', 'swapHeaderSides', '⇄ Invertir', false)}
      </div>
      ${size({ id: 'secOutClockSize', text: '🕒 Tam. Hora', field: 'clockSize', least: 14, most: 68, step: 2, value: clockSize, shown: `${clockSize}px` })}
      ${size({ id: 'secOutScale', text: '🔍 Escala General', field: 'scale', least: 0.5, most: 1.8, step: 0.05, value: or(scale, 1), shown: `${or(scale, 1).toFixed(2)}x` })}
    `,
  )
}

const media = (profile: Profile) => {
  const part = profile.mediaScalePct ?? 65
  const isAll = [profile.showVideoMonitor, profile.showImageMonitor, profile.showAudioStatus].every(
    (on) => on !== false,
  )
  return fold(
    {
      key: 'zolvavj_stage_media',
      title: '🎬 2. Media, Cámaras & Audio',
      summary: `${isAll ? 'todo' : 'en parte'} · ${part}%`,
    },
    html`
      <div class="toolbar">
        ${flag(profile, 'secChkVideo', 'showVideoMonitor', '🎬 Videos / Cámaras')}
        ${flag(profile, 'secChkImage', 'showImageMonitor', '🖼 Imágenes')}
        ${flag(profile, 'secChkLiveBadge', 'showLiveBadge', '🔴 Cartel "EN VIVO"')}
        ${flag(profile, 'secChkAudio', 'showAudioStatus', '🎵 Barra Música/Audio')}
      </div>
      ${size({ id: 'secMediaScaleSlider', text: '🔍 Escala Visual', field: 'mediaScalePct', least: 30, most: 100, step: 2, value: part, shown: `${part}%` })}
      ${flag(profile, 'secMediaOverlayChk', 'mediaOverlayInfo', '🖥 Pantalla Máxima{ (100% + Info/Notas superpuestas)}', false)}
    `,
  )
}

const decks = (profile: Profile) =>
  fold(
    {
      key: 'zolvavj_stage_decks',
      title: '📊 3. Presentaciones (PPTX / PDF)',
      summary:
        profile.showPresMonitor === false
          ? 'sin diapositivas'
          : profile.showPresNotes === false
            ? 'sin notas'
            : 'con notas',
    },
    html`
      <div class="toolbar">
        ${flag(profile, 'secChkPres', 'showPresMonitor', '📊 Ver Diapositivas')}
        ${flag(profile, 'secChkNotes', 'showPresNotes', '📝 Notas del Orador')}
      </div>
    `,
  )

const texts = (profile: Profile) => {
  const mainSize = or(profile.mainSize, 50)
  const tagSize = or(profile.tagSize, 26)
  const nextScale = profile.nextScale ?? 1
  return fold(
    { key: 'zolvavj_stage_texts', title: '📖 4. Canciones, Textos, Biblia & #TAGS', isOpenAtFirst: true },
    html`
      <div class="toolbar">
        ${list(
          'secOutSlideMode',
          'Modo Slides',
          [
            ['current_only', 'Solo Slide Actual'],
            ['current_and_first_line', 'Barra Inf.: 1ª Línea Sig.'],
            ['current_and_next', 'Barra Inf.: Siguiente Completo'],
            ['side_by_side', '◫ Lado a Lado (Actual | Siguiente)'],
          ],
          profile.slideMode,
          (slideMode) => set({ slideMode }),
        )}
        ${list(
          'secOutFont',
          'Tipografía Letra',
          getAllAvailableFonts().map((family) => [family, family] as const),
          profile.font,
          (font) => set({ font }),
        )}
      </div>
      ${size({ id: 'secOutSize', text: 'Tamaño Letra', field: 'mainSize', least: 20, most: 96, step: 2, value: mainSize, shown: `${mainSize}px` })}
      ${size({ id: 'secOutTagSize', text: '🏷 Escala Global Tags', field: 'tagSize', least: 14, most: 52, step: 2, value: tagSize, shown: `${Math.round((tagSize / 26) * 100)}%` })}
      ${size({ id: 'secOutNextScale', text: '⏭ Escala Sig.', field: 'nextScale', least: 0.5, most: 1.8, step: 0.05, value: nextScale, shown: `${nextScale.toFixed(2)}x` })}
      ${tagRows(profile, (enabledTags) => set({ enabledTags }))}
    `,
  )
}

/** All that can be set of the chosen display. It shows in the picture beside it, and on the display itself. */
export function profileEditor() {
  const key = chosenProfile()
  const profile = state.secondaryOutputsConfig[key]
  if (!profile) return nothing
  const outputKey = outputKeyOf(key)
  return html`
    <div class="toolbar">
      <input
        class="field profile-name"
        id="secOutNameInp"
        placeholder="Nombre de la salida..."
        aria-label="Nombre de la salida"
        autocomplete="off"
        .value=${profile.name}
        @input=${({ target }: Event) => set({ name: (target as HTMLInputElement).value })}
        @change=${({ target }: Event) => set({ name: (target as HTMLInputElement).value.trim() || 'Salida Secundaria' })}
      />
      ${flag(profile, 'secOutEnChk', 'enabled', 'Activa', false)}
    </div>
    <div class="toolbar">
      ${windowButton({ id: 'openSelectedSecOutputWindowBtn', name: stageWindow(key), text: '⧉ Abrir Ventana', open: () => openStageHtmlMonitorWindow(key) })}
      ${copyLinkButton(outputKey)} ${ndiButton(outputKey)}
      ${
        isDeletable(key)
          ? html`
            <button
              class="btn quiet square"
              id="secOutDeleteCustomBtn"
              title="Eliminar esta salida secundaria"
              aria-label="Eliminar esta salida secundaria"
              @click=${() => askToDeleteProfile(key)}
            >
              🗑
            </button>
          `
          : nothing
      }
    </div>
    <div class="profile-folds">${general(profile)} ${media(profile)} ${decks(profile)} ${texts(profile)}</div>
  `
}
