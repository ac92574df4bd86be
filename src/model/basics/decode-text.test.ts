/*
 * Gives the same two letters in five encodings, each as a byte array and as a bare buffer, and
 * expects one text.
 */
import { expect, test } from 'vitest'
import { decodeText } from './decode-text'

test.each([
  ['UTF-8', [0xc3, 0xb1, 0x6f]],
  ['UTF-8 with a mark', [0xef, 0xbb, 0xbf, 0xc3, 0xb1, 0x6f]],
  ['Windows, Western', [0xf1, 0x6f]],
  ['what Windows calls Unicode', [0xff, 0xfe, 0xf1, 0, 0x6f, 0]],
  ['the same the other way round', [0xfe, 0xff, 0, 0xf1, 0, 0x6f]],
])('%s', (_, bytes) => {
  expect(decodeText(new Uint8Array(bytes))).toBe('ño')
  expect(decodeText(new Uint8Array(bytes).buffer)).toBe('ño')
})
