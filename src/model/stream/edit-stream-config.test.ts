/*
 * Checks which settings follow from a change made by hand, for the logo and the small window. Each
 * row lays its own settings over the usual ones, makes one change and names the fields to look at.
 */
import { expect, test } from 'vitest'
import { editStreamConfig } from './edit-stream-config'
import { type StreamOutputConfig, DEFAULT_STREAM_OUTPUT_CONFIG as usual } from './stream-records'

type Settings = Partial<StreamOutputConfig>

// For the first row, a scale of 0.2 gives half a height of 10 and half a width of 7.5. With
// margins of 7 and 8 the centre is at 100 - 14.5 = 85.5 and at 18.
test.each<[what: string, before: Settings, changes: Settings, after: Settings]>([
  ['a larger logo keeps to its corner', {}, { bugScale: 0.2 }, { bugCorner: 'top_right', bugX: 85.5, bugY: 18 }],
  [
    'and so it does within other margins',
    {},
    { safeBugMarginY: 18 },
    { bugCorner: 'top_right', bugX: 88.9, bugY: 23.5 },
  ],
  ['one that is moved leaves it', {}, { bugX: 40 }, { bugCorner: 'free', bugX: 40, bugY: 10 }],
  ['and then grows where it is', { bugCorner: 'free', bugX: 40 }, { bugScale: 0.3 }, { bugX: 40, bugY: 10 }],
  ['the small window keeps to its corner', {}, { presPipScale: 0.3 }, { presPipX: 80, presPipY: 23 }],
  ['and leaves it when it is moved', {}, { presPipY: 60 }, { presPipCorner: 'free', presPipX: 74, presPipY: 60 }],
  ['its border moves nothing', { presPipX: 4 }, { presPipBorderW: 1 }, { presPipCorner: 'top_right', presPipX: 4 }],
  ['nor does the logo', { presPipX: 4 }, { bugOpacity: 0.5 }, { presPipX: 4, bugX: 91 }],
])('%s', (_, before, changes, after) => {
  const config = { ...usual, ...before }
  // Compares the whole record, so a field that moves without being named in the row fails too.
  expect(editStreamConfig(config, changes)).toEqual({ ...config, ...changes, ...after })
})
