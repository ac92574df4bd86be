/*
 * Lays out the worship view and starts its parts. The markup of the library, the centre and the
 * right panel goes to mountWorkspace first; the mount calls after it fill hosts that are found by
 * id, so they cannot run earlier. The tabs read and write state.worshipLibSubTab, which the search
 * also reads to leave its own words out while the Bible is open.
 */
import { html } from 'lit-html'
import { comingText, takeWorshipToProgram } from '#live/worship/take-prepared'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { mountTabs } from '#ui/frame/tabs'
import { mountWorkspace } from '#ui/frame/workspace'
import { mountAutoAdvance } from './auto-advance/auto-advance'
import { biblePane, mountBible } from './bible/bible-pane'
import { beginEntry } from './bible/quick-entry'
import { mountDecks } from './decks/decks'
import { mountTextScale } from './decks/text-scale'
import { mountSongEditor } from './editor/song-editor'
import { libraryPane, mountLibrary } from './library/library'
import { mountCentreBar } from './look/centre-bar'
import { mountRightPanel, rightPanel } from './look/right-panel'
import { worshipMonitors } from './monitors'
import { mountPlaylist, playlistPane } from './playlist/playlist'
import './worship.css'

/**
 * The ids of these sections are named again in the panes of the tabs below; a section renamed in
 * one place only would no longer follow its tab.
 */
const side = html`
  <div id="worshipLibTabs"></div>
  <section class="lib-pane" id="wLibSongsAndTextsPane">${libraryPane}</section>
  <section class="lib-pane" id="wLibBiblePane">${biblePane}</section>
  <section class="lib-pane" id="wLibPlaylistPane">${playlistPane}</section>
`

/** The text view: songs, texts and the order of the meeting, the slides of what is on air and prepared, and the editor. */
export function mountWorshipView(root: HTMLElement): void {
  // Comes before everything else here, since element() is asked for hosts that this markup brings.
  mountWorkspace(root, {
    side,
    centre: html`
      <div id="worshipContextStyleBar"></div>
      <div class="section-head" id="worshipDecksHead"></div>
      <div id="worshipDecks"></div>
      <div id="worshipAutoAdvance"></div>
    `,
    stage: {
      id: 'worshipRightPanel',
      resizerId: 'worshipResizer',
      width: { key: 'zolvavj_worship_right_w', least: 300, most: 780, mostStored: 780 },
      monitors: worshipMonitors,
      take: { view: 'worship', prefix: 'worshipTake', coming: comingText, take: takeWorshipToProgram },
      below: rightPanel,
    },
  })
  // Songs and texts share one pane, so between them only worshipLibSubTab tells which is meant.
  // The playlist's pane is listed under each of the four tabs, and stands alone under its own.
  mountTabs(element('worshipLibTabs'), {
    name: 'Biblioteca',
    attribute: 'data-wlib',
    tabs: [
      {
        value: 'songs',
        label: '🎵 Canciones',
        title: 'Atajo F5 · Biblioteca de Canciones',
        panes: ['wLibSongsAndTextsPane', 'wLibPlaylistPane'],
      },
      {
        value: 'texts',
        label: '📝 Textos',
        title: 'Biblioteca de Textos y Bosquejos',
        panes: ['wLibSongsAndTextsPane', 'wLibPlaylistPane'],
      },
      {
        value: 'bible',
        label: '📖 Biblia',
        title: 'Atajo F6 · Biblia Rápida',
        panes: ['wLibBiblePane', 'wLibPlaylistPane'],
      },
      {
        value: 'playlist',
        // A function, so that the count is read again when the tabs are drawn; with three entries
        // the label reads "📋 Playlist 3".
        label: () => `📋 Playlist ${state.worshipPlaylist.length}`,
        title: 'Playlist de Reunión en columna con Lista/Grilla y Lupa',
        panes: ['wLibPlaylistPane'],
      },
    ],
    topics: ['worship'],
    shown: ({ worshipLibSubTab }) => worshipLibSubTab,
    // The state is written before the raise, so that whoever draws on 'view' already finds the new
    // tab.
    choose(tab: typeof state.worshipLibSubTab) {
      state.worshipLibSubTab = tab
      raise('view')
      // Once it is drawn, and before the next letter: outside a field that one would be a command.
      if (tab === 'bible') queueMicrotask(beginEntry)
    },
  })
  mountLibrary()
  mountBible()
  mountPlaylist()
  mountCentreBar(element('worshipContextStyleBar'))
  mountTextScale(element('worshipDecksHead'), element('worshipDecks'))
  mountDecks(element('worshipDecks'))
  mountAutoAdvance(element('worshipAutoAdvance'))
  mountRightPanel()
  // The editor's card is in neither the side nor the centre above, so it has to be in the page by
  // now from elsewhere.
  mountSongEditor(element('songEditorCard'))
}
