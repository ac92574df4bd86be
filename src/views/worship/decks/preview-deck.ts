/*
 * Draws the prepared item as a deck of slide cards, with tools to launch it, and the hint that
 * takes its place when nothing is prepared. The card at item.slideIdx is shown as the current one,
 * and slides that contain the searched words get them marked. What the tools offer depends on the
 * program deck too, through itemOnAir.
 */
import { html, nothing } from 'lit-html'
import { findSlide } from '#library/songs/search-songs'
import { launchPrepared } from '#live/worship/go-live'
import { closePreview } from '#live/worship/preview'
import { preparedPicture } from '#live/worship/take-prepared'
import type { PreviewWorshipItem } from '#model/songs/worship-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { deckButton } from '#ui/controls/deck-button'
import { deck } from '#ui/lists/deck'
import { emptyState } from '#ui/lists/empty-state'
import { searched } from '../search'
import { itemOnAir } from './program-deck'
import { slideCard } from './slide-card'
import { wordsBelow } from './words-below'

const role = '👁 PREVIO{ / PREPARADA}'

/** The scene that a take would leave or bring below the text. */
function sceneBelow({ bgPresetId }: PreviewWorshipItem) {
  // The item's own background comes first; an empty or missing id falls back to the one selected
  // for the preview. If no preset has that id, the result is undefined.
  const id = bgPresetId || preparedPicture().selectedPreviewPresetId
  return state.presets.find((preset) => preset.id === id)
}

/**
 * The launch button starts at index 0 whichever slide is picked. Closing is offered only while
 * something is on air, which then takes the room that the preview leaves.
 */
const tools = (item: PreviewWorshipItem) => html`
  ${wordsBelow(sceneBelow(item))}
  ${deckButton('sendPreviewSongToLiveBtn', '🔴 Lanzar desde Slide #1', () => launchPrepared(pressedHere(), item, 0))}
  ${itemOnAir() ? deckButton('closePreviewDeckBtn', '✕', closePreview, { title: 'Cerrar el Previo', look: 'quiet square' }) : nothing}
`

export function previewDeck(item: PreviewWorshipItem) {
  // Read once for all cards. Each slide is searched as a list of its own, so index 0 means that
  // this very slide matches; the others get no words to mark.
  const query = searched()
  return deck(
    {
      state: 'prepared',
      role,
      title: item.title,
      detail: `${item.slides.length} slides · Doble clic en cualquier slide para salir en VIVO`,
      tools: tools(item),
    },
    item.slides.map((slide, index) =>
      slideCard(slide, {
        deck: 'preview',
        index,
        isShown: index === item.slideIdx,
        found: findSlide([slide], query) === 0 ? query : undefined,
      }),
    ),
  )
}

/**
 * Built once when the module loads, which works because nothing in it depends on the state.
 */
export const nothingPrepared = deck(
  {
    state: '',
    role,
    title: 'Ninguna canción seleccionada',
    detail: '1 clic en Lista o Playlist abre todas sus slides aquí · Doble clic en un slide arranca en VIVO',
  },
  emptyState(html`
    Hacé <b>1 clic</b> en cualquier Canción, Texto o Versículo (de la Lista o de la Playlist) para ver todas sus
    diapositivas en este panel Previo, y dale <b>doble clic a cualquier slide</b> para empezar a reproducirla en VIVO.
  `),
)
