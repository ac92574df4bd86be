/*
 * Computes the next record of notices from the one before, which is left as it was. Calls write
 * what a notice says without changing whether it is visible; toggleNotice puts it on air, stamps
 * the time and remembers the value called. The changes all go through editNotice, and hide-by-time
 * later reads the stamp to tell when a notice is over.
 */
import { chance } from '#model/basics/chance'
import { type MainNoticesState, type NoticeKey, type Notices, noticeKeys } from './notice-records'
import {
  type CarLook,
  carCode,
  carWords,
  formatNoticeTpl,
  formatVehicleNoPlateMessage,
  readCarCode,
  tidyCar,
  usualCalls,
} from './notice-text'

type Before = Readonly<MainNoticesState>

function editNotice<Key extends NoticeKey>(before: Before, key: Key, changes: Partial<Notices[Key]>): MainNoticesState {
  // A shallow merge: the other notices stay the same objects, and a field given as undefined
  // overwrites the one before.
  return { ...before, [key]: { ...before[key], ...changes } }
}

/** What a call names, in the form that phones read. */
function calledValue({ vehicles, kids }: Before, key: NoticeKey): string {
  if (key === 'kids') return kids.number
  if (key !== 'vehicles') return ''
  const { plate, noPlate, brand = '', model = '', colorDesc = '' } = vehicles
  // For a car, plate holds readable words, from which brand and model can't be told apart again;
  // the code keeps them separate. An empty plate gives an empty value in both cases.
  return plate && noPlate ? carCode({ brand, model, colorDesc }) : plate
}

/** Without `visible` it changes sides. */
function toggleNotice(before: Before, key: NoticeKey, visible = !before[key].visible): MainNoticesState {
  // Hiding leaves shownAt and lastValue alone, so the value can still be offered again.
  if (!visible) return editNotice(before, key, { visible })
  const value = calledValue(before, key)
  // The time is stamped at each showing, even of a notice already visible, which starts its
  // countdown anew. An empty value is not written, so the last real one survives.
  return editNotice(before, key, { visible, shownAt: chance.monotonic(), ...(value && { lastValue: value }) })
}

function hideNotices(before: Before): MainNoticesState {
  return noticeKeys.reduce<MainNoticesState>((notices, key) => editNotice(notices, key, { visible: false }), before)
}

function callPlate(before: Before, typed: string, template?: string): MainNoticesState {
  const plate = typed.trim().toUpperCase()
  // Brand, model and colour of an earlier car stay in the record; noPlate set to false is what
  // keeps calledValue from using them.
  return editNotice(before, 'vehicles', {
    isRemote: false,
    noPlate: false,
    plate,
    text: formatNoticeTpl(template, plate, usualCalls.vehicles),
  })
}

function callCar(before: Before, car: CarLook, template?: string): MainNoticesState {
  return editNotice(before, 'vehicles', {
    isRemote: false,
    noPlate: true,
    ...tidyCar(car),
    plate: carWords(car),
    text: formatVehicleNoPlateMessage(car, template),
  })
}

function callChild(before: Before, typed: string, template?: string): MainNoticesState {
  const number = typed.trim().toUpperCase()
  const text = formatNoticeTpl(template, number, usualCalls.kids)
  return editNotice(before, 'kids', { isRemote: false, number, text })
}

/** A plate or number, or a car without plate as phones write it. */
function callValue(before: Before, key: 'vehicles' | 'kids', value: string, template?: string): MainNoticesState {
  if (key === 'kids') return callChild(before, value, template)
  const car = readCarCode(value)
  return car ? callCar(before, car, template) : callPlate(before, value, template)
}

function saveTickerText(before: Before): MainNoticesState {
  const { text, presets } = before.ticker
  const saved = text.trim()
  // When nothing is added, the very same record comes back, so a caller can tell by identity that
  // nothing changed.
  return saved && !presets.includes(saved) ? editNotice(before, 'ticker', { presets: [...presets, saved] }) : before
}

function deleteTickerText(before: Before, text: string): MainNoticesState {
  return editNotice(before, 'ticker', { presets: before.ticker.presets.filter((preset) => preset !== text) })
}

/** What can be done with the notices: each takes the record and answers the next one. */
export const noticeOperations = {
  editNotice,
  toggleNotice,
  hideNotices,
  callPlate,
  callCar,
  callChild,
  callValue,
  saveTickerText,
  deleteTickerText,
}
