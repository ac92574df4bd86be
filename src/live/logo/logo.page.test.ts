/*
 * Checks how a logo is chosen, stored and brought back. The choosing functions change
 * state.logoSource and the entry under KEY, and restoreLogo reads that entry as a start of the
 * desk would. State and store are shared by the tests, so both are reset before each one. A start
 * is played by emptying logoSource, calling restoreLogo and looking at the logo's type, at logo
 * mode and at its strength.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { goesOnAir } from '#live/switcher/off-air'
import { bringBackOnAir } from '#live/windows/kept-on-air'
import { nothingOnAir } from '#model/media/program-media'
import { countdownSyncOf } from '#model/scenes/countdown'
import { type LogoSource, noLogo } from '#model/scenes/logo-source'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { store } from '#state/store'
import { pictureAddress } from '#testing/picture-pixels'
import { clearLogo, setPictureLogo, setPreparedLogo, setVideoLogo, uploadLogo } from './choose-logo'
import { restoreLogo } from './restore-logo'

/**
 * Must be the same text as the key in stored-logo.ts, which keeps its own to itself.
 */
const KEY = 'zolvavj_saved_logo_v58'

const picture = (colour: string) => pictureAddress(colour, 8)
/**
 * With nothing stored, 'null' is parsed to null and the label comes out undefined.
 */
const stored = () => JSON.parse(store.text(KEY) ?? 'null')?.label

beforeEach(() => {
  // The church's logo is emptied as well, since restoreLogo falls back to it when nothing is
  // stored.
  Object.assign(state, nothingOnAir(), { ministryLogoDataUrl: '' })
  store.remove(KEY)
})

test('a slow or missing picture never takes the place of a newer choice', async () => {
  // Not awaited yet, so that the next choice is made while this picture still loads.
  const slow = setPictureLogo(picture('red'), { label: 'roja' })
  setPreparedLogo()
  expect(await slow).toBe(false)
  expect(await setPictureLogo('data:image/png;base64,none', { label: 'rota' })).toBe(false)
  expect(state.logoSource.type).toBe('preset')
})

test('a drawing of lines becomes the logo, too', async () => {
  const circle = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><circle cx="4" cy="4" r="4"/></svg>'
  expect(await setPictureLogo(`data:image/svg+xml;base64,${btoa(circle)}`, { label: 'líneas' })).toBe(true)
})

test('scenes and pictures are stored; a video leaves the last one; without a logo none stays', async () => {
  await setPictureLogo(picture('red'), { label: 'roja' })
  expect(stored()).toBe('roja')
  // storeLogo writes a video only if its address starts with 'file:', and removes the entry only
  // for type 'none'. This one does neither, so 'roja' stays.
  setVideoLogo('blob:gone', { label: 'clip' }, true)
  expect(stored()).toBe('roja')
  state.isLogoMode = true
  clearLogo()
  expect([stored(), state.isLogoMode]).toEqual([undefined, false])
})

test('an uploaded picture joins the media bank and is there after a restart', async () => {
  const file = new File([await (await fetch(picture('red'))).blob()], 'Cruz.png', { type: 'image/png' })
  await uploadLogo(file)
  await expect.poll(() => state.logoSource.label).toBe('🖼 Cruz')
  expect(state.videoLoopsBank).toMatchObject([{ id: state.logoSource.bankItemId, kind: 'image', folder: 'Logos' }])
  await expect.poll(stored).toBe('🖼 Cruz')
  expect(state.logoSource.url).toMatch(/^data:/)
  expect(await startsOn({})).toEqual(['image', true, 1])
})

test('a film from the disk is the logo again after a restart, unless its file is gone', async () => {
  const answers = vi.spyOn(window, 'fetch')
  // The film has its sound on: isMuted is stored as false, and bringBackLogo mutes a film unless
  // it finds exactly that.
  setVideoLogo('file:///Fiesta.webm', { label: 'Fiesta' }, false)
  // isOnDisk asks through fetch. An empty Response has status 200 and counts as there; the 404
  // further down counts as gone.
  answers.mockResolvedValue(new Response())
  expect(await startsOn({})).toEqual(['video', true, 1])
  expect(state.logoSource).toMatchObject({ url: 'file:///Fiesta.webm', videoEl: { muted: false } })
  answers.mockResolvedValue(new Response(null, { status: 404 }))
  // The first start left logo mode on, and restoreLogo itself only turns it on. It doesn't lower
  // the strength either, so any number will do below.
  state.isLogoMode = false
  expect(await startsOn({})).toEqual(['none', false, expect.any(Number)])
  vi.restoreAllMocks()
})

test('after a breakdown the stored logo covers the hall in place of a picked film', async () => {
  await setPictureLogo(picture('red'), { label: 'roja' })
  const film: LogoSource = { ...noLogo(), type: 'video', url: 'blob:gone' }
  bringBackOnAir({ ...state, isLogoMode: true, logoSource: film, countdown: countdownSyncOf(state) })
  await restoreLogo()
  expect(state).toMatchObject({ isLogoMode: true, logoSource: { type: 'image', label: 'roja' } })
})

const startsOn = async (values: Record<string, unknown>, meanwhile = () => {}) => {
  if (values.logo) store.write({ [KEY]: JSON.stringify(values.logo) })
  state.ministryLogoDataUrl = String(values.ministry ?? '')
  state.logoSource = noLogo()
  const done = restoreLogo()
  // By now restoreLogo has noted its start and waits, so whatever goes on air here counts as
  // later.
  meanwhile()
  await done
  return [state.logoSource.type, state.isLogoMode, state.logoModeAlpha]
}

const scene = { id: 'a', name: 'A', layers: [] }

test.each([
  ['a scene', { logo: { type: 'preset', scene } }, ['preset', true, 1]],
  ['a picture', { logo: { type: 'image', url: picture('red') } }, ['image', true, 1]],
  ["the church's own", { ministry: picture('blue') }, ['image', true, 1]],
  ['a damaged picture', { logo: { type: 'image', url: 'data:image/png;base64,none' } }, ['none', false, 0]],
  ['none', {}, ['none', false, 0]],
])('the desk starts on its logo: %s', async (_name, values, expected) => {
  expect(await startsOn(values)).toEqual(expected)
})

test('what was taken while the picture loads stays in sight', async () => {
  const logo = { type: 'image', url: picture('red') }
  // The take is later than the noted start, so the picture becomes the logo while logo mode stays
  // off and its strength 0.
  expect(await startsOn({ logo }, () => goesOnAir(pressedHere(), 'take'))).toEqual(['image', false, 0])
})
