import { sceneById } from '#library/scenes/library'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scene'
import type { LassoGrid } from '#ui/dialogs/lasso'
import type { CardButton } from './card'
import { sortByDragging } from './card-drag'
import { walkByKeys } from './card-keys'
import { hoverCard } from './hovered-card'

/** What the cards of a grid do. */
export interface CardAnswers {
  buttons: readonly CardButton[]
  click: (scene: ScenePreset, event: MouseEvent) => void
  doubleClick: (scene: ScenePreset, event: MouseEvent) => void
  openMenu: (scene: ScenePreset, event: MouseEvent) => void
  /** A click between the cards. */
  clickBeside: () => void
}

interface Hit {
  card: HTMLElement
  scene: ScenePreset
  /** The button or selector that was hit: what happens there is not meant for the card. */
  control: HTMLElement | null
}

function hitBy({ target }: Event): Hit | undefined {
  const element = target as Element
  const card = element.closest<HTMLElement>('.preset-card')
  const scene = card && sceneById(card.dataset.pcardId ?? PINNED_EMPTY_ID)
  return scene ? { card, scene, control: element.closest('button, select') } : undefined
}

/** Milliseconds. */
const DOUBLE_CLICK = 500

/** Tells a double click that the browser takes for two clicks: the hand moved between them, or pressed Enter. */
function watchForDoubleClicks() {
  let first: { id: string; at: number } | undefined
  return ({ id }: ScenePreset, { detail, timeStamp }: MouseEvent): boolean => {
    const isSecond = detail < 2 && first?.id === id && timeStamp - first.at < DOUBLE_CLICK
    first = detail > 1 || isSecond ? undefined : { id, at: timeStamp }
    return isSecond
  }
}

/**
 * Lets the cards of a grid answer. The grid listens and goes by the scene's id, since the second click
 * of a double click meets a card that the first has redrawn.
 */
export function answerCards(grid: LassoGrid, answers: CardAnswers): void {
  const endsDoubleClick = watchForDoubleClicks()
  grid.addEventListener('click', (event) => {
    if (grid._suppressNextClickFromLasso) return
    const hit = hitBy(event)
    if (!hit) {
      answers.clickBeside()
    } else if (hit.control) {
      answers.buttons.find(({ act }) => act === hit.control?.dataset.act)?.run(hit.scene)
    } else {
      answers.click(hit.scene, event)
      if (endsDoubleClick(hit.scene, event)) answers.doubleClick(hit.scene, event)
    }
  })
  grid.addEventListener('dblclick', (event) => {
    const hit = hitBy(event)
    if (hit && !hit.control) answers.doubleClick(hit.scene, event)
  })
  grid.addEventListener('contextmenu', (event) => {
    const hit = hitBy(event)
    if (hit && !hit.scene.isPinnedEmpty) answers.openMenu(hit.scene, event)
  })
  grid.addEventListener('pointerover', (event) => {
    const hit = hitBy(event)
    if (hit) hoverCard(hit.card.querySelector('canvas'), hit.scene.id)
    else hoverCard(null)
  })
  grid.addEventListener('pointerleave', () => hoverCard(null))
  sortByDragging(grid)
  walkByKeys(grid)
}
