/*
 * Runs `flagMesh` on its path through the graphics card and compares it with `paintCloth`, which
 * must give nearly the same picture. It also checks the size of the mesh and what happens while
 * the card is lost. The changed `getParameter` stays in force for all tests here.
 */
import { expect, test, vi } from 'vitest'
import { loadsSoFar } from '#draw/loads'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { getFlagWebGLState } from './cloth'
import { flagMesh } from './flag-mesh'
import { paintCloth } from './painted-cloth'
import { getFlagTexture } from './painted-flag'

// The browser says that it does the card's work itself; here it passes for a card.
const getParameter = WebGLRenderingContext.prototype.getParameter
vi.spyOn(WebGLRenderingContext.prototype, 'getParameter').mockImplementation(function (
  this: WebGLRenderingContext,
  name: number,
) {
  // The saved original is called, since the method on the prototype now leads back to this
  // function.
  const value = getParameter.call(this, name)
  // Only texts are replaced. Numbers and other limits stay true, as drawing may depend on them.
  return typeof value === 'string' ? 'A card' : value
})

test.each<Partial<Layer>>([
  {},
  { countryCode: 'BR', flatPolys: false, rotX: -30, rotZ: 100 },
  { countryCode: 'US', rotY: 40, flagBright: 150, flagContrast: 60 },
  { countryCode: 'GB', waveHeight: 2.5, rotY: 62, polyCols: 72, flagShadow: 1.6 },
  { countryCode: 'IT', rotX: 20, rotY: 170, specIntensity: 2, polyCols: 8 },
])('without a card the flag looks as it does with one: %j', (fields) => {
  // At a width of 960 `paintCloth` works at full size, so no enlargement blurs the comparison.
  const painted = drawAlone((frame) => paintCloth(frame, getFlagTexture(fields.countryCode ?? 'AR')), fields, {
    w: 960,
    h: 540,
  })
  expect(difference(painted, drawAlone(flagMesh, fields, { w: 960, h: 540 })).mean).toBeLessThan(1.5)
})

// Without a number, or with 0, there are 32 columns. Others are held between 8 and 80: 4 becomes 8
// and 100 becomes 80.
test.each([
  [undefined, 32 * 20],
  [0, 32 * 20],
  [4, 8 * 6],
  [100, 80 * 50],
])('%s columns make a mesh of %i cells', (polyCols, cells) => {
  drawAlone(flagMesh, { polyCols })
  // Each cell is two triangles of three corners, so 32 x 20 cells make 3840 vertices.
  expect(getFlagWebGLState()?.vertexCount).toBe(6 * cells)
})

test('while the graphics card is lost the flag goes on in slices, and comes back with it', async () => {
  const loss = getFlagWebGLState()?.gl.getExtension('WEBGL_lose_context')
  if (!loss) throw new Error('No context to lose')
  const whole = drawAlone(flagMesh)
  loss.loseContext()
  const sliced = drawAlone(flagMesh)
  expect(pixelAt(sliced, 160, 90)[3]).toBe(255)
  expect(difference(sliced, whole).mean).toBeGreaterThan(5)
  // The browser reports the loss in a later task, and a context can be restored only after that
  // report.
  await new Promise((resolve) => setTimeout(resolve, 50))
  const loads = loadsSoFar()
  loss.restoreContext()
  await vi.waitUntil(() => difference(drawAlone(flagMesh), whole).most === 0)
  // Or a flag that stands still would stay in slices.
  expect(loadsSoFar()).toBeGreaterThan(loads)
})
