import { overlayLayers } from '#core/bus/overlays'
import { loadsSoFar } from '#core/draw/loads'
import { createSurface, resetSurface, type Surface } from '#core/draw/surface'
import type { ScenePreset } from '#core/model/scene'
import { renderSceneToContext } from '#core/scene/render-scene'

/** A still picture of a scene. An overlay has no ground: it stands over its linked background, or over nothing. */
export interface Thumbnail {
  scene: ScenePreset
  time: number
  background?: ScenePreset
}

/** Milliseconds of a frame that may go into thumbnails; one is always drawn. */
const BUDGET = 8
const KEPT = 240

/** Finished pictures by what they show, the last used at the end. */
const finished = new Map<string, HTMLCanvasElement>()
const wanted = new Map<HTMLCanvasElement, { thumbnail: Thumbnail; key: string }>()
const shown = new WeakMap<HTMLCanvasElement, string>()
const inSight = new WeakSet<Element>()
let isWorking = false

const watcher = new IntersectionObserver(
  (entries) => {
    for (const { target, isIntersecting } of entries) {
      if (isIntersecting) inSight.add(target)
      else inSight.delete(target)
    }
    work()
  },
  { rootMargin: '200px' },
)

/** Pictures and videos arrive later than the record that names them. */
const namesPictures = (json: string): boolean => /"(pngDataUrl|qrDataUrl|thumbDataUrl|loopUrl)":"./.test(json)

function keyOf(canvas: HTMLCanvasElement, thumbnail: Thumbnail): string {
  const json = JSON.stringify(thumbnail)
  return `${canvas.width}x${canvas.height} ${namesPictures(json) ? loadsSoFar() : ''} ${json}`
}

/**
 * Keeps the canvas showing this thumbnail: at once when the picture is known,
 * else within the next frames, and only when the canvas is in sight, so that the page never stops.
 */
export function showThumbnail(canvas: HTMLCanvasElement, thumbnail: Thumbnail): void {
  const key = keyOf(canvas, thumbnail)
  const picture = finished.get(key)
  if (shown.get(canvas) === key || picture) {
    wanted.delete(canvas)
    if (picture) put(canvas, key, picture)
    return
  }
  watcher.observe(canvas)
  wanted.set(canvas, { thumbnail, key })
  work()
}

/** Draws the scene as it is at this time, whatever is kept. */
export function drawLive(canvas: HTMLCanvasElement, { scene, background, time }: Thumbnail): void {
  shown.delete(canvas)
  paint(canvas, scene, time, background)
}

function put(canvas: HTMLCanvasElement, key: string, picture: HTMLCanvasElement): void {
  // The last used stays longest.
  finished.delete(key)
  finished.set(key, picture)
  if (shown.get(canvas) === key) return
  const ctx = canvas.getContext('2d')
  ctx?.clearRect(0, 0, canvas.width, canvas.height)
  ctx?.drawImage(picture, 0, 0)
  shown.set(canvas, key)
}

let overlaySurface: Surface | undefined

function paint(canvas: HTMLCanvasElement, scene: ScenePreset, time: number, background?: ScenePreset): void {
  const { width: w, height: h } = canvas
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  if (!scene.isOverlay) {
    renderSceneToContext(ctx, w, h, scene, time)
    return
  }
  overlaySurface ??= createSurface(w, h)
  resetSurface(overlaySurface, w, h)
  renderSceneToContext(overlaySurface.ctx, w, h, scene, time, {
    layerFilter: overlayLayers(scene, false),
    transparent: true,
  })
  if (background) renderSceneToContext(ctx, w, h, background, time)
  else ctx.clearRect(0, 0, w, h)
  ctx.drawImage(overlaySurface.canvas, 0, 0)
}

function work(): void {
  if (isWorking) return
  isWorking = true
  requestAnimationFrame(() => {
    isWorking = false
    drawWanted()
  })
}

function drawWanted(): void {
  const start = performance.now()
  for (const [canvas, { thumbnail, key }] of wanted) {
    if (!canvas.isConnected) {
      wanted.delete(canvas)
      watcher.unobserve(canvas)
      continue
    }
    if (!inSight.has(canvas)) continue
    if (performance.now() - start > BUDGET) {
      work()
      return
    }
    wanted.delete(canvas)
    const { canvas: picture } = createSurface(canvas.width, canvas.height)
    paint(picture, thumbnail.scene, thumbnail.time, thumbnail.background)
    put(canvas, key, picture)
    const [oldest] = finished.keys()
    if (finished.size > KEPT && oldest !== undefined) finished.delete(oldest)
  }
}
