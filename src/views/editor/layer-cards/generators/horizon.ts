/*
 * Lists the settings of the horizon generator as rows.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * curveAmt takes both signs and keeps 0, whereas a stored 0 in streakCount reads as 22.
 */
export const horizon: KindControls = {
  title: '🌅 Parámetros Horizonte Curvo',
  rows: [
    slider('Curvatura', 'curveAmt', [-1.5, 1.5, 0.05], 0.7, 'share'),
    slider('Torsión Onda', 'waveTwist', [0, 1.5, 0.05], 0.3, 'share'),
    nonZero('Cantidad Haces', 'streakCount', [6, 50, 2], 22),
    nonZero('Grosor Haces', 'thickness', [2, 45, 1], 12, 'px'),
  ],
}
