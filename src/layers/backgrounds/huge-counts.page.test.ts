/*
 * Draws backgrounds one at a time with a billion of whatever they count and requires each to be
 * done within three seconds. A loop that ran once for each requested element would overrun that,
 * so a drawing passes by bounding its work, whatever number the layer holds.
 */
import { expect, test } from 'vitest'
import { drawings } from '#layers/drawings'
import type { Layer } from '#model/scenes/layer'
import { drawAlone } from '#testing/draw-alone'

const most = 1e9

test.each<[keyof typeof drawings, Partial<Layer>]>([
  ['bg_makeroom', { roomShape: 'stepped_corridor', corridorSteps: most }],
  ['bg_concentric_relief', { ringCount: most }],
  ['bg_concentric_relief', { reliefStyle: 'sonic_grain', ringCount: most }],
  ['bg_ocean_mesh', { meshCols: most }],
  ['bg_ocean_mesh', { surfaceStyle: 'smooth_silk', meshCols: most }],
  ['bg_curtains', { density: most }],
  ['bg_curtains', { curtainStyle: 'led_tubes', density: most }],
  ['bg_torus_checker', { radialSegs: most, depthRings: most }],
  ['bg_sunbeam', { rayCount: most }],
  ['bg_sunbeam', { rayMode: 'prism_horizon', rayCount: most }],
  ['bg_flowing', { orbCount: most }],
  ['bg_flowing', { flowStyle: 'aurora_sweep', orbCount: most }],
  ['bg_flag_mesh', { polyCols: most }],
  ['bg_topocut', { bands: most }],
  ['bg_aurora', { pillarCount: most }],
  ['bg_exalted', { panelCount: most }],
  ['bg_resonance', { folds: most }],
])('%s with %j stops nothing', (type, fields) => {
  // The clock is read again only after the drawing returns, so an endless loop would hang here
  // instead of failing the expectation.
  const started = performance.now()
  drawAlone(drawings[type], fields)
  expect(performance.now() - started).toBeLessThan(3000)
})
