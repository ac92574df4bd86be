/*
 * Checks readXml on a small text whose prologue, entities and quoted ">" could mislead it, and on
 * huge broken texts that must fail quickly.
 */
import { expect, test } from 'vitest'
import { readXml, textIn } from './read-xml'

test('what stands before the root may define signs and parts', () => {
  const text =
    '<?xml version="1.0"?><!DOCTYPE b [<!ELEMENT b (#PCDATA)> <!ENTITY x "y">] ><b a="1 > 0">Luz &amp; ma&ntilde;ana &x;</b>'
  const root = readXml(text)
  expect([root.name, root.attributes, textIn(root)]).toEqual(['b', { a: '1 > 0' }, 'Luz & mañana &x;'])
})

// Each text has at least 100,000 characters, so work that grows with the square of the length
// would show in the time.
test.each([
  ['a definition that never ends', `<!DOCTYPE b ${'[]'.repeat(50_000)}`],
  ['a start that never ends', `<b${' a="b"'.repeat(50_000)}`],
  ['spaces without end', `<b${' '.repeat(100_000)}`],
  ['a comment that never ends', '<!--'.repeat(50_000)],
  ['elements within elements', '<b>'.repeat(50_000)],
])('%s is refused at once', (_, text) => {
  const start = performance.now()
  expect(() => readXml(text)).toThrow()
  expect(performance.now() - start).toBeLessThan(1000)
})
