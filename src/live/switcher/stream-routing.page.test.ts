/*
 * Switches media to the small window and checks that the new place reaches the other windows in a
 * single message and is stored too; a named corner sets the position anew, while 'free' keeps 50
 * and 28.
 */
import { expect, test } from 'vitest'
import { state } from '#state/state'
import { store } from '#state/store'
import { heard, heardTypes } from '#testing/other-window'
import { triggerStreamModeTransition } from './stream-routing'

test.each([
  ['bottom_left', 20, 77],
  ['free', 50, 28],
] as const)('media go into their window, corner: %s', async (presPipCorner, presPipX, presPipY) => {
  // Emptied so that heard[0] is this switch's message.
  heard.length = 0
  const place = { presPipCorner, presPipScale: 0.3, presPipX: 50, presPipY: 28 }
  state.streamOutputConfig = { ...state.streamOutputConfig, ...place }
  triggerStreamModeTransition('media', 'pip')

  const moved = { mediaStreamMode: 'pip', presPipCorner, presPipX, presPipY }
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  expect(heard[0]).toMatchObject({ streamOutputConfig: moved })
  expect(JSON.parse(store.text('zolvavj_stream_cfg_v45') ?? '')).toMatchObject(moved)
})
