import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { ref } from 'lit-html/directives/ref.js'
import { shortened } from '#model/basics/shortened'
import { isClosedVideoPresetScene } from '#model/scenes/closed-video'
import { cloneScene } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { buildVariantsForScene } from '#model/scenes/variants'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { showThumbnail } from '#ui/lists/thumbnails'

const THUMBNAIL_TIME = 2.2

let base: ScenePreset
let variants: ScenePreset[] = []

const stored = (id: string) => state.presets.find((preset) => preset.id === id)

/** The scene on program as it is stored, since what is on air may be a variant itself. */
const programBase = () => stored(state.liveProgramPresetId) ?? state.programScene

/** While a variant stands in preview, the scene that it belongs to is the base, in the new colours. */
function preparedBase(): ScenePreset {
  const { previewScene, selectedPreviewPresetId } = state
  if (!previewScene.variantName) return previewScene
  return { ...(stored(selectedPreviewPresetId) ?? previewScene), palette: previewScene.palette }
}

const currentBase = () => (state.variantsFollow === 'preview' ? preparedBase() : programBase())

function rebuild(): void {
  base = currentBase()
  variants = isClosedVideoPresetScene(base) ? [] : buildVariantsForScene(base)
}

/** Prepares a variant, and with it the scene that it belongs to, in the colours that this scene has by now. */
function pick(index: number): void {
  const variant = variants[index]
  if (!variant) return
  const isOfPreview = state.variantsFollow === 'preview'
  const { palette } = isOfPreview ? state.previewScene : state.programScene
  state.activeVariantIdx = index
  state.previewScene = cloneScene({ ...variant, palette })
  if (!isOfPreview) state.selectedPreviewPresetId = state.liveProgramPresetId
  raise('preview')
}

const title = () => {
  const name = shortened(base.name, 18)
  if (state.variantsFollow === 'preview') return `6 Variantes (Previo: ${name})`
  return state.variantsFollow === 'program' ? `6 Variantes (En VIVO: ${name})` : '6 Variantes (Siguiendo a VIVO)'
}

const shows = ({ id, variantName }: ScenePreset, variant: ScenePreset) =>
  id === variant.id && variantName === variant.variantName

const card = (variant: ScenePreset, index: number) => html`
  <button
    class=${classMap({
      'variant-card': true,
      active: index === state.activeVariantIdx,
      prepared: shows(state.previewScene, variant),
      'on-air': shows(state.programScene, variant),
    })}
    title=${variant.variantName}
    aria-pressed=${index === state.activeVariantIdx}
    @click=${() => pick(index)}
  >
    <canvas
      width="200"
      height="112"
      ${ref((canvas) => canvas && showThumbnail(canvas as HTMLCanvasElement, { scene: variant, time: THUMBNAIL_TIME }))}
    ></canvas>
    <span>${variant.variantName}</span>
  </button>
`

const strip = () => html`
  <header class="section-head">
    <h2 id="variantsTrackingTitle" title=${base.name}>${title()}</h2>
    <span id="activeVariantLabel">${variants[state.activeVariantIdx]?.variantName ?? ''}</span>
  </header>
  <div class="variants-grid" id="variantsGrid">${variants.map(card)}</div>
`

export function mountVariants(root: HTMLElement): void {
  on('variants', rebuild)
  // The other console may have put something else on air.
  on('onAir', () => {
    if (currentBase().id !== base.id) rebuild()
  })
  rebuild()
  keepDrawn(root, ['variants', 'onAir', 'preview'], () => (variants.length > 0 ? strip() : nothing))
}
