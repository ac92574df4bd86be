/*
 * Draws the playlist panel: a head with the count and buttons, the rows of entries, and the choice
 * of what follows a video. mountMediaPlaylist lays down the empty frame once, then hands three
 * places in it to keepDrawn, which draws them again from the shared state. Clicks come back as the
 * id of a row, and indexOf turns that id into a place in the list at that moment. A single click
 * opens an entry for editing, while a double click or the button at the row's end opens it and
 * also asks for it to go on air or off.
 */
import { html, nothing, render } from 'lit-html'
import { isMediaAssetOffline } from '#library/media/offline'
import {
  moveEventVideoPlaylistItem,
  pushCurrentMediaToPlaylist,
  removeFromPlaylist,
  signOfMedia,
  stepPlaylistEntry,
} from '#library/setlists/media-playlist'
import { setMediaPlaylist } from '#library/setlists/playlists'
import { openCarousel } from '#live/carousel/profiles'
import { isMediaOnAir } from '#live/media/is-on-air'
import { isMediaOnItsWay } from '#live/media/on-its-way'
import { loadEventVideoByIndex } from '#live/media-preview/open'
import { or } from '#model/basics/arithmetic'
import type { EndAction, MediaPlaylistEntry } from '#model/media/media-records'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { recordSelect } from '#ui/controls/record-select'
import { select } from '#ui/controls/select'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { answerClicks } from '#ui/lists/answer-clicks'
import { emptyState } from '#ui/lists/empty-state'
import { listRow } from '#ui/lists/list-row'
import { launchButton, rowTool } from '#ui/lists/row-buttons'
import { sortByDragging } from '#ui/lists/sort-by-dragging'
import { showTab } from './bank/shown-items'

/**
 * A falsy answer means there was nothing loaded to push, so the operator is told how to load
 * something first. After a successful push nothing is said here.
 */
const pushOpenMedia = pressOnce(() => {
  if (!pushCurrentMediaToPlaylist()) {
    void showAlert('Primero hacé clic en un loop, video, imagen o audio abajo para cargarlo en Previo.')
  }
})

const head = () => {
  const count = state.eventVideosPlaylist.length
  return sectionHead(
    '📋 Playlist{ de Reproducción}',
    html`
      <span class="remark">${count} ítem${count === 1 ? '' : 's'}</span>
      <button
        class="btn"
        id="addSelectedMediaToPlaylistBtn"
        title="Enviar el video actual con todos sus ajustes a la Playlist"
        @click=${pushOpenMedia}
      >
        ${label('➕ Tirar a Playlist')}
      </button>
      ${menu(
        { id: 'mediaPlaylistMenu', title: 'Más de la playlist' },
        menuItem({
          id: 'clearVideoPlaylistBtn',
          text: '🧹 Vaciar',
          act: () => setMediaPlaylist([]),
          isDestructive: true,
        }),
      )}
    `,
  )
}

/**
 * The trim marks are fractions of the whole file, so the clip's length is the duration times the
 * distance between them: 120 s with marks 0.25 and 0.75 gives 60 s. Missing marks count as 0 and
 * 1, the whole file, and a missing duration as 0.
 */
function lengthOf(entry: MediaPlaylistEntry): string {
  // A carousel shows seconds per picture and then the transition. A transition of 0 stays 0ms,
  // because ?? replaces just null and undefined.
  if (entry.mediaType === 'carousel') return `${or(entry.imgDurationSec, 7)}s · ${entry.transMs ?? 300}ms`
  if (entry.mediaType === 'live') return 'EN VIVO'
  if (entry.mediaType === 'image') return 'FIJA'
  return fmtMediaSec((entry.duration ?? 0) * ((entry.trimOut ?? 1) - (entry.trimIn ?? 0)))
}

/**
 * Tells in a few words what the entry does with sound and picture. The carousel is answered first,
 * so the fields taken apart below are read from the other kinds alone.
 */
function soundOf(entry: MediaPlaylistEntry): string {
  if (entry.mediaType === 'carousel') return '🔊'
  const { mediaType, pinAsOverlay, audioEnabled, visualEnabled } = entry
  if (mediaType === 'image') return pinAsOverlay ? '📌 Overlay' : '🖼 Visual'
  if (mediaType === 'audio') return visualEnabled ? '⬛ Audio+Negro' : '🎵 Sobre Loop'
  // Compared with false on purpose: an entry without this field counts as having sound, and the
  // same holds for visualEnabled on the next line. Mute is tested first, so a video with both
  // switched off reads as mute.
  if (audioEnabled === false) return '🔇 Mute'
  return visualEnabled === false ? '🔊 Solo Audio' : '🔊'
}

/**
 * A still picture and a live signal have no end to loop from, so they give undefined, which
 * entryRow filters out of the detail line.
 */
const loopOf = (entry: MediaPlaylistEntry) =>
  entry.mediaType === 'image' || entry.mediaType === 'live' ? undefined : entry.loopItem ? '🔁' : '1x'

/**
 * Gives -1 when the id is no longer in the list. Reading the list at -1 gives undefined, so code
 * that takes an entry this way has to allow for a missing one.
 */
const indexOf = (id: string) => state.eventVideosPlaylist.findIndex((entry) => entry.id === id)

/** A carousel has no clip to edit: its settings open instead. */
function openEntry(id: string): void {
  // Looked up anew by id, because the place a row had when it was drawn may have changed since
  // through dragging, stepping or removing.
  const entry = state.eventVideosPlaylist[indexOf(id)]
  if (entry?.mediaType === 'carousel') {
    openCarousel(entry.carouselId)
    showTab('slideshow')
  } else {
    loadEventVideoByIndex(indexOf(id))
  }
}

/**
 * Serves both the button at the end of the row and the double click, so the two behave alike. An
 * entry that is offline is answered with a message and is neither opened nor launched.
 */
function launchEntry(entry: MediaPlaylistEntry): void {
  if (isMediaAssetOffline(entry)) {
    void showAlert(`⚠️ "${entry.name}" está fuera de línea.`)
    return
  }
  // Read before the entry is opened, so that the request below is the opposite of what was true at
  // the press: an entry on air is asked off with false, one off air is asked on with true.
  const wasOnAir = isMediaOnAir(entry)
  openEntry(entry.id)
  // The action is called through ?. and the press does no more than open the entry as long as no
  // such action is set.
  void actions.launchMediaObjectToLive?.(pressedHere(), entry, !wasOnAir)
}

/**
 * Builds one row from the entry and its place. The place counts from 0, so the number shown is one
 * higher, and it is also compared with activeEventVideoIdx to mark the prepared entry. On air wins
 * over prepared: a row does not carry both marks. The tools pass the id and not the place, which
 * keeps them right after the order changes.
 */
function entryRow(entry: MediaPlaylistEntry, index: number) {
  const { id, name } = entry
  const isGone = isMediaAssetOffline(entry)
  // A missing file rules out the on-air mark, so a row cannot look muted and on air at once.
  const isOnAir = !isGone && isMediaOnAir(entry)
  return listRow({
    id,
    number: index + 1,
    sign: signOfMedia(entry),
    name,
    title: isGone ? '⚠️ Archivo fuera de línea / eliminado de la biblioteca.' : name,
    detail: [lengthOf(entry), soundOf(entry), loopOf(entry)].filter(Boolean).join(' · '),
    tools: [
      rowTool('↑', 'Subir en la Playlist', () => stepPlaylistEntry(id, -1)),
      rowTool('↓', 'Bajar en la Playlist', () => stepPlaylistEntry(id, 1)),
      rowTool('✕', 'Quitar', () => removeFromPlaylist(id)),
    ],
    end: launchButton(isOnAir, () => launchEntry(entry), isMediaOnItsWay(entry)),
    marks: { 'on-air': isOnAir, muted: isGone, prepared: !isOnAir && index === state.activeEventVideoIdx },
  })
}

/**
 * Made once and shown whenever the list is empty, since it depends on no state.
 */
const nothingThere = emptyState(html`
  Seleccioná cualquier loop, video, imagen o audio abajo y pulsá <b>"➕ Tirar a Playlist"</b> o <b>"+Lista"</b>.
`)

/**
 * Each pair holds the value kept in the state and the text the operator reads. The value
 * 'go_specific_preset' is also tested in endChoice, where it brings up the second choice, so the
 * two must stay the same.
 */
const endActions: readonly (readonly [EndAction, string])[] = [
  ['back_to_preset', 'Volver al Preset VIVO actual (Fade)'],
  ['go_specific_preset', 'Ir a un Preset específico...'],
  ['next_video', 'Pasar al siguiente video de la Playlist'],
  ['loop_one', 'Repetir en Loop'],
  ['go_logo', 'Ir a Logo Institucional'],
  ['go_black', 'Ir a Negro (Blackout)'],
  ['hold_last', 'Pausar en último frame'],
]

/** What follows a video that plays once. */
const endChoice = () => html`
  <label class="video-end">
    <span class="remark">${label('Al terminar{ un video sin Loop en VIVO}:')}</span>
    ${select({
      id: 'vidEndActionSelect',
      options: endActions,
      chosen: state.videoEnd.choice,
      choose: (choice) => actions.chooseEndAction?.({ choice }),
    })}
  </label>
  ${
    state.videoEnd.choice === 'go_specific_preset'
      ? recordSelect({
          id: 'vidEndPresetSelect',
          title: 'Preset que sigue al video',
          none: 'Elegí un Preset...',
          records: state.presets,
          option: ({ isOverlay, name }) => (isOverlay ? undefined : name),
          chosen: state.videoEnd.presetId,
          choose: (presetId) => actions.chooseEndAction?.({ presetId }),
        })
      : nothing
  }
`

/** The clips of the meeting in their order, each with settings of its own. */
export function mountMediaPlaylist(root: HTMLElement): void {
  // The frame has to be in the page before the lines below, which look up its three places by id.
  render(
    html`
      <div id="mediaPlaylistHead"></div>
      <ul class="list" id="eventVideoPlaylist"></ul>
      <div class="toolbar" id="mediaPlaylistEnd"></div>
    `,
    root,
  )
  const list = element('eventVideoPlaylist')
  keepDrawn(element('mediaPlaylistHead'), 'playlist', head)
  // The rows show more than the playlist itself: launches under way and files that went offline
  // change them too, hence the further topics. A change that affects a row but raises none of
  // these would leave the old row standing.
  keepDrawn(list, ['playlist', 'onItsWay', 'bank', 'carousel'], () =>
    state.eventVideosPlaylist.length > 0 ? state.eventVideosPlaylist.map(entryRow) : nothingThere,
  )
  // The presets are a topic here because the second choice lists them by name. It is drawn just
  // while 'go_specific_preset' is chosen, and overlays give undefined in place of a name there.
  keepDrawn(element('mediaPlaylistEnd'), ['playlist', 'presets'], endChoice)
  answerClicks(list, {
    click: openEntry,
    doubleClick(id) {
      // The list hands over an id alone, and the entry may have been removed since the row was
      // drawn, so a missing one is passed over.
      const entry = state.eventVideosPlaylist[indexOf(id)]
      if (entry) launchEntry(entry)
    },
    // Rows of this list have no menu to open, so the handler does nothing.
    openMenu: () => undefined,
  })
  sortByDragging(list, moveEventVideoPlaylistItem)
}
