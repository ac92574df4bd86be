/*
 * Finds the countdown in an overlay and sets its length in seconds. The first clock item within
 * the "placa_text" layers counts. The change is made on copies, and an overlay without a clock is
 * handed back as it was.
 */
import { changePreset } from '#live/editor/change-preset'
import { mapChanged } from '#model/basics/plain-data'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'

/** The countdown that an overlay shows. */
export function findClockItemInOverlayPreset({ layers }: Readonly<ScenePreset>): PlacaTextItem | undefined {
  for (const { type, textItems } of layers) {
    const clock = type === 'placa_text' ? textItems?.find(({ isClock }) => isClock) : undefined
    if (clock) return clock
  }
  return undefined
}

/** Makes an overlay's countdown as long as the carousel that it counts for. */
export function setOverlayClock(overlayId: string, seconds: number): void {
  void changePreset(overlayId, (scene) => {
    const clock = findClockItemInOverlayPreset(scene)
    if (!clock) return scene
    const layers = mapChanged(scene.layers, (layer) =>
      layer.textItems?.includes(clock)
        ? {
            ...layer,
            textItems: layer.textItems.map((item) => (item === clock ? { ...item, clockSec: seconds } : item)),
          }
        : layer,
    )
    return { ...scene, layers }
  })
}
