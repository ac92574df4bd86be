/*
 * Draws the top bar: the view tabs, the "Estudio" menu, the favourites switch, the place of the
 * second console, the transition settings and the master buttons. The bar is a function of the
 * state and is drawn again on the events named at mounting. The transition settings go the other
 * way: they write straight into the switcher and are not read back from it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { LONGEST_FADE, switcher } from '#live/switcher/switcher'
import type { TransitionType } from '#model/desk/shown-state'
import { state } from '#state/state'
import { showView } from '#state/views'
import { tabs } from '#ui/controls/choice'
import { menu } from '#ui/controls/menu'
import { textTo } from '#ui/controls/typed'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { runningVersion } from '../updates/check'
import { areFavouritesFolded, toggleFavourites } from './favourites/favourites-bar'
import { masterButtons } from './masters'
import { secondConsole } from './second-console'
import { studioTools } from './studio-tools'
import { mainViews, studioViews, type ViewEntry } from './views'

/**
 * No option is marked as selected, so the browser starts with the first one, Fade.
 */
const transitions: readonly [TransitionType, string][] = [
  ['fade', 'Fade'],
  ['cut', 'Cut'],
  ['push', 'Push'],
  ['swipe', 'Swipe'],
]

/**
 * Serves both the main tabs and the "Estudio" menu. The active view stands in one of the two
 * lists, so the other group shows none as chosen.
 */
const viewTabs = (name: string, views: readonly ViewEntry[]) =>
  tabs({
    name,
    attribute: 'data-view',
    alternatives: views.map(({ view, label }) => [view, label] as const),
    chosen: state.activeView,
    choose: showView,
  })

/**
 * The button looks active while one of the views inside the menu is open: 'setup' gives "tab
 * active", 'home' gives "tab". Otherwise a closed menu would not show where the operator is.
 */
const studio = () =>
  menu(
    {
      id: 'studioDropdownPanel',
      buttonId: 'studioDropdownBtn',
      title: 'Estudio',
      face: 'Estudio ▾',
      look: studioViews.some(({ view }) => view === state.activeView) ? 'tab active' : 'tab',
    },
    html`${viewTabs('Estudio', studioViews)} ${studioTools()}`,
  )

/**
 * The value 800 is a fixed attribute and only the starting value. Redraws do not touch it, so what
 * the operator typed or chose stays. What is typed goes to switcher.milliseconds by way of textTo;
 * min, max and step alone do not stop a browser from accepting other typed numbers.
 */
const transitionControls = () => html`
  <div title="Transición de Take, Overlays, Logo y Negro">
    <select
      class="field"
      id="transitionTypeSelect"
      aria-label="Transición"
      @change=${(event: Event) => {
        switcher.type = (event.target as HTMLSelectElement).value as TransitionType
      }}
    >
      ${transitions.map(([type, label]) => html`<option value=${type}>${label}</option>`)}
    </select>
    <input
      class="field"
      id="crossfadeInput"
      type="number"
      min="0"
      max=${LONGEST_FADE}
      step="50"
      value="800"
      aria-label="Duración de la transición en milisegundos"
      @input=${textTo((text) => {
        switcher.milliseconds = text
      })}
    />
  </div>
`

/** While black or the logo covers the hall, nothing else that is done here is seen there: a red line says so. */
const isHallCovered = () => state.isBlackout || state.isLogoMode

/**
 * The class "covered" sits on the whole row, so the warning shows in whichever view is open.
 */
const topBar = () => html`
  <div class=${classMap({ 'top-row': true, covered: isHallCovered() })}>
    <strong class="brand">
      Zolva<span class="long"> VJ Studio</span> <small class="long" id="versionBadge">v${runningVersion()}</small>
    </strong>
    <nav>${viewTabs('Vistas', mainViews)} ${studio()}
      <button
        class=${classMap({ tab: true, active: !areFavouritesFolded() })}
        id="toggleQuickFavBarBtn"
        title="Contraer / Mostrar Barra Superior de Favoritos"
        aria-label="Favoritos"
        @click=${toggleFavourites}
      >
        <i class="icon">⭐</i>
      </button>
      ${secondConsole()}
    </nav>
    <div class="masters">${transitionControls()} ${masterButtons()}</div>
  </div>
`

/**
 * What topBar reads must have its event in this list, or the bar goes stale: 'updates', for one,
 * brings both the running version in the badge and the news pill in the menu.
 */
export const mountTopBar = (root: HTMLElement): void =>
  keepDrawn(root, ['view', 'packs', 'overlays', 'logo', 'worship', 'favourites', 'updates'], topBar)
