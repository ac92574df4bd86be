/*
 * Draws the sliders and colour pills that alter the prepared scene without touching the stored
 * one. Every change puts a new object into state.previewScene and raises 'preview', which draws
 * this box again. The slider positions and the three offered palettes live in the module, so they
 * outlast those redraws; the palettes are drawn anew when another preset is selected or on
 * request.
 */
import { html, nothing } from 'lit-html'
import { chance } from '#model/basics/chance'
import { isClosedVideoPresetScene } from '#model/scenes/closed-video'
import { PALETTES, type Palette } from '#model/scenes/palettes'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { slider } from '#ui/controls/slider'
import { keepDrawn } from '#ui/frame/keep-drawn'

/** The sliders keep their place when another scene is prepared: they tell what the next touch starts from. */
const sliders = { speed: 1, intensity: 1 }

/**
 * The offer is kept together with the preset it was drawn for. Without that memory each raise of
 * 'preview', and so each move of a slider, would shuffle the pills under the pointer.
 */
let offered: readonly Palette[] = []
let offeredFor = ''

function offerPalettes(): void {
  offeredFor = state.selectedPreviewPresetId
  // splice removes what it draws, so this must be a copy or the shared PALETTES would shrink.
  // Removal also rules out drawing the same entry twice: with 8 left and a random 0.5, index 4 is
  // taken and 7 remain for the next draw. With fewer than three palettes the surplus draws give
  // empty arrays, which flat drops.
  const rest = [...PALETTES]
  offered = Array.from({ length: 3 }, () => rest.splice(Math.floor(chance.random() * rest.length), 1)).flat()
}

const setScene = (field: 'speed' | 'intensity') => (value: number) => {
  sliders[field] = value
  // Replaces the scene and does not write into it, because the object may be shared with the
  // stored preset.
  state.previewScene = { ...state.previewScene, [field]: value }
  raise('preview')
}

/** The preview and its variants take the colours; the stored scene keeps its own. */
function applyPalette({ colors }: Palette): void {
  // The colours are copied as well, so a later change to the scene's palette cannot reach the
  // entry in PALETTES.
  state.previewScene = { ...state.previewScene, palette: [...colors] }
  // Set before the raise, so that the variants find their new source when they are drawn.
  state.variantsFollow = 'preview'
  raise('preview', 'variants')
}

const pill = (palette: Palette) => html`
  <button class="palette-pill" aria-label=${palette.name} @click=${() => applyPalette(palette)}>
    ${palette.colors.map((colour) => html`<i style="background:${colour}"></i>`)}
  </button>
`

const tweaks = () => {
  if (state.previewScene.isPinnedEmpty) return nothing
  // Done while drawing, so that the pills already fit the preset when they are rendered below.
  if (offeredFor !== state.selectedPreviewPresetId) offerPalettes()
  // A closed video keeps only its speed: intensity and palettes are hidden but stay in the page,
  // so their ids can still be found.
  const isClosedVideo = isClosedVideoPresetScene(state.previewScene)
  return html`
    <div class="preview-tweaks">
      ${slider({
        id: 'homeSpeedSlider',
        text: '⚡ Velocidad{ Previo}',
        least: 0,
        most: 2.5,
        step: 0.05,
        value: sliders.speed,
        shown: `${sliders.speed.toFixed(1)}x`,
        shownId: 'homeSpeedVal',
        slide: setScene('speed'),
      })}
      <div id="rightProceduralIntensityRow" ?hidden=${isClosedVideo}>
        ${slider({
          id: 'homeIntensitySlider',
          text: '✨ Intensidad{ Previo}',
          least: 0.2,
          most: 1.6,
          step: 0.05,
          value: sliders.intensity,
          shown: `${Math.round(sliders.intensity * 100)}%`,
          shownId: 'homeIntensityVal',
          slide: setScene('intensity'),
        })}
      </div>
      <div class="toolbar palette-row" id="rightProceduralPalettesWrap" ?hidden=${isClosedVideo}>
        <span>${label('🎨 {Paletas Afines:}')}</span>
        <div class="palettes" id="relatedPalettesContainer">${offered.map(pill)}</div>
        <button class="btn small" id="shufflePalettesBtn" title="Nuevas" @click=${offerAgain}>${label('↻ {Nuevas}')}</button>
      </div>
    </div>
  `
}

/**
 * Also renews offeredFor through offerPalettes, so the redraw that follows shows this offer and
 * does not draw another.
 */
function offerAgain(): void {
  offerPalettes()
  raise('preview')
}

export function mountPreviewTweaks(root: HTMLElement): void {
  keepDrawn(root, 'preview', tweaks)
}
