/*
 * Checks that foreign settings are taken field by field over those that held before.
 */
import { expect, test } from 'vitest'
import { readStreamConfig } from './read-stream-config'
import { DEFAULT_STREAM_OUTPUT_CONFIG as before } from './stream-records'

test('values that the stream could not be drawn with leave those before them', () => {
  const odd = { bugX: null, bugOpacity: 'abc', customBugDataUrl: {}, presPipShadow: 'no', mediaStreamMode: {} }
  expect(readStreamConfig(odd, before)).toEqual(before)
  // Zero counts as a value, a number in a string is converted, and an unknown field is kept.
  expect(readStreamConfig({ bugX: 0, presPipScale: '0.5', later: [1] }, before)).toEqual({
    ...before,
    bugX: 0,
    presPipScale: 0.5,
    later: [1],
  })
  expect(readStreamConfig('none', before)).toEqual(before)
})
