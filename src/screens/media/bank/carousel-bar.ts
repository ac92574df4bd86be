/*
 * Draws the bar for carousels of announcements: choosing one, running it, and editing its
 * settings. Controls do not write to the carousel directly: each passes a small set of changed
 * fields to editCarousel, and carouselBar reads the active profile again at its next call. The
 * rarer actions sit in a menu, from which a carousel can also be copied into the media playlist or
 * sent to the setlist. Running and stepping are left to the carousel's run module.
 */
import { html, nothing } from 'lit-html'
import { setMediaPlaylist } from '#library/setlists/playlists'
import { addMasterEventItem } from '#library/setlists/setlists'
import { findClockItemInOverlayPreset } from '#live/carousel/clock'
import {
  addCarousel,
  type Carousel,
  deleteCarousel,
  editCarousel,
  getActiveCarouselProfile,
  mediaOfFolder,
  selectSavedCarouselProfile,
} from '#live/carousel/profiles'
import { carouselPlace, stepCarousel, toggleCarousel } from '#live/carousel/run'
import { carouselTimeLeft } from '#live/carousel/total-time'
import { clamp } from '#model/arithmetic'
import { uniqueStamp } from '#model/chance'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { check } from '#ui/check'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askToDelete, showAlert } from '#ui/dialogs/messages'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { fold } from '#ui/fold'
import { label } from '#ui/label'
import { menu } from '#ui/menu'
import { pressOnce } from '#ui/press-once'
import { carouselEnd, endTexts } from './carousel-end'

async function askForNew(): Promise<void> {
  // The number follows the count: with two carousels saved, the suggestion ends in #3.
  const suggestion = `📢 Carrusel #${state.savedCarousels.length + 1}`
  // A dismissed dialog and a name of mere spaces both end in a falsy value here, and then nothing
  // is added.
  const name = (await zolvaPromptModal('Nombre para el nuevo Carrusel de Anuncios:', suggestion))?.trim()
  if (name) addCarousel(name)
}

async function askForName(): Promise<void> {
  const name = (await zolvaPromptModal('Nuevo nombre del carrusel:', getActiveCarouselProfile().name))?.trim()
  if (name) editCarousel({ name })
}

async function askForDeletion(): Promise<void> {
  // Id and name are taken before the question, so the carousel named in it is the one deleted,
  // even if another is chosen meanwhile.
  const { id, name } = getActiveCarouselProfile()
  // The last one has to stay, because the bar reads the active carousel without a test for there
  // being none.
  if (state.savedCarousels.length < 2) void showAlert('Debe existir al menos 1 carrusel.')
  else if (await askToDelete(`¿Eliminar el carrusel "${name}"?`)) deleteCarousel(id)
}

function sendToPlaylist(): void {
  // Id, loop and name are taken out because the playlist entry uses them differently: id becomes
  // carouselId, loop becomes loopItem, and the name gains the folder. The remaining settings are
  // copied as they stand now.
  const { id, loop, name, ...settings } = getActiveCarouselProfile()
  // The entry gets an id of its own, so one carousel can stand in the playlist more than once.
  const entry = { ...settings, id: `pl_car_${uniqueStamp()}`, carouselId: id, mediaType: 'carousel', loopItem: loop }
  // A new list with the entry at its end. Earlier positions do not shift, so the active index can
  // be passed on unchanged.
  setMediaPlaylist(
    [...state.eventVideosPlaylist, { ...entry, mediaType: 'carousel', name: `${name} [${settings.folder}]` }],
    state.activeEventVideoIdx,
  )
}

function sendToSetlist(): void {
  // The setlist item carries both the id and the profile as read here. Its name gets exactly one
  // sign in front: '📢 Cierre' with the folder 'Avisos' becomes '📢 Cierre (Avisos)', as does plain
  // 'Cierre'.
  const carousel = getActiveCarouselProfile()
  addMasterEventItem({
    id: `ev_car_${uniqueStamp()}`,
    kind: 'carousel',
    carouselId: carousel.id,
    carouselSnapshot: carousel,
    name: `📢 ${carousel.name.replace(/^📢\s*/, '')} (${carousel.folder})`,
  })
}

/**
 * The most value only feeds the input's max attribute, which does not stop a larger number from
 * being typed. What is accepted is decided in read, which turns the typed number into the fields
 * to change.
 */
interface NumberField {
  id: string
  text: string
  unit: string
  title: string
  value: number
  most: number
  step: number
  read: (typed: number) => Partial<Carousel>
}

/**
 * An emptied field yields NaN, which becomes 0, and fractions are cut off: 4.9 arrives as 4. The
 * change event comes when the entry is finished, so half-typed numbers are not stored.
 */
const number = ({ id, text, unit, title, value, most, step, read }: NumberField) => html`
  <label class="short-number" title=${title}>
    ${label(text)}
    <input
      class="field small"
      type="number"
      id=${id}
      min="0"
      max=${most}
      step=${step}
      .value=${String(value)}
      @change=${({ target }: Event) => editCarousel(read(Math.trunc((target as HTMLInputElement).valueAsNumber || 0)))}
    />
    ${unit}
  </label>
`

/**
 * The chosen option is marked on the option itself, since a value set on the select before its
 * options exist would be lost. The cast to V holds because the options are made from the same
 * choices.
 */
const choiceOf = <V extends string>(
  id: string,
  title: string,
  choices: readonly (readonly [V, string])[],
  chosen: V,
  choose: (value: V) => void,
) => html`
  <select
    class="field small"
    id=${id}
    title=${title}
    aria-label=${title}
    @change=${({ target }: Event) => choose((target as HTMLSelectElement).value as V)}
  >
    ${choices.map(([value, text]) => html`<option value=${value} .selected=${value === chosen}>${text}</option>`)}
  </select>
`

/**
 * Each pair is the stored value and its label. The summary of the folded settings takes its label
 * from here too, so a new transition has to be entered in this list.
 */
const moves = [
  ['fade', 'Fundido'],
  ['push_left', 'Push Lateral'],
  ['push_up', 'Push Vertical'],
  ['swipe', 'Barrido (Swipe)'],
  ['zoom', 'Zoom Suave'],
  ['cut', 'Corte Directo'],
] as const

const orders = [
  ['sequential', '🔢 En Orden'],
  ['shuffle', '🔀 Aleatorio'],
] as const

/**
 * A function, unlike the two lists above, because overlays come and go with the presets. The clock
 * sign marks those in which a countdown is found, as these can govern when the announcements end.
 */
const overlays = () => [
  ['', '💬 Sin Overlay'] as const,
  ...state.presets
    .filter(({ isOverlay }) => isOverlay)
    .map((scene) => [scene.id, `${findClockItemInOverlayPreset(scene) ? '⏱' : '💬'} ${scene.name}`] as const),
]

/**
 * The limits sit in the read functions. For seconds per image, 0 or an emptied field goes back to
 * 7, and -3 becomes 1. Minutes and transition time stop at 0 from below, and 75 typed as seconds
 * is held at 59.
 */
const settings = (carousel: Carousel) => html`
  <div class="toolbar">
    ${number({
      id: 'ssImgDurInput',
      text: '🖼 Seg/Img:',
      unit: 's',
      title: 'Segundos que dura cada imagen fija en pantalla (los videos respetan su duración)',
      value: carousel.imgDurationSec,
      most: 180,
      step: 1,
      read: (typed) => ({ imgDurationSec: typed === 0 ? 7 : Math.max(1, typed) }),
    })}
    ${choiceOf('ssTransTypeSelect', 'Estilo de transición entre un anuncio y el siguiente', moves, carousel.transType, (transType) => editCarousel({ transType }))}
    ${number({
      id: 'ssTransMsInput',
      text: '✨',
      unit: 'ms',
      title: 'Duración de transición entre un anuncio y el siguiente',
      value: carousel.transMs,
      most: 3000,
      step: 50,
      read: (typed) => ({ transMs: Math.max(0, typed) }),
    })}
    ${choiceOf('ssOrderSelect', 'Orden de reproducción de los archivos', orders, carousel.orderMode, (orderMode) => editCarousel({ orderMode }))}
    ${check({
      id: 'ssLoopChk',
      text: '🔁 Loop',
      title: 'Repetir el carrusel indefinidamente',
      isOn: carousel.loop,
      set: (loop) => editCarousel({ loop }),
    })}
  </div>
  <div class="toolbar">
    ${check({
      id: 'ssUseStageTimerChk',
      text: '⏱ Timer Secundaria:',
      title:
        "Gobierna cuánto tiempo total duran los anuncios en Loop (muestra la cuenta regresiva sólo en las Pantallas Secundarias/Prompter y al llegar a 00:00 ejecuta 'Al terminar')",
      isOn: carousel.useStageTimer,
      set: (useStageTimer) => editCarousel({ useStageTimer }),
    })}
    ${number({
      id: 'ssTotalMinsInput',
      text: '',
      unit: 'm',
      title: 'Minutos totales del bloque de anuncios',
      value: carousel.totalMins,
      most: 180,
      step: 1,
      read: (typed) => ({ totalMins: Math.max(0, typed) }),
    })}
    ${number({
      id: 'ssTotalSecsInput',
      text: '',
      unit: 's',
      title: 'Segundos',
      value: carousel.totalSecs,
      most: 59,
      step: 5,
      read: (typed) => ({ totalSecs: clamp(typed, 0, 59) }),
    })}
    ${choiceOf(
      'ssLinkedOverlaySelect',
      'Activa automáticamente una capa de Overlay sobre los anuncios. Si el Overlay elegido tiene un Contador Regresivo, su cuenta se sincroniza y gobierna el fin de los anuncios!',
      overlays(),
      carousel.linkedOverlayId,
      (linkedOverlayId) => editCarousel({ linkedOverlayId }),
    )}
    ${carouselEnd(carousel)}
  </div>
`

/**
 * A carousel might read '7 s/img · Fundido 800ms · En Orden · Loop · al terminar: …'. Without loop
 * that part is undefined, and the filter drops it before joining, so no doubled separator is left.
 */
const summaryOf = ({ imgDurationSec, transType, transMs, orderMode, loop, endAction }: Carousel) =>
  [
    `${imgDurationSec} s/img`,
    `${moves.find(([type]) => type === transType)?.[1]} ${transMs}ms`,
    orderMode === 'shuffle' ? 'Aleatorio' : 'En Orden',
    loop ? 'Loop' : undefined,
    `al terminar: ${endTexts[endAction]}`,
  ]
    .filter(Boolean)
    .join(' · ')

const action = (id: string, text: string, title: string, run: () => void, isDangerous = false) => html`
  <button class="row-button ${isDangerous ? 'danger' : ''}" id=${id} title=${title} @click=${run}>${label(text)}</button>
`

/**
 * Built once at load. That works for whichever carousel is chosen, because the handlers ask for
 * the active profile only when they run.
 */
const rare = menu(
  { id: 'carouselMenu', title: 'Más del carrusel' },
  html`
    ${action('ssNewCarouselBtn', '➕ Nuevo Carrusel', 'Crear un nuevo Carrusel independiente (ej: Anuncios Previa, Sponsors, Cierre)', askForNew)}
    ${action('ssRenameCarouselBtn', '✏ Renombrar', 'Renombrar carrusel actual', askForName)}
    ${action('ssSendToPlaylistBtn', '➕ Playlist', 'Enviar este Carrusel configurado a la Playlist de Media', sendToPlaylist)}
    ${action('ssSendToSetlistBtn', '📅 +Setlist', 'Enviar este Carrusel al Setlist general del Evento', sendToSetlist)}
    ${action('ssDeleteCarouselBtn', '🗑 Eliminar', 'Eliminar este carrusel guardado', askForDeletion, true)}
  `,
)

function openBarMenu(event: MouseEvent): void {
  // Read when the menu opens, so its title and the carousel that gets pinned are the same one.
  const { id, name } = getActiveCarouselProfile()
  // The action may not be registered. Holding it in a constant lets the test below also cover the
  // later call in onClick; without it, a falsy value takes the place of the menu entry.
  const pin = actions.addOrToggleQuickFavoriteItem
  openZolvaUniversalContextMenu(event, `📢 ${name}`, [
    pin && {
      label: '⭐ Fijar Carrusel en Barra de Favoritos',
      onClick: () => pin({ kind: 'carousel', refId: id, name }),
    },
    {
      label: state.folderSlideshowState.active ? '⏹ Detener Anuncios' : '🔴 Lanzar Anuncios en VIVO',
      onClick: toggleCarousel,
    },
  ])
}

/** Announcements that follow one another by themselves: which ones, how, and for how long. */
export function carouselBar() {
  // Read at each drawing, so choosing another profile changes all controls of the bar together.
  const carousel = getActiveCarouselProfile()
  const { active } = state.folderSlideshowState
  // Kept in a constant so that the test and the text shown use the same reading; when it is falsy,
  // the badge is left out.
  const timeLeft = carouselTimeLeft()
  // The counter at the end shows the place in the running carousel. If there is none to tell, it
  // falls back to the size of the folder, such as '12 ítems'. A saved carousel without a folder is
  // listed with 'Todas'.
  return html`
    <div class="carousel-bar" id="slideshowQuickBar" @contextmenu=${openBarMenu}>
      <div class="toolbar">
        <select
          class="field"
          id="ssSavedProfileSelect"
          title="Elegí uno de tus Carruseles guardados o creá uno nuevo"
          @change=${({ target }: Event) => selectSavedCarouselProfile((target as HTMLSelectElement).value)}
        >
          ${state.savedCarousels.map(
            ({ id, name, folder = 'Todas' }) =>
              html`<option value=${id} .selected=${id === carousel.id}>${name} (${folder})</option>`,
          )}
        </select>
        ${choiceOf(
          'ssFolderSelect',
          'Carpeta de Imágenes y Videos que alimenta este carrusel',
          state.mediaFolders.map((folder) => [folder, `📁 ${folder}`] as const),
          carousel.folder,
          (folder) => editCarousel({ folder }),
        )}
        <button class="btn square" id="ssPrevItemBtn" title="Anuncio Anterior" aria-label="Anuncio Anterior" @click=${() => stepCarousel(-1)}>◀</button>
        <button class="btn square" id="ssNextItemBtn" title="Siguiente Anuncio" aria-label="Siguiente Anuncio" @click=${() => stepCarousel(1)}>▶</button>
        <button class="btn ${active ? 'on-air' : ''}" id="ssToggleLiveBtn" aria-pressed=${active} @click=${pressOnce(toggleCarousel)}>
          ${label(active ? '📢 ANUNCIOS EN VIVO: ON' : '🔴 Lanzar Anuncios{: OFF}')}
        </button>
        ${rare}
        ${timeLeft ? html`<b id="ssLiveTimerRemBadge">${timeLeft}</b>` : nothing}
        <span class="remark" id="ssStatusCounterBadge">${carouselPlace() || `${mediaOfFolder(carousel.folder).length} ítems`}</span>
      </div>
      ${fold({ key: 'zolvavj_carousel_settings', title: '⚙ Ajustes', summary: summaryOf(carousel) }, settings(carousel))}
    </div>
  `
}
