/*
 * Paints a scene from bottom to top: the ground, the layers, then brush strokes, dark edge,
 * texture and frame. Without a blur or glow of the whole scene the layers go straight onto the
 * target; otherwise they are first gathered on a borrowed surface, because both effects need the
 * finished picture. Which layers show, and which masks cut them, is settled once per picture
 * before each layer is handed on with the same moment and colour filter. Some settings travel
 * through the shared page object instead of parameters, so they must be set before the first layer
 * is drawn.
 */
import { blurredFrame, drawEnlarged } from '#draw/blur'
import { usedColours } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { getGlowSprite } from '#draw/glow-sprite'
import { keptDrawing } from '#draw/kept-drawings'
import { page } from '#draw/page'
import { borrowSurface, giveBack, makeRoomFor } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import { PALETTES } from '#model/scenes/palettes'
import type { ScenePreset } from '#model/scenes/scene'
import type { SceneMoment } from './dispatch-layer'
import { renderFrameVignette } from './frame-style'
import { applyGlobalSceneTexture } from './global-texture'
import { renderSingleLayerWithEffects } from './render-layer'

export interface SceneOptions {
  /** Leaves out the layers for which it answers false; masks always apply. */
  layerFilter?: (layer: Layer) => boolean
  withBrush?: boolean
  /**
   * Starts from a cleared surface instead of a black one, so that what lies behind the canvas
   * shows where no layer stands.
   */
  transparent?: boolean
  isStream?: boolean
  /** Whether this picture is seen for one frame only: what moves is then drawn at half the size. */
  isGlimpse?: boolean
  /** For pictures that no audience sees. */
  withNotes?: boolean
}

const paletteOf = ({ palette }: Readonly<ScenePreset>): readonly string[] =>
  palette ?? PALETTES[0]?.colors ?? ['#000000']

/** Draws the whole scene over the surface. */
export function renderSceneToContext(
  ctx: Ctx,
  w: number,
  h: number,
  scene: Readonly<ScenePreset>,
  time: number,
  {
    layerFilter,
    withBrush = false,
    transparent = false,
    isStream = false,
    isGlimpse = false,
    withNotes = false,
  }: SceneOptions = {},
): void {
  // Both stay set after the call, since nothing here takes them back; every picture has to set
  // them anew.
  page.sceneTarget = ctx.canvas
  page.hasNotes = withNotes
  makeRoomFor(w, h)
  const { masterBlur = 0, masterGlow = 0, darkVig = 0 } = scene
  const drawPicture = (on: Ctx) => {
    if (transparent) {
      on.clearRect(0, 0, w, h)
    } else {
      on.fillStyle = '#000000'
      on.fillRect(0, 0, w, h)
    }
    drawLayers(on, w, h, scene, { time, isStream, isGlimpse }, layerFilter)
  }

  ctx.save()
  if (masterBlur > 0 || masterGlow > 0) {
    // Both work on the picture of all layers together.
    const all = borrowSurface(w, h)
    drawPicture(all.ctx)
    // The light and the picture are laid over what is there, so an older frame would otherwise
    // remain visible or be added in.
    ctx.clearRect(0, 0, w, h)
    if (masterGlow > 0) {
      // The light first: enlarging it is cheaper on an empty surface, and the sum is the same.
      drawMasterLight(ctx, all.canvas, masterGlow, masterBlur)
      ctx.globalCompositeOperation = 'lighter'
    }
    if (masterBlur > 0) drawEnlarged(ctx, blurredFrame(all.canvas, { blur: masterBlur }), w, h)
    else ctx.drawImage(all.canvas, 0, 0)
    // The dark edge is drawn next in this mode; added as light, its black would change nothing.
    ctx.globalCompositeOperation = 'source-over'
    // Only now have the light and the picture both been read from it; given back sooner, it could
    // be lent out and painted over.
    giveBack(all)
  } else {
    drawPicture(ctx)
  }

  // The strokes come before the dark edge, texture and frame, which therefore cover them too. The
  // fourth palette colour serves strokes that follow the palette, and white stands in when there
  // are fewer.
  if (withBrush) drawBrush(ctx, w, h, paletteOf(scene)[3] ?? '#ffffff')
  if (darkVig > 0) ctx.drawImage(darkEdge(w, h, darkVig), 0, 0)
  applyGlobalSceneTexture(ctx, w, h, scene, time)
  renderFrameVignette(ctx, w, h, scene.vignette)
  ctx.restore()
}

/** The filter of brightness, contrast and saturation that the scene lays over each of its layers. */
const gradeOf = ({ masterBright = 100, masterContrast = 100, masterSat = 100 }: Readonly<ScenePreset>): string =>
  [
    masterBright !== 100 && `brightness(${masterBright}%)`,
    masterContrast !== 100 && `contrast(${masterContrast}%)`,
    masterSat !== 100 && `saturate(${masterSat}%)`,
  ]
    .filter(Boolean)
    .join(' ')

function drawLayers(
  ctx: Ctx,
  w: number,
  h: number,
  scene: Readonly<ScenePreset>,
  frame: Pick<SceneMoment, 'time' | 'isStream' | 'isGlimpse'>,
  layerFilter?: (layer: Layer) => boolean,
): void {
  const { layers = [], speed = 1, intensity = 1 } = scene
  const moment = { ...frame, palette: usedColours(paletteOf(scene), scene.paletteCount), speed, intensity }
  const grade = gradeOf(scene)
  const hasSolo = layers.some((layer) => layer.solo)
  // One solo layer anywhere switches to solo alone, so a hidden solo layer shows, and a mask that
  // is not solo no longer cuts.
  const shown = layers.filter((layer) => (hasSolo ? layer.solo : layer.visible))
  shown.forEach((layer, index) => {
    // Masks are skipped here as pictures of their own, yet they stay in the list. The comparison
    // with false lets every layer pass when there is no filter.
    if (layer.isMask || layerFilter?.(layer) === false) return
    // Taken from the shown layers before the filter has its say. In the order A, mask 1, B, mask
    // 2, layer A gets both masks and B only the second.
    const masksAbove = shown.slice(index + 1).filter(({ isMask }) => isMask)
    renderSingleLayerWithEffects(ctx, w, h, layer, masksAbove, moment, grade)
  })
}

function drawMasterLight(ctx: Ctx, picture: HTMLCanvasElement, glow: number, blurBefore: number): void {
  // Blurs in a row add up by their squares, so one pass does the work of two: a scene blur of 20
  // and a glow of 50 give hypot(20, 16) = 25.6.
  const blur = Math.hypot(blurBefore, Math.max(6, 0.32 * glow))
  // Grows with the glow up to the limit of 0.95, which is reached at 90.25.
  ctx.globalAlpha = Math.min(0.95, glow / 95)
  const light = blurredFrame(picture, { blur, filters: 'brightness(145%)', reduction: 8 })
  drawEnlarged(ctx, light, picture.width, picture.height)
  // The picture itself follows and must be drawn at full strength.
  ctx.globalAlpha = 1
}

/**
 * Positions are fractions of the frame and radii count in a width of 1280: at 320 wide, a radius
 * of 64 becomes 16. The width alone sets the radius, so strokes stay round in a frame of any
 * shape.
 */
function drawBrush(ctx: Ctx, w: number, h: number, paletteColour: string): void {
  ctx.save()
  for (const { nx, ny, r, usePal, color, opacity = 0.7, blend = 'screen' } of page.brushStrokes) {
    const radius = (r / 1280) * w
    ctx.globalAlpha = opacity
    ctx.globalCompositeOperation = blend
    const light = getGlowSprite(usePal ? paletteColour : color, 48)
    ctx.drawImage(light, nx * w - radius, ny * h - radius, 2 * radius, 2 * radius)
  }
  ctx.restore()
}

/**
 * The strength is part of the name, so that drawings of different strength are not taken for one
 * another.
 */
const darkEdge = (w: number, h: number, strength: number): HTMLCanvasElement =>
  keptDrawing(`dark edge ${strength}`, w, h, (ctx) => {
    // At 320 x 180 it is clear up to 80 pixels from the centre and would be full at 230.4. The
    // corners, 183.6 away, get about 69% of the strength.
    const edge = ctx.createRadialGradient(w / 2, h / 2, 0.25 * w, w / 2, h / 2, 0.72 * w)
    edge.addColorStop(0, 'rgba(0,0,0,0)')
    edge.addColorStop(1, `rgba(0,0,0,${strength})`)
    ctx.fillStyle = edge
    ctx.fillRect(0, 0, w, h)
  })
