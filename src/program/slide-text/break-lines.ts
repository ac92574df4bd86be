import { rulerOf } from './line-pieces'
import type { SlideTextStyle } from './slide-text-style'
import { wordsOf, wrapTextToMaxWidth } from './split-lines'

/** Cuts a line into as few parts as have room. */
export type Cut = (line: string, widthOf: (text: string) => number, room: number) => string[]

export const fillLines: Cut = wrapTextToMaxWidth

/** Words among which nobody notices one that is left alone. To compare all cuts would stop the window. */
const MANY = 300

/** Into parts whose widths differ least, so that no word is left alone. */
export const cutAlike: Cut = (line, widthOf, room) => {
  const words = wordsOf(line)
  if (words.length > MANY) return fillLines(line, widthOf, room)
  /** How to cut what follows a word: all of it, what comes after its next word, and so on to the end. */
  const cuts = [{ parts: [] as string[], cost: 0 }]
  for (let from = words.length - 1; from >= 0; from--) {
    let best = { parts: [] as string[], cost: Infinity }
    for (const [more, { parts, cost: others }] of cuts.entries()) {
      const part = words.slice(from, from + more + 1).join(' ')
      const width = widthOf(part)
      if (width > room && more > 0) break
      // One part more costs more than any difference in width.
      const cost = others + words.length + (1 - width / room) ** 2
      if (cost < best.cost) best = { parts: [part, ...parts], cost }
    }
    cuts.unshift(best)
  }
  return cuts[0]?.parts ?? []
}

/** No line shrinks alone below this part of the style's size, nor, where all are smaller, of its neighbours'. */
const SMALLEST_PART = 0.8

/** Nobody sees that a line is smaller than its neighbours by less. */
const ALIKE = 0.96

/** Answers the lines at a size. When one would shrink too far, all that are too wide are broken. */
export function lineBreaker(
  lines: string[],
  style: SlideTextStyle,
  room: number,
): (size: number, cut: Cut) => string[] {
  const widthAt = rulerOf(style)
  const least = SMALLEST_PART * style.size
  return (size, cut) => {
    const measured = lines.map((line, index) => {
      const isLast = index === lines.length - 1
      const widthOf = (part: string) => widthAt(part, isLast && line.endsWith(part), size)
      return { line, widthOf, shrunk: room / widthOf(line) }
    })
    const smallest = size < least ? SMALLEST_PART : Math.min(ALIKE, least / size)
    if (measured.every(({ shrunk }) => shrunk >= smallest)) return lines
    return measured.flatMap(({ line, widthOf, shrunk }) => (shrunk < ALIKE ? cut(line, widthOf, room) : line))
  }
}
