/*
 * Makes the buttons and menu entries that catalogue cards share. Each function binds a scene to an
 * action and returns a plain description that the card or the menu draws. Nothing happens until it
 * is pressed; then the work goes to the scene library or to the registered actions.
 */
import { fileScenes, stepCatalogPresetInVisibleList } from '#library/scenes/library'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import { pressOnce } from '#ui/controls/press-once'
import type { MenuAction } from '#ui/dialogs/context-menu'
import type { CardButton } from '#ui/lists/picture-card'

/**
 * The new value is worked out on the press, as the opposite of what this scene object then holds.
 */
export const favouriteButton = (scene: ScenePreset): CardButton => ({
  act: 'fav',
  icon: '★',
  title: 'Marcar como Favorito',
  isOn: scene.favorite,
  run: pressOnce(() => fileScenes([scene], { favorite: !scene.favorite })),
})

/**
 * Shared by button and menu entry. Without a registered action it does nothing.
 */
const addToSetlist = ({ id, name }: ScenePreset) =>
  actions.addMasterEventItem?.({ kind: 'preset', presetId: id, name: `🌌 ${name}` })

export const setlistButton = (scene: ScenePreset): CardButton => ({
  act: 'addSet',
  icon: '📅',
  title: '+Set: Enviar al Setlist',
  run: pressOnce(() => addToSetlist(scene)),
})

export const setlistEntry = (scene: ScenePreset): MenuAction => ({
  label: '📅 Enviar al Setlist',
  onClick: () => addToSetlist(scene),
})

export const pinEntry = ({ id, name }: ScenePreset, kind: 'preset' | 'overlay'): MenuAction => ({
  label: '⭐ Fijar en Barra de Favoritos',
  onClick: () => actions.addOrToggleQuickFavoriteItem?.({ kind, refId: id, name }),
})

/**
 * A function, not a list: it is called on the press, so the step counts among the cards shown
 * then, not those shown when the button was made.
 */
type Shown = () => readonly ScenePreset[]

/** Moves a card by one place among those that its grid shows. */
export const stepButtons = ({ id }: ScenePreset, before: string, after: string, shown: Shown): CardButton[] => [
  {
    act: before,
    icon: '←',
    title: 'Mover antes (o arrastrá la tarjeta)',
    run: () => stepCatalogPresetInVisibleList(shown(), id, -1),
  },
  {
    act: after,
    icon: '→',
    title: 'Mover después (o arrastrá la tarjeta)',
    run: () => stepCatalogPresetInVisibleList(shown(), id, 1),
  },
]

export const stepEntries = ({ id }: ScenePreset, shown: Shown): MenuAction[] => [
  { label: '⬅ Mover antes', onClick: () => stepCatalogPresetInVisibleList(shown(), id, -1) },
  { label: '➡ Mover después', onClick: () => stepCatalogPresetInVisibleList(shown(), id, 1) },
]
