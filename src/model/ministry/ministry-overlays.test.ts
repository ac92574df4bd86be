/*
 * Checks how ministryOverlays turns a church's cards into overlays: which cards get one, how their
 * texts are sized and spaced, what the stream shows instead, and how the layers are ordered. Most
 * tests change a few fields of the welcome card through overlaysOf and look at the resulting plate
 * through plateOf.
 */
import { expect, test } from 'vitest'
import { ministryOverlays } from './ministry-overlays'
import { DEFAULT_MINISTRY_INFO, type MinistryCard } from './ministry-records'
import { readMinistry } from './read-ministry'

/**
 * The defaults pass through readMinistry first, so the tests work on a church in the form that the
 * reader gives.
 */
const church = readMinistry(DEFAULT_MINISTRY_INFO)
const [welcome] = church.cardsList as [MinistryCard]

/**
 * The changed welcome card replaces the whole list, so the first overlay can only come from it.
 */
const overlaysOf = (card: Partial<MinistryCard>, logo = '') =>
  ministryOverlays({ ...church, cardsList: [{ ...welcome, ...card }] }, logo)

/**
 * The plate is the last layer, with or without a logo below it. A card without an overlay gives
 * undefined here.
 */
const plateOf = (card: Partial<MinistryCard>) => overlaysOf(card)[0]?.layers.at(-1)

// The ids are made of "min_ov_" and the card's own id, so a renamed card id changes its overlay's
// id, too.
test('a new church gets its six overlays in the order of its cards', () => {
  const overlays = ministryOverlays(church, '')
  expect(overlays.map(({ id }) => id)).toEqual(
    ['welcome', 'countdown', 'connect', 'offering', 'missions', 'closing'].map((id) => `min_ov_${id}`),
  )
  expect(overlays.at(-1)?.name).toBe('⛪ Nos Vemos la Próxima Reunión')
})

// Each expected text is its words, size, height and font. The heights are centred on 0: two lines
// stand at -29 and 29, four stand 36 apart from -54 to 54. Spaces around a text are cut, and blank
// fields take up no line.
test.each<[string, Partial<MinistryCard>, (readonly [text: string, size: number, y: number, font: string])[]]>([
  ['one line', { fields: [' Hola ', ' '] }, [['Hola', 54, 0, 'Syne']]],
  [
    'two beside a code',
    { fields: ['Ofrendas', 'Alias'], showQr: true },
    [
      ['Ofrendas', 54, -29, 'Syne'],
      ['Alias', 24, 29, 'Space Mono'],
    ],
  ],
  [
    'two and the times of the meetings',
    { fields: ['Chau', 'Nos vemos'], appendSchedules: true },
    [
      ['Chau', 46, -43, 'Syne'],
      ['Nos vemos', 24, 0, 'Inter'],
      [church.schedules, 24, 43, 'Inter'],
    ],
  ],
  [
    'four',
    { fields: ['a', 'b', 'c', 'd'] },
    [
      ['a', 46, -54, 'Syne'],
      ['b', 24, -18, 'Inter'],
      ['c', 24, 18, 'Inter'],
      ['d', 24, 54, 'Inter'],
    ],
  ],
])('the texts of a card with %s', (_, card, texts) => {
  expect(plateOf(card)?.textItems?.map(({ text, size, y, font }) => [text, size, y, font])).toEqual(texts)
})

// Compared with the same card in the table above, both upper lines move up by 29, from -43 to -72
// and from 0 to -29, while the block of times keeps its middle at 43. The stream joins the rows
// into one line and drops the blank one.
test('the times of the meetings have room for all their rows', () => {
  const schedules = 'Domingos 10:00\nMiércoles 20:00\n\nSábados 18:00'
  const card = { ...welcome, fields: ['Chau', 'Nos vemos'], appendSchedules: true }
  const plate = ministryOverlays({ ...church, schedules, cardsList: [card] }, '')[0]?.layers.at(-1)
  expect(plate?.textItems?.map(({ y }) => y)).toEqual([-72, -29, 43])
  expect(plate?.streamOverride?.textItems?.[1]?.text).toBe(
    'Nos vemos  ·  Domingos 10:00  ·  Miércoles 20:00  ·  Sábados 18:00',
  )
})

// The stream has two texts however many fields there are: the second to last fields are joined by
// a dot.
test('the stream has the first line over all others', () => {
  const { streamOverride } = plateOf({ fields: ['Uno', 'Dos', 'Tres'] }) ?? {}
  expect(streamOverride?.textItems?.map(({ text }) => text)).toEqual(['Uno', 'Dos  ·  Tres'])
})

// With only a blank field the heading comes from ministryOverlays itself, and the clock takes its
// 90 seconds from sec.
test('a countdown needs no words of its own', () => {
  expect(plateOf({ isCountdown: true, fields: [''], sec: 90 })?.textItems).toMatchObject([
    { text: 'COMENZAMOS LA REUNIÓN EN' },
    { isClock: true, clockSec: 90 },
  ])
})

// Either reason is enough alone: the first card still has its words, and the second is not
// switched off.
test.each<[string, Partial<MinistryCard>]>([
  ['is switched off', { enabled: false }],
  ['says nothing', { fields: ['', '  '] }],
])('a card that %s has no overlay', (_, card) => {
  expect(overlaysOf(card)).toEqual([])
})

// plateOf relies on this order, as it takes the last layer for the plate.
test('the logo stands between the hidden ground and the plate', () => {
  const [overlay] = overlaysOf({}, 'data:image/png;base64,AA')
  expect(overlay?.layers.map(({ id }) => id)).toEqual(['base_solid', 'logo_welcome', 'pl_min_welcome'])
})
