/*
 * Gives mergeTexts a common base and the two versions made of it, and compares the text that comes
 * out, so the order of entries and fields counts too. The rows cover lists joined by id, records
 * joined by field and slides that have nothing but their place. Two tests behind the table check
 * that the order doesn't depend on the side, and what happens to values that can't be joined.
 */
import { expect, test } from 'vitest'
import { mergeTexts } from './merge'

/**
 * The layers have an id too, so a merge goes down into them and can join glow 9 with blur 5.
 */
const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((id) => ({ id, name: id, layers: [{ id: 'l1', glow: 0, blur: 0 }] }))
const glowing = { ...a, layers: [{ id: 'l1', glow: 9, blur: 0 }] }
const blurred = { ...a, layers: [{ id: 'l1', glow: 0, blur: 5 }] }

test.each<[what: string, base: unknown, theirs: unknown, ours: unknown, merged: unknown]>([
  ['both add a scene', [a, b], [a, c, b], [a, b, d], [a, c, b, d]],
  ['one deletes, one adds', [a, b], [b], [a, b, c], [b, c]],
  ['one sorts, one adds', [a, b, c], [c, a, b], [a, b, d, c], [c, a, b, d]],
  [
    'both change a scene in different places',
    [a, b],
    [glowing, b],
    [blurred, b],
    [{ ...a, layers: [{ id: 'l1', glow: 9, blur: 5 }] }, b],
  ],
  ['both change the same value', [a], [{ ...a, name: 'theirs' }], [{ ...a, name: 'ours' }], [{ ...a, name: 'ours' }]],
  ['one deletes what the other changes', [a, b], [b], [glowing, b], [glowing, b]],
  [
    'colours are one value',
    [{ ...a, palette: ['1', '2'] }],
    [{ ...a, palette: ['1', '3'] }],
    [{ ...a, palette: ['4', '2'] }],
    [{ ...a, palette: ['4', '2'] }],
  ],
  [
    'both change slides of a song',
    [{ ...a, slides: [{ text: 'Santo' }, { text: 'Digno' }, { text: 'Amén' }] }],
    [{ ...a, slides: [{ text: 'Santo' }, { text: 'Digno' }, { text: 'Amén, amén' }, { text: 'Gloria' }] }],
    [{ ...a, slides: [{ text: 'Santo eres' }, { text: 'Digno' }, { text: 'Amén' }] }],
    [{ ...a, slides: [{ text: 'Santo eres' }, { text: 'Digno' }, { text: 'Amén, amén' }, { text: 'Gloria' }] }],
  ],
  [
    'both change the same slide',
    [{ ...a, slides: [{ text: 'Santo' }, { text: 'Digno' }] }],
    [{ ...a, slides: [{ text: 'Santo, santo' }, { text: 'Digno' }] }],
    [{ ...a, slides: [{ text: 'Santo eres' }, { text: 'Digno' }] }],
    [{ ...a, slides: [{ text: 'Santo eres' }, { text: 'Digno' }] }],
  ],
  ['scenes that share an id', [a, a], [a, a, b], [a, a, c], [a, a, b, c]],
  [
    'folders',
    ['Todos', 'Navidad'],
    ['Todos', 'Retiro', 'Navidad'],
    ['Todos', 'Jóvenes'],
    ['Todos', 'Jóvenes', 'Retiro'],
  ],
  ['a record', { x: 1, y: 1 }, { x: 2, y: 1, z: 1 }, { x: 1 }, { x: 2, z: 1 }],
  ['nothing was there', undefined, [a], [b], [a, b]],
  ['ours is as it was', [a], [b], [a], [b]],
])('%s', (_, ...values) => {
  // An undefined base stays undefined here, which mergeTexts reads as null.
  const [base, theirs, ours, merged] = values.map((value) => JSON.stringify(value))
  expect(mergeTexts(base, theirs, ours)).toBe(merged)
})

test('two windows that add to the same place get the same order', () => {
  // Both calls give b, d, c, a: new entries in the same place go as whole groups, by the first
  // name of each.
  const [base, one, two] = [[], [c, a], [b, d]].map((list) => JSON.stringify(list))
  expect(mergeTexts(base, one, two)).toBe(mergeTexts(base, two, one))
})

test('plain texts and removed values are not mixed', () => {
  // "cam 2" is no JSON: parsing throws, and ours stands.
  expect(mergeTexts('1', '0', 'cam 2')).toBe('cam 2')
  // With one side removed nothing is parsed. Ours stands, whether it is the changed list or the
  // removal.
  expect(mergeTexts('[1]', undefined, '[1,2]')).toBe('[1,2]')
  expect(mergeTexts('[1]', '[1,2]', undefined)).toBe(undefined)
})
