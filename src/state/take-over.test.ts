/*
 * Checks what takeOver leaves alone when another window has stored something: videos of this run,
 * the studio's own preset, and fields whose new value has the wrong form. Each test changes one
 * key of a fresh state.
 */
import { expect, test } from 'vitest'
import type { ScenePreset } from '#model/scenes/scene'
import { storing } from '#testing/storing'
import { loadState, type State } from './load-state'
import { takeOver } from './take-over'

const start = () => loadState(storing({}))
const take = (state: State, key: string, value: unknown) => takeOver(state, [key], storing({ [key]: value }))

test('scenes that another window deleted stay deleted; videos opened here stay', () => {
  const state = start()
  const [empty, second, third] = state.presets
  const video: ScenePreset = { id: 'vloop_1', name: 'Video', isMediaLoopPreset: true, loopUrl: 'blob:1', layers: [] }
  state.presets = [empty, video, second, third]
  // The stored list lacks both `second` and `video`. Only the video comes back, since it is for
  // this run only, and it goes in at index 1, right after the pinned empty scene.
  take(state, 'zolvavj_presets_v40', [empty, third])
  expect(state.presets).toEqual([empty, video, third])
})

test('the preset in the stream’s studio stays when another window opens another', () => {
  const state = start()
  const { activeEditStreamThemeId } = state.streamOutputConfig
  take(state, 'zolvavj_stream_cfg_v45', { ...state.streamOutputConfig, activeEditStreamThemeId: 'other', bugX: 50 })
  expect(state.streamOutputConfig).toMatchObject({ activeEditStreamThemeId, bugX: 50 })
})

test('what can’t be read changes nothing', () => {
  const state = start()
  const { folders } = state
  take(state, 'zolvavj_folders_v40', { not: 'a list' })
  // toBe asks for the very same array, so an equal copy would fail as well.
  expect(state.folders).toBe(folders)
})
