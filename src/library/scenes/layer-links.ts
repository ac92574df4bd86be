import type { LayerLinksStore } from '#model/scenes/layer-links'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

const LAYER_LINKS_STORAGE_KEY = 'zolvavj_layer_links_v1'

/** The overlay to which the next Ctrl-click links a background. */
export let selectedOverlayForLinkId = ''

export function selectOverlayForLink(id: string): void {
  selectedOverlayForLinkId = id
  raise('catalogue')
}

/** What goes on air together. It is read from the store each time, so that all windows share it. */
function getLayerLinksStore(): LayerLinksStore {
  const links = readRecord<Partial<LayerLinksStore>>(store, LAYER_LINKS_STORAGE_KEY)
  return {
    overlayToBg: links?.overlayToBg ?? {},
    songToStyle: links?.songToStyle ?? {},
    songToBg: links?.songToBg ?? {},
  }
}

function saveLayerLinksStore(links: LayerLinksStore): void {
  store.write({ [LAYER_LINKS_STORAGE_KEY]: JSON.stringify(links) })
}

/** Links a background to an overlay in place of any other, or takes the link away when it stands. */
export function linkOverlayToBackground(overlayId: string, backgroundId: string): void {
  if (!overlayId || !backgroundId) return
  const links = getLayerLinksStore()
  if (links.overlayToBg[overlayId] === backgroundId) delete links.overlayToBg[overlayId]
  else links.overlayToBg[overlayId] = backgroundId
  saveLayerLinksStore(links)
  raise('catalogue')
}

/** The background that goes on air with an overlay. Links outlive their scenes: one to a deleted scene is none. */
export function getLinkedBgForOverlay(overlayId: string): ScenePreset | undefined {
  const backgroundId = getLayerLinksStore().overlayToBg[overlayId]
  return backgroundId ? state.presets.find(({ id }) => id === backgroundId) : undefined
}
