/*
 * Draws the save button of the open clip and the menu with its further actions: add to the
 * playlist, use as logo, delete. The actions take no clip as argument; those shown here look it up
 * with openFile when pressed. The save button stands out while the volume heard in preview differs
 * from the saved one.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { settingsOf } from '#library/media/clip-settings'
import { openFile } from '#library/media/open-item'
import { pushCurrentMediaToPlaylist } from '#library/setlists/media-playlist'
import { assignMediaBankItemAsLogo } from '#live/logo/choose-logo'
import { keepClipSettings } from '#live/media-preview/edit'
import { deleteOpenMedia } from '#live/media-preview/open'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { showAlert } from '#ui/dialogs/messages'

/**
 * Refuses with a message when nothing is open, and with another for sound and live sources; only
 * images, loops and videos reach assignMediaBankItemAsLogo. The messages are not waited for, as
 * nothing follows them.
 */
function useAsLogo(): void {
  const open = openFile()
  if (!open) void showAlert('Seleccioná primero una Imagen, Loop o Video.')
  else if (open.mediaType === 'audio' || open.mediaType === 'live')
    void showAlert('Elegí una Imagen, un Loop o un Video para usar como Logo.')
  else assignMediaBankItemAsLogo(open)
}

/** All else is kept with each change. */
function isVolumeToBeSaved(): boolean {
  // A clip saved at 1 and set to 0.4 in preview gives true; once 0.4 is saved both sides agree and
  // it gives false. With no open clip there is nothing to save.
  const open = openFile()
  return open !== undefined && settingsOf(open).volume !== state.mediaPvwTransform.volume
}

/** The main console chooses the logo. */
const logoButton = menuItem({
  id: 'rightSetMediaAsLogoBtn',
  text: '🎬 Usar como Logo',
  title: "Asignar esta Imagen, Video o Loop como el 'Ir a Logo' principal",
  act: useAsLogo,
})

/** What can be done with the open clip. */
export const clipTools = () => html`
  <button
    class=${classMap({ btn: true, small: true, next: isVolumeToBeSaved() })}
    id="saveClipSettingsToPlaylistBtn"
    title="Guardar ajustes en el clip seleccionado"
    @click=${keepClipSettings}
  >
    ${label('💾 Guardar')}
  </button>
  ${menu(
    { id: 'clipMenu', title: 'Más acciones del clip' },
    html`
      ${menuItem({
        id: 'rightAddToPlaylistBtn',
        text: '➕ Playlist',
        title: 'Agregar este clip con estos ajustes a la Playlist',
        act: pushCurrentMediaToPlaylist,
      })}
      ${state.IS_COMPANION_CONTROL_WIN ? nothing : logoButton}
      ${menuItem({
        id: 'deleteSelectedMediaBtn',
        text: '🗑 Eliminar',
        title: 'Eliminar este asset de la biblioteca/playlist',
        act: deleteOpenMedia,
        isDestructive: true,
      })}
    `,
  )}
`
