/*
 * Lets the operator step, hide, close and restyle the text in use from the home view. The template
 * only holds places; mountQuickText fills them once it is on the page and keeps heading and slides
 * up to date by topic. Both work on one item, the text on air or else the prepared one, and follow
 * the shared state. A deck on air takes over the heading and the step buttons, while the list goes
 * on showing the text.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { backgroundFolders } from '#library/scenes/folders'
import { deckOnAir } from '#live/decks/show-slide'
import { jumpToWorshipSlide } from '#live/worship/slides'
import { setCloseToLogo } from '#live/worship/target-look'
import { finder } from '#model/basics/finder'
import type { Slide } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { showView } from '#state/views'
import { check } from '#ui/controls/check'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { answerClicks } from '#ui/lists/answer-clicks'
import { cardWidth } from '#ui/lists/card-width'
import { emptyState } from '#ui/lists/empty-state'
import { keepInSight } from '#ui/lists/keep-in-sight'
import { mountBackgroundMosaic, mountStyleMosaic } from '#ui/lists/look-mosaics'
import { mountMosaicTools } from '#ui/lists/mosaic-tools'

/**
 * Shared by both mosaics; each adds its own id and title, so the two sliders move independently
 * within the same limits.
 */
const widths = { least: 90, most: 200, usual: 115 }

export const quickText = html`
  <div id="quickTextHead"></div>
  <div class="quick-slides">
    <ul class="list" id="homeQuickSlidesList"></ul>
    <details class="fold">
      <summary>${label('🔤 Estilos de Texto')}</summary>
      <div class="toolbar" id="homeQuickStyleTools"></div>
      <div class="card-grid quick-mosaic" id="homeQuickTextStylesGrid"></div>
    </details>
    <details class="fold">
      <summary>${label('🌌 Fondos')}</summary>
      <div class="toolbar" id="homeQuickBgTools"></div>
      <div class="card-grid quick-mosaic" id="homeQuickBgMosaicGrid"></div>
    </details>
  </div>
`

/**
 * A text that is fading out no longer counts. From the moment it starts to close, heading and list
 * turn to the prepared item, although the state is still active.
 */
const isOnAir = () => state.liveWorshipState.active && !state.liveWorshipState.closing

/** What is on air, else what is prepared. */
const shownItem = () => (isOnAir() ? state.liveWorshipState : state.previewWorshipItem)

/**
 * Asks for the deck first, as title does, so the buttons move what the heading names. An action
 * that has not been registered is skipped silently.
 */
const step = (by: -1 | 1) =>
  deckOnAir() ? actions.stepPresentationSlide?.(pressedHere(), by) : actions.stepWorshipSlide?.(by)

function title(): string {
  const deck = deckOnAir()
  // slideIdx counts from 0: the third of 12 slides has index 2 and reads '3/12'.
  if (deck) return `🔴 ${deck.title} · ${state.livePresentationState.slideIdx + 1}/${deck.slides.length}`
  const item = shownItem()
  if (!item) return '📖 Sin Canción / Cita activa'
  return `${isOnAir() ? '🔴' : '👁'} ${item.title}`
}

/**
 * Wrapped once, outside head: wrapped inside, each redraw would make a new handler, and whatever
 * pressOnce remembers between presses would be lost.
 */
const hide = pressOnce(() => actions.toggleHideMainLyrics?.())

const head = () => html`
  <div class="section-head">
    <h2 id="homeQuickWorshipTitle" title=${title()}>${label(title())}</h2>
    <button class="btn small quiet" @click=${() => showView('worship')}>Abrir Vista ↗</button>
  </div>
  <div class="toolbar">
    <button class="btn small" @click=${() => step(-1)}>◀ Ant.</button>
    <button class="btn small next" @click=${() => step(1)}>Sig. ▶</button>
    <button class="btn small" title="Ocultar o mostrar la letra" @click=${hide}>${label('🙈 F9')}</button>
    <button class="btn small" title="Cerrar con fundido" @click=${() => actions.closeLiveWorshipSong?.(pressedHere())}>
      ${label('🧹 Salir')}
    </button>
    ${check({
      id: 'homeQuickCloseToLogoChk',
      text: '→Logo',
      title: 'Ir a Logo automáticamente al cerrar canción',
      isOn: state.closeSongGoToLogo,
      set: setCloseToLogo,
    })}
  </div>
`

/**
 * Each row is one line, so the breaks become slashes: 'Santo\nSanto' reads 'Santo / Santo'. A
 * blank slide shows the placeholder even if it still has text.
 */
const textOf = ({ isBlank, text }: Slide) => (isBlank ? '(Vacío)' : text.replaceAll('\n', ' / '))

function slides() {
  // With nothing on air or prepared, the empty object and the default array lead to the hint below
  // and not to an error.
  const { slides: shown = [], slideIdx } = shownItem() ?? {}
  if (shown.length === 0)
    return emptyState('Seleccioná una canción, texto o cita del Setlist para controlarla desde aquí.')
  // data-id carries the index from 0, which the click below turns back into a number; the visible
  // number, used when a slide has no tag, counts from 1. The mark needs isOnAir as well, since a
  // prepared item may have a slideIdx without being shown anywhere.
  return shown.map(
    (slide, index) => html`
      <li class=${classMap({ row: true, 'on-air': isOnAir() && index === slideIdx })} data-id=${index}>
        <span class="row-name"><b>[${slide.tag || index + 1}]</b> ${textOf(slide)}</span>
      </li>
    `,
  )
}

/** The text in use, to be stepped and changed without leaving the media view. */
export function mountQuickText(): void {
  // Needs 'decks' besides 'worship', because a deck on air changes the heading. The list below
  // shows no deck and does without.
  keepDrawn(element('quickTextHead'), ['worship', 'decks'], head)
  const list = element('homeQuickSlidesList')
  keepDrawn(list, 'worship', slides)
  // The string changes with the text or with its slide, and so tells a real move from a mere
  // redraw. Both parts are needed: two songs may each stand at slide 0.
  keepInSight(list, '.on-air', () => `${state.liveWorshipState.refId} ${state.liveWorshipState.slideIdx}`)
  // While a text is on air, null goes along and the jump stays within it; otherwise the prepared
  // item is passed, so a click can start it at that slide. Double click and menu are given as
  // empty functions, as the rows offer nothing for them.
  answerClicks(list, {
    click: (index) => jumpToWorshipSlide(pressedHere(), Number(index), isOnAir() ? null : state.previewWorshipItem),
    doubleClick: () => undefined,
    openMenu: () => undefined,
  })
  const styles = element('homeQuickTextStylesGrid')
  // Built before it is rendered into the tools, since it is tied to the grid whose cards it
  // scales. Its change raises 'worship'.
  const styleWidth = cardWidth(styles, {
    ...widths,
    id: 'homeQuickStyleScaleSlider',
    title: 'Escalar tamaño de tarjetas de Estilos de Texto',
    change: () => raise('worship'),
  })
  render(styleWidth, element('homeQuickStyleTools'))
  mountStyleMosaic(styles, { folder: '', isFound: finder('') })
  const backgrounds = element('homeQuickBgMosaicGrid')
  // The tools are an argument, so they are mounted before the mosaic that receives their result.
  mountBackgroundMosaic(
    backgrounds,
    mountMosaicTools(element('homeQuickBgTools'), backgrounds, {
      folderId: 'homeQuickBgCatSel',
      searchId: 'homeQuickBgSearchInp',
      width: { ...widths, id: 'homeQuickBgScaleSlider', title: 'Escalar tamaño de tarjetas de Fondos' },
      folderTitle: 'Filtrar fondos por carpeta/categoría',
      allFolders: '📁 Todos',
      folders: backgroundFolders,
      topic: 'folders',
    }),
  )
}
