/*
 * Draws the playlist of the meeting and answers clicks, double clicks and dragging on it. The pane
 * is fixed markup with three empty hosts, so it has to stand in the page before mountPlaylist
 * looks them up and hands them to keepDrawn. Entries are read from the state and the view and
 * scale from look at each drawing; only the id of the clicked entry is kept here. A click stores
 * that id and raises 'worship', a topic on which the three hosts are drawn again.
 */
import { html } from 'lit-html'
import { moveWorshipPlaylistItem, setPlaylist } from '#library/songs/meeting-playlist'
import type { WorshipPlaylistEntry } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { choice } from '#ui/controls/choice'
import { menu, menuItem } from '#ui/controls/menu'
import { slider } from '#ui/controls/slider'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { answerClicks } from '#ui/lists/answer-clicks'
import { emptyState } from '#ui/lists/empty-state'
import { sortByDragging } from '#ui/lists/sort-by-dragging'
import { chosenEntry } from './chosen-entry'
import { entryCard, entryRow, launchEntry, previewEntry } from './entry'
import './playlist.css'
import { look, setScale, setView } from './look'

/** The entry that was clicked last. */
let chosenId = ''

/**
 * Gives undefined once the entry has left the playlist, so whoever asks with an id kept from
 * before must expect that.
 */
const entryOf = (id: string) => state.worshipPlaylist.find((entry) => entry.id === id)

/**
 * Rounding hides what floating point leaves over: a scale of 1.15 times 100 is 114.99999999999999
 * and is shown as 115%.
 */
const head = () => {
  const count = state.worshipPlaylist.length
  return sectionHead(
    '📋 Playlist',
    html`
      <span id="wpCountSummaryBadge">${count} ítem${count === 1 ? '' : 's'}</span>
      ${choice({
        name: 'Playlist',
        attribute: 'data-wp-view',
        alternatives: [
          ['list', '☰', '☰ Lista'],
          ['grid', '⊞', 'Alternar entre Lista y Grilla de tarjetas'],
        ],
        chosen: look.view,
        choose: setView,
      })}
      ${menu(
        { id: 'worshipPlaylistMenu', title: 'Más de la playlist', look: 'btn quiet square small' },
        html`
          ${slider({
            id: 'wpScaleV6Slider',
            text: '🔍 Lupa',
            title: 'Lupa de escala de la Playlist',
            least: 0.8,
            most: 1.45,
            step: 0.05,
            value: look.scale,
            shown: `${Math.round(look.scale * 100)}%`,
            slide: setScale,
          })}
          ${menuItem({
            id: 'clearWorshipPlaylistBtn',
            text: '🗑 Vaciar Playlist',
            title: 'Vaciar Playlist de Reunión',
            act: () => setPlaylist([]),
            isDestructive: true,
          })}
        `,
      )}
    `,
  )
}

const nothingThere = emptyState(html`
  La Playlist de Reunión está vacía.<br />
  Usá <b>+Lista</b> en Canciones, Textos o Biblia para armar el orden de este evento.
`)

/**
 * Rows and cards take the same three arguments, so the view only chooses the function that draws.
 */
function entries() {
  const draw = look.view === 'grid' ? entryCard : entryRow
  return state.worshipPlaylist.length > 0
    ? state.worshipPlaylist.map((entry, index) => draw(entry, index, entry.id === chosenId))
    : nothingThere
}

const hint = html`
  <p class="playlist-hint">
    💡 <b>1 Clic</b>: Previo · <b>Doble Clic / ▶</b>: VIVO · <b>↑ ↓</b>: Reordenar
  </p>
`

/**
 * Nothing watches chosenId: it is set before the raise, so that the drawing that follows marks the
 * new entry and shows it below the list.
 */
function preview(entry: WorshipPlaylistEntry): void {
  chosenId = entry.id
  previewEntry(entry)
  raise('worship')
}

export const playlistPane = html`
  <div id="worshipPlaylistHead"></div>
  <ul class="list" id="worshipPlaylistContainer"></ul>
  <div id="worshipPlaylistEntry"></div>
`

export function mountPlaylist(): void {
  const list = element('worshipPlaylistContainer')
  keepDrawn(element('worshipPlaylistHead'), 'worship', head)
  // Class and scale are set on the list itself, because only its contents are drawn from a
  // template.
  keepDrawn(list, ['worship', 'presets'], () => {
    list.classList.toggle('playlist-grid', look.view === 'grid')
    list.style.setProperty('--scale', String(look.scale))
    return entries()
  })
  // The entry is looked up at each drawing, so the hint comes back when the chosen one is removed.
  keepDrawn(element('worshipPlaylistEntry'), ['worship', 'presets'], () => {
    const entry = entryOf(chosenId)
    return entry ? chosenEntry(entry) : hint
  })
  // The list hands over ids. A click on an entry that has gone in the meantime does nothing.
  const withEntry = (act: (entry: WorshipPlaylistEntry) => void) => (id: string) => {
    const entry = entryOf(id)
    if (entry) act(entry)
  }
  answerClicks(list, {
    click: withEntry(preview),
    doubleClick: withEntry(launchEntry),
    openMenu: () => undefined,
  })
  sortByDragging(list, moveWorshipPlaylistItem)
}
