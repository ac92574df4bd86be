/*
 * Makes the neutral frame record and the empty scene that starts from it, with one solid base
 * layer in the default black.
 */
import { chance } from '#model/basics/chance'
import { createBaseSolidLayer } from './layer-factory'
import type { ScenePreset, SceneVignette } from './scene'

/** No frame, and what one gets when it is chosen. */
export const noFrame = (): SceneVignette => ({
  type: 'none',
  scale: 1,
  x: 0,
  y: 0,
  blur: 0,
  text: '',
  color: '#000000',
  feather: 0.55,
  aspect: 1,
  opacity: 0.85,
})

/**
 * Every call makes new records, frame, palette and base included, so that editing one blank scene
 * leaves another alone.
 */
export const blankScene = (): ScenePreset => ({
  id: `blank_${chance.wallClock()}`,
  name: 'Lienzo Nuevo Vacío',
  folder: 'Placas de Reunión',
  favorite: false,
  palette: ['#050507', '#1e3a8a', '#3b82f6', '#ffffff'],
  paletteCount: 4,
  speed: 1,
  intensity: 1,
  darkVig: 0,
  vignette: noFrame(),
  layers: [createBaseSolidLayer()],
})
