/*
 * Checks that the line breaks of a slide do not depend on the height of its frame.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadTypeFamilies } from '#draw/type-families'
import { styleOfTheme } from './style-of-theme'
import { layOutBlock } from './text-block'

beforeAll(loadTypeFamilies)

test('a full slide has the same lines on a small monitor as in the hall', () => {
  const text = 'amor santo amor amor\namor gracia gracia Señor\nque la por santo gloria tu\npor\nmisericordia siempre a'
  const linesAt = (height: number) => {
    const width = (16 * height) / 9
    const zone = { left: 0.08 * width, right: 0.92 * width }
    return layOutBlock(text, false, styleOfTheme({ mainSize: 68 }, height / 720), zone, height)?.lines
  }
  // The units are 0.5 and 1.5, so the size of 68 starts as 34 and 102 pixels.
  expect(linesAt(360)).toEqual(linesAt(1080))
})
