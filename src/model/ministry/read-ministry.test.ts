/*
 * Feeds readMinistry a former profile and a damaged one and matches the cards that come out.
 * Fields that an expectation leaves out are not checked, but the length of the list is.
 */
import { expect, test } from 'vitest'
import { readMinistry } from './read-ministry'

const picture = 'data:image/png;base64,AA'

test('a profile of an earlier version keeps what its cards said', () => {
  const { cardsList } = readMinistry({
    cardsList: [],
    cards: {
      welcome: { enabled: false, title: 'Hola', subtitle: '' },
      countdown: { sec: 600 },
      offering: { alias: 'Alias: a.b', showQr: false, qrDataUrl: picture },
    },
  })
  // An empty subtitle counts as not given, so the usual one returns. The bare {} only holds the
  // third card's place among the six.
  expect(cardsList).toMatchObject([
    { enabled: false, fields: ['Hola', 'Qué bueno verte de nuevo'] },
    { isCountdown: true, sec: 600, fields: ['COMENZAMOS LA REUNIÓN EN'] },
    {},
    { fields: ['DIEZMOS Y OFRENDAS', 'Alias: a.b'], showQr: false, qrDataUrl: picture },
    { showQr: true, qrDataUrl: '' },
    { appendSchedules: true },
  ])
})

test('a damaged profile becomes one that the desk can work with', () => {
  const cardsList = [
    { id: 'a', fields: 'x', sec: -5, qrDataUrl: 'https://elsewhere.example/code.png' },
    'no card',
    { id: 'a', name: 7, fields: ['b', {}], sec: '45.5' },
    { isCountdown: true },
  ]
  // The text among the cards is dropped, which leaves three. The last has no id and gets cd_0,
  // from 3 - 1 - 2.
  const read = readMinistry({ churchName: {}, palette: ['red', '#112233'], cardsList, later: 1 })
  expect(read).toMatchObject({
    churchName: '',
    schedules: '',
    palette: ['#070913', '#112233', '#38bdf8', '#ffffff'],
    preferredFont: 'Syne',
    later: 1,
    cardsList: [
      { id: 'a', enabled: true, fields: ['TÍTULO DE PLACA'], sec: 300, qrDataUrl: '' },
      { id: 'a_', name: '7', fields: ['b'], sec: 45 },
      { id: 'cd_0' },
    ],
  })
  // Reading a profile that was already read must change nothing, or ids would grow with each load.
  expect(readMinistry({ ...read })).toEqual(read)
})
