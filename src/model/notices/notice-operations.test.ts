/*
 * Runs the notice operations and their text helpers as plain functions from one record to the
 * next. Time comes from chance.monotonic, which one test replaces, so no test has to wait.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { isTimeOver, secondsToHide } from './hide-by-time'
import { noticeOperations } from './notice-operations'
import { noticesAtStart } from './notice-records'
import { callWords, formatNoticeTpl } from './notice-text'

const { callCar, callValue, toggleNotice, saveTickerText, editNotice, hideNotices } = noticeOperations
/**
 * The starting notices lack mirrorToPrompter, which the operations' record requires.
 */
const start = () => ({ ...noticesAtStart(), mirrorToPrompter: false })

// The clock belongs to a shared object; left replaced, it would stand still for later tests too.
afterEach(() => vi.restoreAllMocks())

test.each([
  ['', 'ABC123', 'Patente ABC123 acercarse a informes'],
  ['{X} y {x}', 'AB', 'AB y AB'],
  ['Auto {X}', '', 'Auto —'],
  ['Auto {X}', "$& $'", "Auto $& $'"],
  ['Sin lugar', 'AB', 'Sin lugar'],
])('the template "%s" with "%s" reads "%s"', (template, value, text) => {
  expect(formatNoticeTpl(template, value, 'Patente {X} acercarse a informes')).toBe(text)
})

// A bare "NOPLATE:" is still a car, shown with a dash. Only the first "patente {x}" of a template
// gives way to the car, so a later {X} stays as written, and a template without those words is set
// aside for the usual sentence.
test.each([
  [' ab 123 cd ', undefined, 'AB 123 CD', 'Patente AB 123 CD acercarse a informes'],
  ['noplate:toyota||rojo', undefined, 'TOYOTA ROJO', 'Vehículo TOYOTA ROJO acercarse a informes'],
  ['NOPLATE:', undefined, '', 'Vehículo — acercarse a informes'],
  ['NOPLATE:||$&', 'Atención: PATENTE {x}, a informes {X}', '$&', 'Atención: Vehículo $&, a informes {X}'],
  ['NOPLATE:Fiat', 'Dueño de {X}', 'FIAT', 'Vehículo FIAT acercarse a informes'],
])('a call for "%s" by "%s" names "%s": "%s"', (value, template, plate, text) => {
  expect(callValue(start(), 'vehicles', value, template).vehicles).toMatchObject({ plate, text })
})

test('a car without plate is offered again in words, and comes back as what it was', () => {
  // The stray space and mixed case are there to show that the stored code holds tidied parts,
  // which can be split again into the same three fields.
  const car = { brand: 'Toyota', model: ' hilux', colorDesc: 'Blanco' }
  const { vehicles } = toggleNotice(callCar(start(), car), 'vehicles', true)
  expect(vehicles.lastValue).toBe('NOPLATE:TOYOTA|HILUX|BLANCO')
  expect(callWords(vehicles.lastValue)).toBe('TOYOTA HILUX BLANCO')
  const again = callValue(start(), 'vehicles', vehicles.lastValue).vehicles
  expect(again).toMatchObject({ noPlate: true, brand: 'TOYOTA', model: 'HILUX', colorDesc: 'BLANCO' })
})

test('a notice leaves when its time is over, counted from when it was last shown', () => {
  // Zero seconds count as 15. After 14.999 s the remainder of 0.001 is rounded up to 1, so the
  // notice stays; at exactly 15 s it reaches 0 and the time is over.
  const clock = vi.spyOn(chance, 'monotonic').mockReturnValue(1_000_000)
  const { vehicles } = toggleNotice(editNotice(start(), 'vehicles', { autoHideSec: 0 }), 'vehicles')
  expect(secondsToHide(vehicles)).toBe(15)
  clock.mockReturnValue(1_014_999)
  expect([secondsToHide(vehicles), isTimeOver(vehicles)]).toEqual([1, false])
  clock.mockReturnValue(1_015_000)
  expect(isTimeOver(vehicles)).toBe(true)
  expect(isTimeOver({ ...vehicles, autoHide: false })).toBe(false)
  expect(isTimeOver(hideNotices({ ...start(), vehicles }).vehicles)).toBe(false)
})

test('a ticker text is saved once', () => {
  const typed = editNotice(start(), 'ticker', { text: ' Hay café en el patio ' })
  const saved = saveTickerText(typed)
  expect(saved.ticker.presets.at(-1)).toBe('Hay café en el patio')
  // Compared by identity: saving a text that is already there hands back the same record. The
  // blank text adds nothing either, so the three presets at the start and the one saved make four.
  expect(saveTickerText(saved)).toBe(saved)
  expect(saveTickerText(editNotice(saved, 'ticker', { text: '  ' })).ticker.presets).toHaveLength(4)
})
