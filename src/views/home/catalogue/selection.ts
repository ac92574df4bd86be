/*
 * Holds the one selection that the folder drop, the selection bar and the media conversion share,
 * and drops ids whose scenes are gone when presets change.
 */
import type { ScenePreset } from '#model/scenes/scene'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { createSelection } from '#ui/lists/selection'
import { shownBackgrounds } from './shown-scenes'

/** The selected backgrounds and loops. */
export const selection = createSelection(shownBackgrounds, () => raise('catalogue'))

/**
 * The result follows the order of the presets, not the order of selecting.
 */
export const selectedScenes = (): ScenePreset[] => state.presets.filter(({ id }) => selection.ids.has(id))

on('presets', () => selection.keepOnly(state.presets))
