/*
 * Draws the speed and intensity sliders and a few palettes for the prepared scene. The handlers
 * write into state.previewScene and raise 'preview', the same topic this part is drawn for, so the
 * figures beside the sliders follow. Slider positions and the palettes on offer are kept in this
 * module and outlast both redraws and a change of scene or preset.
 */
import { html } from 'lit-html'
import { chance } from '#model/chance'
import { isClosedVideoPresetScene } from '#model/closed-video'
import { PALETTES, type Palette } from '#model/palettes'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { keepDrawn } from '#ui/keep-drawn'

/** The sliders keep their place when another scene is prepared: they tell what the next touch starts from. */
const sliders = { speed: 1, intensity: 1 }

/**
 * The offer is kept with the preset id it was made for. Without that id each redraw, also one
 * during a slider's movement, would deal new palettes under the user's pointer.
 */
let offered: readonly Palette[] = []
let offeredFor = ''

function offerPalettes(): void {
  offeredFor = state.selectedPreviewPresetId
  // Drawn from a copy, so PALETTES stays whole. Each pick is taken out, so none comes twice: with
  // 8 palettes the index is chosen among 8, then 7, then 6. Should fewer than three exist, the
  // empty picks vanish in flat().
  const rest = [...PALETTES]
  offered = Array.from({ length: 3 }, () => rest.splice(Math.floor(chance.random() * rest.length), 1)).flat()
}

function setScene(field: 'speed' | 'intensity', event: Event): void {
  // An input's value is text, so it becomes a number before the scene gets it.
  sliders[field] = Number((event.target as HTMLInputElement).value)
  state.previewScene[field] = sliders[field]
  raise('preview')
}

/** The preview and its variants take the colours; the stored scene keeps its own. */
function applyPalette({ colors }: Palette): void {
  // Copied, so that a later change to the preview's colours cannot reach the shared palette.
  state.previewScene.palette = [...colors]
  // Set before the raise, so that whoever answers 'variants' already finds it.
  state.variantsFollow = 'preview'
  raise('preview', 'variants')
}

/**
 * The position is bound as a property, since the attribute no longer moves a slider that the user
 * has touched.
 */
const slider = (
  field: 'speed' | 'intensity',
  id: string,
  label: string,
  range: [number, number],
  shown: string,
) => html`
  <label class="slider-row">
    ${label}
    <input
      type="range"
      id="${id}Slider"
      min=${range[0]}
      max=${range[1]}
      step="0.05"
      .value=${String(sliders[field])}
      @input=${(event: Event) => setScene(field, event)}
    />
    <output id="${id}Val">${shown}</output>
  </label>
`

const pill = (palette: Palette) => html`
  <button class="palette-pill" aria-label=${palette.name} @click=${() => applyPalette(palette)}>
    ${palette.colors.map((colour) => html`<i style="background:${colour}"></i>`)}
  </button>
`

const tweaks = () => {
  if (offeredFor !== state.selectedPreviewPresetId) offerPalettes()
  // For such a scene only the speed is left; intensity and palettes stay in the page but are
  // hidden.
  const isClosedVideo = isClosedVideoPresetScene(state.previewScene)
  // Speed is shown with one decimal though the slider moves by 0.05, so 1.25 reads '1.3x'. An
  // intensity of 0.85 reads '85%'.
  return html`
    ${slider('speed', 'homeSpeed', '⚡ Velocidad Previo', [0, 2.5], `${sliders.speed.toFixed(1)}x`)}
    <div id="rightProceduralIntensityRow" ?hidden=${isClosedVideo}>
      ${slider('intensity', 'homeIntensity', '✨ Intensidad Previo', [0.2, 1.6], `${Math.round(sliders.intensity * 100)}%`)}
    </div>
    <div class="palette-row" id="rightProceduralPalettesWrap" ?hidden=${isClosedVideo}>
      <span>🎨 Paletas Afines:</span>
      <div class="palettes">
        <div id="relatedPalettesContainer">${offered.map(pill)}</div>
        <button class="btn btn-xs" id="shufflePalettesBtn" @click=${offerAgain}>↻ Nuevas</button>
      </div>
    </div>
  `
}

function offerAgain(): void {
  // Deals again for the same preset, and the new offer holds until another preset is prepared.
  offerPalettes()
  raise('preview')
}

export function mountPreviewTweaks(root: HTMLElement): void {
  keepDrawn(root, 'preview', () => {
    // The empty scene has nothing to tweak, so the whole box goes. This is set at each drawing, as
    // the next scene must bring it back.
    root.hidden = Boolean(state.previewScene.isPinnedEmpty)
    return tweaks()
  })
}
