import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'Built-in scenes: median milliseconds a frame, the layer that costs most, and the slowest variant at 1920 x 1080'

/** @typedef {{ id: string, small: number, large: number, dearest: string, variant: number }} SceneCost */

export async function measure() {
  const { page, close } = await openBrowserPage()
  /** @type {SceneCost[]} */
  const scenes = await page.evaluate(measureScenes, {
    renderer: sourceUrl('scene/render-scene.ts'),
    catalogue: sourceUrl('model/scenes/default-scenes.ts'),
    variants: sourceUrl('model/scenes/variants.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
  })
  await close()

  const rows = Object.fromEntries(
    scenes.map(({ id, small, large, dearest, variant }) => [
      id,
      {
        '768 x 432': Number(small.toFixed(1)),
        '1920 x 1080': Number(large.toFixed(1)),
        dearest,
        variant: Number(variant.toFixed(1)),
      },
    ]),
  )
  const within = (/** @type {number} */ limit) => scenes.filter(({ small }) => 2 * small <= limit).length
  const summary = `Preview and program together at 768 x 432: ${within(33)} of ${scenes.length} scenes within 33 ms, ${within(10)} within 10 ms`
  return { rows, summary }
}

/** Runs in the page. */
async function measureScenes(
  /** @type {{ renderer: string, catalogue: string, variants: string, typeFamilies: string }} */ urls,
) {
  const { renderSceneToContext } = await import(urls.renderer)
  const { DEFAULT_PRESETS } = await import(urls.catalogue)
  const { buildVariantsForScene } = await import(urls.variants)
  const { loadTypeFamilies } = await import(urls.typeFamilies)
  await loadTypeFamilies()

  /** @typedef {import('../../src/model/scenes/scene').ScenePreset} ScenePreset */
  /** @typedef {import('../../src/model/scenes/layer').Layer} Layer */

  const canvases = [
    [768, 432],
    [1920, 1080],
  ].map(([width, height]) => Object.assign(document.createElement('canvas'), { width, height }))

  const sortedTimes = (
    /** @type {HTMLCanvasElement | undefined} */ canvas,
    /** @type {ScenePreset} */ scene,
    frames = 9,
    /** @type {{ layerFilter?: (layer: Layer) => boolean }} */ options = {},
  ) => {
    const ctx = canvas?.getContext('2d', { willReadFrequently: true })
    if (!canvas || !ctx) throw new Error('This browser offers no 2D drawing')
    const times = Array.from({ length: frames + 2 }, (_, frame) => {
      const start = performance.now()
      renderSceneToContext(ctx, canvas.width, canvas.height, scene, 2 + frame / 30, options)
      // Drawing is put off until somebody looks.
      ctx.getImageData(0, 0, 1, 1)
      return performance.now() - start
    })
    return times.slice(2).sort((a, b) => a - b)
  }
  const medianFrame = (/** @type {Parameters<typeof sortedTimes>} */ ...args) => {
    const times = sortedTimes(...args)
    return times[Math.floor(times.length / 2)] ?? 0
  }

  return DEFAULT_PRESETS.map((/** @type {ScenePreset} */ scene) => {
    const layers = scene.layers.filter((layer) => layer.visible && !layer.isBase)
    const costs = layers.map((layer) => ({
      type: layer.type,
      cost: layers.length > 1 ? medianFrame(canvases[0], scene, 5, { layerFilter: ({ id }) => id === layer.id }) : 0,
    }))
    return {
      id: scene.id,
      small: medianFrame(canvases[0], scene),
      large: medianFrame(canvases[1], scene, 5),
      dearest: costs.sort((a, b) => b.cost - a.cost)[0]?.type ?? '',
      variant: Math.max(
        // Their first frames make surfaces; the fastest tells what a variant takes.
        ...buildVariantsForScene(scene).map((/** @type {ScenePreset} */ each) => sortedTimes(canvases[1], each, 3)[0]),
      ),
    }
  })
}
