/*
 * Builds the card for a scene from what both kinds share: its picture, its name and the marks for
 * on air, prepared and linked. Callers add their own marks, buttons and texts.
 */
import { html } from 'lit-html'
import { getLinkedBgForOverlay } from '#library/scenes/layer-links'
import { isOnAir } from '#live/switcher/overlays'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'
import { monitorSize } from '#ui/frame/monitor-size'
import { type PictureCard, pictureCard } from '#ui/lists/picture-card'
import { sceneThumbnail } from '#ui/lists/scene-thumbnail'

/** What the cards of both grids have in common. An overlay stands over its linked background. */
export function sceneCard(scene: ScenePreset, { marks, ...look }: Omit<PictureCard, 'id' | 'name' | 'picture'>) {
  const { id, name, isOverlay } = scene
  // Other scenes skip the lookup, so they get neither a linked mark nor a title naming a
  // background.
  const background = isOverlay ? getLinkedBgForOverlay(id) : undefined
  // A scene that is both on air and selected in preview is marked as on air, not as prepared. The
  // caller's marks and other fields are spread last, so they win over the shared ones.
  return pictureCard({
    id,
    name,
    picture: sceneThumbnail({ scene, background, time: isOverlay ? 1.8 : 1.5 }, monitorSize(320, 120)),
    title: background && html`🔗 ${name} <small>(${background.name})</small>`,
    marks: {
      'on-air': isOnAir(id),
      prepared: id === state.selectedPreviewPresetId && !isOnAir(id),
      linked: background !== undefined,
      ...marks,
    },
    ...look,
  })
}
