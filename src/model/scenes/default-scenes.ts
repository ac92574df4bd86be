import { builtInScene } from './default-scenes/built-in-scene'
import { looks } from './default-scenes/looks'
import { meetingPlates } from './default-scenes/meeting-plates'
import { themes } from './default-scenes/themes'
import { PINNED_EMPTY_ID, type ScenePreset } from './scene'

const pinnedEmpty = builtInScene({
  id: PINNED_EMPTY_ID,
  name: '⬛ VACÍO · Limpiar Output',
  folder: 'Todos',
  isPinnedEmpty: true,
  isOverlay: false,
  palette: ['#000000', '#000000', '#000000', '#000000'],
  layers: [],
})

/** The scenes that come with the desk, in the order of the catalogue. Take copies, never change these. */
export const DEFAULT_PRESETS: readonly ScenePreset[] = [pinnedEmpty, ...meetingPlates, ...looks, ...themes]
