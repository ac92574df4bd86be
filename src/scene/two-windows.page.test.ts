import { expect, test } from 'vitest'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { buildVariantsForScene } from '#model/scenes/variants'
import { difference } from '#testing/draw-alone'
import * as here from './render-scene'

/** The same module in a window of its own, with nothing drawn there before. */
const openWindow = () =>
  new Promise<typeof here>((resolve) => {
    const frame = document.createElement('iframe')
    document.body.append(frame)
    Object.assign(frame.contentWindow ?? {}, { resolve })
    const script = document.createElement('script')
    script.type = 'module'
    script.textContent = `
      import * as there from '${new URL('./render-scene.ts', import.meta.url)}'
      import { page } from '${new URL('#draw/page.ts', import.meta.url)}'
      page.countdownSeconds = () => 20
      resolve(there)`
    frame.contentDocument?.head.append(script)
  })

test('two windows show every built-in scene alike, whatever they drew before', async () => {
  const there = await openWindow()
  page.countdownSeconds = () => 20
  const draw = ({ renderSceneToContext }: typeof here, scene: (typeof DEFAULT_PRESETS)[number], time: number) => {
    const { ctx } = createSurface(320, 180)
    renderSceneToContext(ctx, 320, 180, scene, time)
    return ctx.getImageData(0, 0, 320, 180)
  }
  // A variant blurs, scales and lights what its scene leaves plain.
  const scenes = DEFAULT_PRESETS.flatMap((scene) => [scene, ...buildVariantsForScene(scene).slice(4, 5)])
  for (const scene of scenes) draw(here, scene, 7)
  const different = scenes.filter((scene) => {
    // The first letter is painted and later ones are copied: where a machine has few fonts, an edge differs by up to 3 of 255.
    return difference(draw(here, scene, 2.4), draw(there, scene, 2.4)).most > 4
  })
  expect(different.map(({ id, variantName }) => [id, variantName])).toEqual([])
})
