import { loadsSoFar } from '#draw/loads'
import { onCanvasesLost } from '#draw/lost-canvases'
import { borrowSurface, createSurface, giveBack } from '#draw/surface'
import { addFrameJob } from '#live/frame-loop'
import type { ScenePreset } from '#model/scene'
import { overlayLayers } from '#program/overlays'
import { renderSceneToContext } from '#scene/render-scene'

/** A still picture of a scene. An overlay has no ground: it stands over its linked background, or over nothing. */
export interface Thumbnail {
  scene: ScenePreset
  time: number
  background?: ScenePreset
}

/** Thumbnails are drawn until a frame has taken so many milliseconds, and one in any case. */
const BUSY = 20
const KEPT = 240

/** Finished pictures by what they show, the last used at the end. */
const finished = new Map<string, HTMLCanvasElement>()
/** What each canvas is to show, and the key of the picture that it holds. */
const asked = new WeakMap<HTMLCanvasElement, Thumbnail>()
let shown = new WeakMap<HTMLCanvasElement, string>()
const inSight = new Set<HTMLCanvasElement>()
const due = new Set<HTMLCanvasElement>()

const watcher = new IntersectionObserver(
  (entries) => {
    for (const { target, isIntersecting } of entries as (IntersectionObserverEntry & { target: HTMLCanvasElement })[]) {
      if (isIntersecting) {
        inSight.add(target)
        bring(target)
      } else {
        inSight.delete(target)
        due.delete(target)
      }
    }
  },
  { rootMargin: '200px' },
)

interface Look {
  json: string
  /** Pictures and videos arrive later than the record that names them. */
  namesPictures: boolean
}

/** What the picture of a scene depends on. Records are replaced, not changed, so it is worked out once for each. */
const looks = new WeakMap<ScenePreset, Look>()

function lookOf(scene: ScenePreset): Look {
  let look = looks.get(scene)
  if (!look) {
    const json = JSON.stringify({ ...scene, name: undefined, folder: undefined, favorite: undefined })
    look = { json, namesPictures: /"(pngDataUrl|qrDataUrl|thumbDataUrl|loopUrl)":"./.test(json) }
    looks.set(scene, look)
  }
  return look
}

function keyOf({ width, height }: HTMLCanvasElement, { scene, time, background }: Thumbnail): string {
  const look = lookOf(scene)
  const under = background && lookOf(background)
  const loads = look.namesPictures || under?.namesPictures ? loadsSoFar() : ''
  return `${width}x${height} ${time} ${loads} ${look.json}${under?.json ?? ''}`
}

/**
 * Keeps the canvas showing this thumbnail: at once when the picture is known,
 * else within the next frames, and only when the canvas is in sight, so that the page never stops.
 */
export function showThumbnail(canvas: HTMLCanvasElement, thumbnail: Thumbnail): void {
  const isNew = !asked.has(canvas)
  asked.set(canvas, thumbnail)
  if (isNew) watcher.observe(canvas)
  if (isNew || inSight.has(canvas)) bring(canvas)
}

function bring(canvas: HTMLCanvasElement): void {
  const thumbnail = asked.get(canvas)
  if (!thumbnail) return
  const key = keyOf(canvas, thumbnail)
  const picture = finished.get(key)
  if (picture) {
    put(canvas, key, picture)
  } else if (shown.get(canvas) !== key && inSight.has(canvas)) {
    due.add(canvas)
  }
}

/** Draws the scene as it is at this time, whatever is kept. */
export function drawLive(canvas: HTMLCanvasElement, { scene, background, time }: Thumbnail): void {
  shown.delete(canvas)
  paint(canvas, scene, time, background)
}

function put(canvas: HTMLCanvasElement, key: string, picture: HTMLCanvasElement): void {
  due.delete(canvas)
  // The last used stays longest.
  finished.delete(key)
  finished.set(key, picture)
  if (shown.get(canvas) === key) return
  const ctx = canvas.getContext('2d')
  ctx?.clearRect(0, 0, canvas.width, canvas.height)
  ctx?.drawImage(picture, 0, 0)
  shown.set(canvas, key)
}

function paint(canvas: HTMLCanvasElement, scene: ScenePreset, time: number, background?: ScenePreset): void {
  const { width: w, height: h } = canvas
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  if (!scene.isOverlay) {
    renderSceneToContext(ctx, w, h, scene, time)
    return
  }
  const overlay = borrowSurface(w, h)
  renderSceneToContext(overlay.ctx, w, h, scene, time, {
    layerFilter: overlayLayers(scene, false),
    transparent: true,
  })
  if (background) renderSceneToContext(ctx, w, h, background, time)
  else ctx.clearRect(0, 0, w, h)
  ctx.drawImage(overlay.canvas, 0, 0)
  giveBack(overlay)
}

function drawDue(until: number): void {
  for (const canvas of due) {
    due.delete(canvas)
    const thumbnail = asked.get(canvas)
    if (!thumbnail) continue
    const { canvas: picture } = createSurface(canvas.width, canvas.height)
    paint(picture, thumbnail.scene, thumbnail.time, thumbnail.background)
    put(canvas, keyOf(canvas, thumbnail), picture)
    const [oldest] = finished.keys()
    if (finished.size > KEPT && oldest !== undefined) finished.delete(oldest)
    if (performance.now() > until) return
  }
}

onCanvasesLost(() => {
  finished.clear()
  shown = new WeakMap()
  for (const canvas of inSight) bring(canvas)
})

let loads = 0

addFrameJob(({ startedAt }) => {
  // What was drawn before its pictures arrived is drawn again with them.
  if (loads !== loadsSoFar()) {
    loads = loadsSoFar()
    for (const canvas of inSight) bring(canvas)
  }
  // Texts drawn before their type families arrive would stay in another one.
  if (document.fonts.status === 'loaded') drawDue(startedAt + BUSY)
})
