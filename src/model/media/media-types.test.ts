/*
 * Pins which hint wins when a file's name, its MIME type and its address disagree or say nothing.
 */
import { expect, test } from 'vitest'
import { detectMediaAssetType } from './media-types'

// foto.JPG stays an image despite audio/mpeg, because the image check looks at all three hints
// before sound is considered.
test.each([
  ['x.mp4', 'image/png', '', 'image'],
  ['pista.mp3', '', '', 'audio'],
  ['pista', '', 'file:///a/track.mp3?v=2', 'audio'],
  ['foto.JPG', 'audio/mpeg', '', 'image'],
  ['clip', '', '', 'video'],
])('%s (%s) at "%s" is of the type %s', (name, mimeType, url, expected) => {
  expect(detectMediaAssetType(name, mimeType, url)).toBe(expected)
})
