/*
 * Checks `insertionOf` by splicing its result into the text and marking the caret in what comes
 * out. Nothing is selected in these cases, so `to` falls back to the caret's place.
 */
import { expect, test } from 'vitest'
import { insertionOf } from './insertion'

/**
 * This text does not reach the result: for chords `insertionOf` writes a dot.
 */
const chords = { kind: 'chords', text: '//#ACORDES ' } as const
const cue = { kind: 'stage', text: '//#CUE ' } as const
const chorus = { kind: 'section', text: '[CORO]' } as const
const empty = { kind: 'section', text: '/vacio' } as const

/** The caret is a bar, before and after. */
test.each([
  ['chords go above the words', chords, 'Santo\nDig|no', 'Santo\n.|\nDigno'],
  ['an empty line becomes the line for the stage', cue, 'Santo\n |\nDigno', 'Santo\n//#CUE |\nDigno'],
  ['words keep their line', cue, 'Santo\nDig|no', 'Santo\n//#CUE |\nDigno'],
  ['so does the first one', cue, '|Santo', '//#CUE |\nSanto'],
  ['a section begins a slide and leaves a line', chorus, 'San|to', 'San\n\n[CORO]\n|to'],
  ['also at the beginning of a line', chorus, 'Santo\n|Digno', 'Santo\n\n[CORO]\n|Digno'],
  ['and needs nothing before it where a slide begins', chorus, 'Santo\n\n|Digno', 'Santo\n\n[CORO]\n|Digno'],
  ['or the song', chorus, '|Digno', '[CORO]\n|Digno'],
  ['a blank slide stands behind its line', empty, 'Santo|', 'Santo\n/vacio|'],
])('%s', (_, button, before, after) => {
  // With the bar taken out, its index is the caret's place: "Santo\nDig|no" gives 9 in a text of
  // 11 characters.
  const all = before.replace('|', '')
  const { from, to, text, caret } = insertionOf(button, all, before.indexOf('|'))
  const written = all.slice(0, from) + text + all.slice(to)
  // `caret` counts in the new text, so the bar goes in after the splice.
  expect(`${written.slice(0, caret)}|${written.slice(caret)}`).toBe(after)
})
