/*
 * Draws the bar that runs the announcement carousels and handles its menus. The active profile is
 * the centre of it: it is read anew at each drawing and each press, edited through editCarousel,
 * and shown with its folder, running state and time left. The same profile can be sent to the
 * media playlist as a copy of its settings, or to the setlist with a snapshot. Starting, stopping
 * and stepping are left to the live side, which is told where the press came from.
 */
import { html, nothing } from 'lit-html'
import { setMediaPlaylist } from '#library/setlists/playlists'
import { addMasterEventItem } from '#library/setlists/setlists'
import {
  addCarousel,
  deleteCarousel,
  editCarousel,
  getActiveCarouselProfile,
  mediaOfFolder,
  selectSavedCarouselProfile,
} from '#live/carousel/profiles'
import { carouselPlace, toggleCarousel } from '#live/carousel/run'
import { carouselTimeLeft } from '#live/carousel/total-time'
import { newId } from '#model/basics/chance'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { select } from '#ui/controls/select'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askToDelete, showAlert } from '#ui/dialogs/messages'
import { askForName } from '#ui/dialogs/prompt'
import { carouselSettings } from './carousel-settings'

async function askForNew(): Promise<void> {
  // Only a suggestion: with two saved carousels it offers "📢 Carrusel #3", and it does not check
  // whether that name is taken.
  const suggestion = `📢 Carrusel #${state.savedCarousels.length + 1}`
  const name = await askForName('Nombre para el nuevo Carrusel de Anuncios:', suggestion)
  if (name) addCarousel(name)
}

/**
 * editCarousel gets only the changed field and no id; a cancelled or empty answer changes nothing.
 */
async function rename(): Promise<void> {
  const name = await askForName('Nuevo nombre del carrusel:', getActiveCarouselProfile().name)
  if (name) editCarousel({ name })
}

/**
 * Id and name are read before the question, so the carousel deleted is the one that was named.
 * With fewer than two saved, an alert replaces the question, because the rest of the bar needs one
 * to work on.
 */
async function askForDeletion(): Promise<void> {
  const { id, name } = getActiveCarouselProfile()
  if (state.savedCarousels.length < 2) void showAlert('Debe existir al menos 1 carrusel.')
  else if (await askToDelete(`¿Eliminar el carrusel "${name}"?`)) deleteCarousel(id)
}

/**
 * Turns the profile into a playlist entry. The entry gets an id of its own, the profile's id moves
 * to carouselId and its loop to loopItem, and the other settings go along as they are now. A
 * carousel "Cierre" on folder "General" is listed as "Cierre [General]".
 */
function sendToPlaylist(): void {
  const { id, loop, name, ...settings } = getActiveCarouselProfile()
  const entry = { ...settings, id: newId('pl_car'), carouselId: id, mediaType: 'carousel', loopItem: loop }
  // The entry is added at the end, so the positions before it do not shift and the active index
  // can be passed on unchanged.
  setMediaPlaylist(
    [...state.eventVideosPlaylist, { ...entry, mediaType: 'carousel', name: `${name} [${settings.folder}]` }],
    state.activeEventVideoIdx,
  )
}

/**
 * The setlist item holds both the carousel's id and the profile itself as a snapshot. A leading 📢
 * is taken off the name before one is added, so "📢 Previa" on "Todas" becomes "📢 Previa (Todas)"
 * and not a name with two signs.
 */
function sendToSetlist(): void {
  const carousel = getActiveCarouselProfile()
  addMasterEventItem({
    id: newId('ev_car'),
    kind: 'carousel',
    carouselId: carousel.id,
    carouselSnapshot: carousel,
    name: `📢 ${carousel.name.replace(/^📢\s*/, '')} (${carousel.folder})`,
  })
}

/**
 * Built once, when the module loads. That works because nothing in it depends on state: each
 * handler asks for the active carousel when it is pressed.
 */
const rare = menu(
  { id: 'carouselMenu', title: 'Más del carrusel' },
  html`
    ${menuItem({
      id: 'ssNewCarouselBtn',
      text: '➕ Nuevo Carrusel',
      title: 'Crear un nuevo Carrusel independiente (ej: Anuncios Previa, Sponsors, Cierre)',
      act: askForNew,
    })}
    ${menuItem({ id: 'ssRenameCarouselBtn', text: '✏ Renombrar', title: 'Renombrar carrusel actual', act: rename })}
    ${menuItem({
      id: 'ssSendToPlaylistBtn',
      text: '➕ Playlist',
      title: 'Enviar este Carrusel configurado a la Playlist de Media',
      act: sendToPlaylist,
    })}
    ${menuItem({
      id: 'ssSendToSetlistBtn',
      text: '📅 +Setlist',
      title: 'Enviar este Carrusel al Setlist general del Evento',
      act: sendToSetlist,
    })}
    ${menuItem({
      id: 'ssDeleteCarouselBtn',
      text: '🗑 Eliminar',
      title: 'Eliminar este carrusel guardado',
      act: askForDeletion,
      isDestructive: true,
    })}
  `,
)

/**
 * Opened by a right click on the bar. The profile is read at that moment, and the last entry
 * offers to stop or to launch, depending on whether the carousel is running.
 */
function openBarMenu(event: MouseEvent): void {
  const { id, name, folder } = getActiveCarouselProfile()
  const pin = actions.addOrToggleQuickFavoriteItem
  openZolvaUniversalContextMenu(event, `📢 ${name}`, [
    pin && {
      label: '⭐ Fijar Carrusel en Barra de Favoritos',
      // Only the kind, id and name are pinned, not the carousel's settings.
      onClick: () => pin({ kind: 'carousel', refId: id, name }),
    },
    {
      label: state.folderSlideshowState.active ? '⏹ Detener Anuncios' : `🔴 Lanzar ${shownCount(folder)} en VIVO`,
      onClick: () => toggleCarousel(pressedHere()),
    },
  ])
}

/** Of "Todas" it is the whole bank, the logo included. */
function shownCount(folder?: string): string {
  // A missing folder counts as "Todas". One item gives "1 Anuncio"; none gives "0 Anuncios".
  const { length } = mediaOfFolder(folder || 'Todas')
  return length === 1 ? '1 Anuncio' : `${length} Anuncios`
}

/** Announcements that follow one another by themselves: which ones, how, and for how long. */
export function carouselBar() {
  // The drawing must have a profile to work with: its id marks the chosen option, its folder the
  // chosen folder and the count on the launch button.
  const carousel = getActiveCarouselProfile()
  const { active } = state.folderSlideshowState
  const timeLeft = carouselTimeLeft()
  // The time badge is left out while there is no time to show. The counter shows the place in the
  // run if there is one, and otherwise how many items the folder holds, such as "8 ítems".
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
        ${select({
          id: 'ssFolderSelect',
          title: 'Carpeta de Imágenes y Videos que alimenta este carrusel',
          // Also one that was deleted: else "Todas" would stand there, beside no items.
          options: [...new Set([...state.mediaFolders, carousel.folder])].map(
            (folder) => [folder, `📁 ${folder}`] as const,
          ),
          chosen: carousel.folder,
          choose: (folder) => editCarousel({ folder }),
        })}
        <button class="btn square" id="ssPrevItemBtn" title="Anuncio Anterior" aria-label="Anuncio Anterior" @click=${() => actions.stepCarousel?.(pressedHere(), -1)}>◀</button>
        <button class="btn square" id="ssNextItemBtn" title="Siguiente Anuncio" aria-label="Siguiente Anuncio" @click=${() => actions.stepCarousel?.(pressedHere(), 1)}>▶</button>
        <button class="btn ${active ? 'on-air' : ''}" id="ssToggleLiveBtn" aria-pressed=${active} @click=${pressOnce(() => toggleCarousel(pressedHere()))}>
          ${label(active ? '📢 ANUNCIOS EN VIVO: ON' : `🔴 Lanzar ${shownCount(carousel.folder)}{: OFF}`)}
        </button>
        ${rare}
        ${timeLeft ? html`<b id="ssLiveTimerRemBadge">${timeLeft}</b>` : nothing}
        <span class="remark" id="ssStatusCounterBadge">${carouselPlace() || `${mediaOfFolder(carousel.folder).length} ítems`}</span>
      </div>
      ${carouselSettings(carousel)}
    </div>
  `
}
