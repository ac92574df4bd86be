import { html, nothing } from 'lit-html'
import { getAllAvailableFonts } from '#library/fonts'
import { openStageHtmlMonitorWindow, stageWindow } from '#live/outputs/open-output'
import { editProfile, editProfileLightly, isDeletable, outputKeyOf } from '#live/stage/profiles'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { state } from '#state/state'
import { showView } from '#state/views'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { type Control, control, controls, type FieldOf } from '#ui/controls/rows'
import { textTo } from '#ui/controls/typed'
import { copyLinkButton, ndiButton } from '#ui/frame/output-link'
import { windowButton } from '#ui/frame/window-button'
import { chosenProfile } from './chosen'
import { askToDeleteProfile } from './profile-questions'
import { tagRows } from './tag-rows'

type Profile = SecondaryOutputProfile
type Rows = readonly Control<Profile>[]

const writers = {
  drag: (changes: Partial<Profile>) => editProfileLightly(chosenProfile(), changes),
  set: (changes: Partial<Profile>) => editProfile(chosenProfile(), changes),
}

/** Most things are shown unless they were switched off. */
const flag = (id: string, field: FieldOf<Profile, boolean>, text: string, usual = true): Control<Profile> => ({
  kind: 'check',
  id,
  field,
  text,
  usual,
})

const clock: Rows = [
  flag('secOutClockChk', 'showClock', '🕒 Hora', false),
  {
    kind: 'colour',
    id: 'secOutClockColInp',
    text: '',
    title: 'Color de la hora',
    field: 'clockColor',
    usual: () => state.stageControlState.clockColor || '#fde047',
  },
  flag('secOutStageTimerChk', 'showStageTimer', '⏱ Timer'),
  {
    kind: 'colour',
    id: 'secOutTimerColInp',
    text: '',
    title: 'Color del timer',
    field: 'timerColor',
    usual: () => state.stageControlState.timerColor || '#34d399',
  },
]

const title = flag('secOutHeaderTitleChk', 'showHeaderTitle', '🏷 Mostrar Nombre Archivo / Estado')

const background: Rows = [
  {
    kind: 'list',
    id: 'secOutBgMode',
    text: 'Fondo Salida',
    field: 'bgMode',
    options: [
      ['solid', 'Color Sólido'],
      ['black', 'Forzar Negro Puro'],
      ['transparent', 'Forzar Transparente'],
      ['preset_video', 'Ver Fondo / Loop Vivo'],
    ],
    usual: 'solid',
  },
  { kind: 'colour', id: 'secOutBgColor', text: '', title: 'Color del fondo', field: 'bgColor', usual: '#06070b' },
]

const bar: Rows = [
  {
    kind: 'list',
    id: 'secOutClockBarPos',
    text: '↕ Ubicación Barra',
    field: 'clockBarPos',
    options: [
      ['top', '⬆ Arriba'],
      ['bottom', '⬇ Abajo'],
    ],
    usual: 'top',
  },
  flag('secOutSwapSidesChk', 'swapHeaderSides', '⇄ Invertir', false),
]

const sizes: Rows = [
  {
    kind: 'slider',
    id: 'secOutClockSize',
    text: '🕒 Tam. Hora',
    field: 'clockSize',
    range: [14, 68, 2],
    usual: 26,
    zeroIsMissing: true,
    unit: 'px',
  },
  {
    kind: 'slider',
    id: 'secOutScale',
    text: '🔍 Escala General',
    field: 'scale',
    range: [0.5, 1.8, 0.05],
    usual: 1,
    zeroIsMissing: true,
    unit: 'times',
  },
]

function showTimers(): void {
  state.alertsSubTab = 'stage_control'
  showView('alerts')
}

const general = (profile: Profile) =>
  fold(
    { key: 'zolvavj_stage_general', title: '⚙ 1. General, Fondo & Encabezado', isOpenAtFirst: true },
    html`
      <div class="toolbar">
        ${controls(clock, profile, writers)}
        <button class="btn quiet small" id="secOutQuickTimerJumpBtn" @click=${showTimers}>
          ${label('⏱ Timers ↗')}
        </button>
      </div>
      ${control(title, profile, writers)}
      <div class="toolbar">${controls(background, profile, writers)}</div>
      <div class="toolbar">${controls(bar, profile, writers)}</div>
      ${controls(sizes, profile, writers)}
    `,
  )

const mediaShown = [
  flag('secChkVideo', 'showVideoMonitor', '🎬 Videos / Cámaras'),
  flag('secChkImage', 'showImageMonitor', '🖼 Imágenes'),
  flag('secChkLiveBadge', 'showLiveBadge', '🔴 Cartel "EN VIVO"'),
  flag('secChkAudio', 'showAudioStatus', '🎵 Barra Música/Audio'),
]

const mediaPlace: Rows = [
  {
    kind: 'slider',
    id: 'secMediaScaleSlider',
    text: '🔍 Escala Visual',
    field: 'mediaScalePct',
    range: [30, 100, 2],
    usual: 65,
    unit: 'percent',
  },
  flag('secMediaOverlayChk', 'mediaOverlayInfo', '🖥 Pantalla Máxima{ (100% + Info/Notas superpuestas)}', false),
]

const media = (profile: Profile) => {
  const isAll = [profile.showVideoMonitor, profile.showImageMonitor, profile.showAudioStatus].every(
    (on) => on !== false,
  )
  return fold(
    {
      key: 'zolvavj_stage_media',
      title: '🎬 2. Media, Cámaras & Audio',
      summary: `${isAll ? 'todo' : 'en parte'} · ${profile.mediaScalePct ?? 65}%`,
    },
    html`
      <div class="toolbar">${controls(mediaShown, profile, writers)}</div>
      ${controls(mediaPlace, profile, writers)}
    `,
  )
}

const decksShown = [
  flag('secChkPres', 'showPresMonitor', '📊 Ver Diapositivas'),
  flag('secChkNotes', 'showPresNotes', '📝 Notas del Orador'),
]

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
    html`<div class="toolbar">${controls(decksShown, profile, writers)}</div>`,
  )

const slides: Rows = [
  {
    kind: 'list',
    id: 'secOutSlideMode',
    text: 'Modo Slides',
    field: 'slideMode',
    options: [
      ['current_only', 'Solo Slide Actual'],
      ['current_and_first_line', 'Barra Inf.: 1ª Línea Sig.'],
      ['current_and_next', 'Barra Inf.: Siguiente Completo'],
      ['side_by_side', '◫ Lado a Lado (Actual | Siguiente)'],
    ],
    usual: 'current_only',
  },
  {
    kind: 'list',
    id: 'secOutFont',
    text: 'Tipografía Letra',
    field: 'font',
    options: () => getAllAvailableFonts().map((family) => [family, family] as const),
    usual: '',
  },
]

const letters: Rows = [
  {
    kind: 'slider',
    id: 'secOutSize',
    text: 'Tamaño Letra',
    field: 'mainSize',
    range: [20, 96, 2],
    usual: 50,
    zeroIsMissing: true,
    unit: 'px',
  },
  {
    kind: 'slider',
    id: 'secOutTagSize',
    text: '🏷 Escala Global Tags',
    field: 'tagSize',
    range: [14, 52, 2],
    usual: 26,
    zeroIsMissing: true,
    unit: (size) => `${Math.round((size / 26) * 100)}%`,
  },
  {
    kind: 'slider',
    id: 'secOutNextScale',
    text: '⏭ Escala Sig.',
    field: 'nextScale',
    range: [0.5, 1.8, 0.05],
    usual: 1,
    unit: 'times',
  },
]

const texts = (profile: Profile) =>
  fold(
    { key: 'zolvavj_stage_texts', title: '📖 4. Canciones, Textos, Biblia & #TAGS', isOpenAtFirst: true },
    html`
      <div class="toolbar">${controls(slides, profile, writers)}</div>
      ${controls(letters, profile, writers)} ${tagRows(profile, (enabledTags) => writers.set({ enabledTags }))}
    `,
  )

const enabled = flag('secOutEnChk', 'enabled', 'Activa', false)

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
        @input=${textTo((text) => writers.set({ name: text }))}
        @change=${textTo((text) => writers.set({ name: text.trim() || 'Salida Secundaria' }))}
      />
      ${control(enabled, profile, writers)}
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
