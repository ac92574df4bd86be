/*
 * Checks how typed or printed names lead to the books of the table. Searching and importing share
 * the rewriting of names and the abbreviations, so other names go through both; swapped letters
 * and missing numbers are tested for the search alone.
 */
import { expect, test } from 'vitest'
import { BIBLE_BOOKS } from '#model/bible/bible-books'
import { resolveCanonicalBookName } from './book-names'
import { booksNamed } from './find-books'

test.each([
  [
    '1 Corintios',
    'Primera de Corintios',
    '1ra a los Corintios',
    'Primera epístola del apóstol San Pablo a los Corintios',
  ],
  ['2 Samuel', 'Segundo libro de Samuel', '2do Samuel', '2Sm', 'II de Samuel'],
  ['3 Juan', 'Tercera de San Juan', '3era de Juan', '3° Juan', '3 Jn.'],
  ['Mateo', 'El Evangelio según San Mateo', 'Mt'],
  ['Jeremías', 'Libro del profeta Jeremías', 'Jr'],
  ['Romanos', 'Carta a los Romanos', 'Rm'],
  ['Lamentaciones', 'Lm'],
  ['Salmos', 'Sl', 'Libro de los Salmos'],
])('%s is found and imported by its other names', (book, ...names) => {
  // "2Sm" becomes "2 Sm", loses its blank and is looked up as `2sm`, which stands for 2 Samuel.
  for (const name of names) {
    expect(booksNamed(BIBLE_BOOKS, name)).toEqual([book])
    expect(resolveCanonicalBookName('', name)).toBe(book)
  }
})

// "libro de la" is stripped to nothing, which must match no book instead of every one.
test.each(['Primera de Macabeos', 'Carta de Jeremías', 'mos', 'libro de la'])('%s is no book here', (name) => {
  expect(booksNamed(BIBLE_BOOKS, name)).toEqual([])
  expect(resolveCanonicalBookName('', name)).toBe(name)
})

test.each([
  ['slamos', 'Salmos'],
  ['exdoo', 'Éxodo'],
  ['1 jaun', '1 Juan'],
  ['1. S. Pedro', '1 Pedro'],
])('%s means %s', (typed, book) => {
  expect(booksNamed(BIBLE_BOOKS, typed)).toEqual([book])
})

test('a name without its number may mean several', () => {
  expect(booksNamed(BIBLE_BOOKS, 'corintios')).toEqual(['1 Corintios', '2 Corintios'])
})
