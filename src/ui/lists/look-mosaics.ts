import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { assignBgToActiveSong, assignStyleToActiveSong } from '#live/worship/assign-look'
import { useStyle } from '#live/worship/target-look'
import type { ScenePreset } from '#model/scenes/scene'
import type { WorshipTheme } from '#model/songs/text-theme'
import { renderThemeVisualThumbnail } from '#program/slide-text/theme-thumbnail'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { QUICK } from '#ui/controls/double-click'
import { drawnCanvas } from '#ui/frame/drawn-canvas'
import type { Answers } from './answer-clicks'
import { cardGrid } from './card-grid'
import { emptyState } from './empty-state'
import type { MosaicFilter } from './mosaic-tools'
import { pictureCard } from './picture-card'
import { sceneThumbnail } from './scene-thumbnail'

const size = [200, 112] as const

/** So many backgrounds stand in a mosaic at the most; the search finds the others. */
const MOST = 48

/** With Ctrl a click gives the look to the song that the operator works on. Two quick ones are one. */
function answerLook(
  assign: (id: string) => boolean,
  use: (id: string) => void,
  launch: (id: string) => void = stays,
): Pick<Answers, 'click' | 'doubleClick'> {
  const hasKey = ({ ctrlKey, metaKey }: MouseEvent) => ctrlKey || metaKey
  let assigned = { id: '', at: -QUICK }
  return {
    click(id, event) {
      if (hasKey(event)) {
        if (assigned.id === id && event.timeStamp - assigned.at < QUICK) return
        assigned = { id, at: event.timeStamp }
        if (assign(id)) return
      }
      use(id)
    },
    doubleClick(id, event) {
      if (!hasKey(event)) launch(id)
    },
  }
}

const nothingFound = () => emptyState('Sin resultados.')
const stays = () => undefined

const styleCard = (theme: WorshipTheme) => {
  const isActive = theme.id === state.liveWorshipState.themeId
  return pictureCard({
    id: theme.id,
    name: theme.name,
    picture: drawnCanvas([theme], size, (canvas) => renderThemeVisualThumbnail(canvas, theme)),
    badge: isActive ? '✓ ACTIVO' : undefined,
    hint: isActive ? undefined : '🔤 Estilo',
    tip: `Estilo de Texto: ${theme.name} (${theme.font}) — Clic para aplicar`,
    line: theme.folder ?? 'General',
    marks: { prepared: isActive },
    isFixed: true,
  })
}

/** The text styles; a click makes one the style on air, and with Ctrl that of the song in hand. */
export const mountStyleMosaic = (grid: HTMLElement, filter: MosaicFilter): void =>
  cardGrid(grid, ['worship', 'view'], {
    items() {
      const { folder: wanted } = filter
      return state.worshipThemes.filter(
        ({ name, font, folder = 'General' }) => (!wanted || folder === wanted) && filter.isFound(name, font, folder),
      )
    },
    card: styleCard,
    empty: nothingFound,
    ...answerLook(assignStyleToActiveSong, useStyle),
    openMenu: stays,
    move: stays,
  })

const backgroundCard = (scene: ScenePreset) => {
  const isOnAir = scene.id === state.liveProgramPresetId
  return pictureCard({
    id: scene.id,
    name: scene.name,
    picture: sceneThumbnail({ scene, time: 1.4 }, size),
    badge: isOnAir ? '● VIVO' : undefined,
    hint: isOnAir ? undefined : '🌌 Fondo',
    tip: `Fondo: ${scene.name} (${scene.folder || 'General'}) — 1 Clic Previo · 2 Clics VIVO`,
    line: scene.folder ?? 'General',
    marks: { 'on-air': isOnAir, prepared: !isOnAir && scene.id === state.selectedPreviewPresetId },
    isFixed: true,
  })
}

/** The backgrounds: a click prepares one, a double click puts it on air, and one with Ctrl gives it to the song in hand. */
export const mountBackgroundMosaic = (grid: HTMLElement, filter: MosaicFilter): void =>
  cardGrid(grid, ['presets', 'preview', 'onAir', 'view', 'folders'], {
    items() {
      const { folder: wanted } = filter
      return state.presets
        .filter(
          ({ isOverlay, isPinnedEmpty, name, folder }) =>
            !isOverlay && (!wanted || folder === wanted || isPinnedEmpty) && filter.isFound(name, folder),
        )
        .slice(0, MOST)
    },
    card: backgroundCard,
    empty: nothingFound,
    ...answerLook(assignBgToActiveSong, preparePresetInPreview, (id) => actions.takeScene?.(pressedHere(), id)),
    openMenu: stays,
    move: stays,
  })
