/*
 * Provokes real errors from fflate and JSON.parse, because reasonOf matches the wording of the
 * libraries and would miss it if that changed.
 */
import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { reasonOf } from './reason-of'

test.each<[string, () => unknown, RegExp]>([
  ['a cut-off archive', () => unzipSync(new Uint8Array(99)), /dañado/],
  ['half a JSON file', () => JSON.parse('{"a":'), /JSON/],
  ['a web page in place of JSON', () => JSON.parse('<!doctype html>'), /JSON/],
  ['no text at all', () => JSON.parse(''), /JSON/],
])('%s is explained in the words of the desk', (_, fail, ours) => {
  try {
    fail()
  } catch (error) {
    expect(reasonOf(error)).toMatch(ours)
    expect(reasonOf(error)).not.toBe((error as Error).message)
    return
  }
  // Standing outside the try, this fails a case whose call did not throw, which would otherwise
  // pass unchecked.
  throw new Error('Nothing failed')
})

test('what the desk says itself stays as it is', () => {
  expect(reasonOf(new Error('Tiene contraseña.'))).toBe('Tiene contraseña.')
  expect(reasonOf('HTTP 404')).toBe('HTTP 404')
})
