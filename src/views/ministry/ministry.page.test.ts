/*
 * Tests the ministry page in a real browser, with true clicks, typing and uploads, against the
 * shared state and store. The page is mounted once for all tests, and before each one the profile
 * is put back to its default and drawn again. Messages meant for other windows are collected in
 * heard, which a test empties before the step it wants to listen to.
 */
import { pressedHere } from '#state/press'
import '#styles/console.css'
import { html, render } from 'lit-html'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { ministryProfilePack, profileInPack } from '#library/packs/ministry-profile'
import { importProfile } from '#live/ministry/import-profile'
import { toggleOverlayLiveNow } from '#live/switcher/overlays'
import { joinLiveSync } from '#live/windows/control-windows'
import { DEFAULT_MINISTRY_INFO } from '#model/ministry/ministry-records'
import { readMinistry } from '#model/ministry/read-ministry'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { heard, heardTypes } from '#testing/other-window'
import { QUICK } from '#ui/controls/double-click'
import { element } from '#ui/frame/element'
import { mountMinistryView } from './ministry-view'
import { readProfile } from './share-profile'

beforeAll(async () => {
  await page.viewport(1280, 720)
  render(html`<section class="view active" id="view-ministry"></section>`, document.body)
  mountMinistryView(element('view-ministry'))
  await joinLiveSync()
})

// Puts back the profile and the logo, the two things set here. Presets, folders and overlays on
// air are not touched by this hook, so a test should not count on finding them empty.
beforeEach(() => {
  Object.assign(state, { ministryInfo: readMinistry(DEFAULT_MINISTRY_INFO), ministryLogoDataUrl: '' })
  // Assigning to the state draws nothing. Without this the inputs would still show what the test
  // before left in them.
  raise('ministry')
})

const field = (id: string) => element(id) as HTMLInputElement
/**
 * Falls back to an empty text, so a missing record fails the expectation as text and not as null.
 */
const stored = () => store.text('zolvavj_ministry_v40') ?? ''
const overlays = () => state.presets.filter(({ folder }) => folder === 'Overlays Ministerio')
/**
 * Makes the overlays as an operator would. The closing Enter puts the message away, so it does not
 * stand over the page for the next step.
 */
const generate = async () => {
  // A quick second press belongs to the first.
  await new Promise((resolve) => setTimeout(resolve, QUICK))
  await userEvent.click(field('generateMinistryOverlaysBtn'))
  await expect.element(page.getByText('✅ Propuesta de Overlays generada')).toBeVisible()
  await userEvent.keyboard('{Enter}')
}

/** A square as large as the camera of a phone makes it. */
async function photo(name: string): Promise<File> {
  // Drawn here at 3000 by 3000, well above the sizes expected below, so a picture that was not
  // scaled down would show.
  const canvas = new OffscreenCanvas(3000, 3000)
  canvas.getContext('2d')?.fillRect(500, 500, 2000, 2000)
  return new File([await canvas.convertToBlob()], name, { type: 'image/png' })
}

/**
 * decode() waits until the picture can be drawn, since naturalWidth is 0 before it has loaded.
 */
async function sizeOf(address: string): Promise<number> {
  const image = Object.assign(new Image(), { src: address })
  await image.decode()
  return image.naturalWidth
}

test('what is typed is stored with each letter, and the stream hears of the name', async () => {
  heard.length = 0
  await userEvent.fill(field('minChurchName'), 'Casa Abierta ')
  // The blank at the end is still there: while typing, the text is stored as it stands. Leaving
  // the field with Tab below is what trims it.
  expect(stored()).toContain('"churchName":"Casa Abierta ')
  // Asked again and again by poll, because the message reaches the other window some time later.
  // The last STATE_UPDATE counts, as earlier ones may hold less of the name.
  const told = async () => {
    await heardTypes()
    return heard.findLast(({ type }) => type === 'STATE_UPDATE')
  }
  await expect.poll(told).toMatchObject({ ministryInfo: { churchName: 'Casa Abierta ' } })
  await userEvent.tab()
  expect(state.ministryInfo.churchName).toBe('Casa Abierta')
})

test('a countdown without seconds has five minutes', async () => {
  await userEvent.fill(field('countdown-sec'), '90')
  // The second card of the default profile is the countdown, whose id 'countdown' makes up the id
  // of the field.
  expect(state.ministryInfo.cardsList[1]?.sec).toBe(90)
  await userEvent.fill(field('countdown-sec'), '')
  expect(state.ministryInfo.cardsList[1]?.sec).toBe(300)
})

test('a double click removes one line, and the last one stays', async () => {
  // The default card has two lines, so one more makes three. The double click then has to leave
  // two: taking the second click as a press of its own would leave one.
  await userEvent.click(page.getByTitle('Agregar otro subcampo').first())
  await expect.poll(() => state.ministryInfo.cardsList[0]?.fields).toHaveLength(3)
  await userEvent.dblClick(page.getByTitle('Quitar este subcampo').first())
  expect(state.ministryInfo.cardsList[0]?.fields).toEqual(['Qué bueno verte de nuevo', ''])
  // A single card with a single line, set past the editing functions to reach the lower limit at
  // once. Neither the line nor the card may then offer a button to remove it.
  state.ministryInfo = {
    ...state.ministryInfo,
    cardsList: [{ ...readMinistry({}).cardsList[0], fields: ['Una'] }] as never,
  }
  raise('ministry')
  await expect.poll(() => page.getByTitle('Quitar este subcampo').elements()).toHaveLength(0)
  expect(page.getByTitle('Eliminar esta tarjeta').elements()).toHaveLength(0)
})

test('overlays made anew replace the old ones, and one on air changes in the hall', async () => {
  await generate()
  toggleOverlayLiveNow(pressedHere(), 'min_ov_welcome')
  // Stacked, so that the welcome overlay stays on air beside it and both are there when the pack
  // is made again.
  toggleOverlayLiveNow(pressedHere(), 'min_ov_closing', { isStacked: true })
  await userEvent.fill(page.getByPlaceholder('Línea Principal').first(), 'HOLA')
  // Taking the closing card out of the pack should also take its overlay off the air, which the
  // expectation on activeOverlayIds checks below.
  await userEvent.click(field('closing-enabled'))
  // Emptied here, so the text found at the end must come from the second making and not from the
  // first.
  heard.length = 0
  await generate()
  // Five in all after two makings shows that the old ones were replaced and not added to. The
  // folder, too, must be there once.
  expect(overlays()).toHaveLength(5)
  // toBe asks for the very same object, so this checks the place: the first overlay of the pack
  // stands second among the presets.
  expect(state.presets[1]).toBe(overlays()[0])
  expect(state.folders.filter((name) => name === 'Overlays Ministerio')).toHaveLength(1)
  expect(state.activeOverlayIds).toEqual(['min_ov_welcome'])
  await heardTypes()
  expect(JSON.stringify(heard.findLast(({ type }) => type === 'STATE_UPDATE'))).toContain('"HOLA"')
})

test('pictures are kept as large as they are shown, and the logo is what covers the hall', async () => {
  await userEvent.upload(field('minLogoUploadInput'), await photo('logo.png'))
  await expect.poll(() => state.logoSource.type).toBe('image')
  expect(state.logoSource).toMatchObject({ url: state.ministryLogoDataUrl, isTransparentBadge: true })
  // From 3000 px the logo comes down to 960 and the code to 640. Uploading the code also switches
  // showQr on, which the poll above it waits for.
  expect(await sizeOf(state.ministryLogoDataUrl)).toBe(960)
  await userEvent.upload(field('welcome-code'), await photo('code.png'))
  await expect.poll(() => state.ministryInfo.cardsList[0]?.showQr).toBe(true)
  expect(await sizeOf(state.ministryInfo.cardsList[0]?.qrDataUrl ?? '')).toBe(640)

  // A file with the type of a picture but plain text inside: it must be refused when it is read,
  // and the logo already there must stay.
  await userEvent.upload(field('minLogoUploadInput'), new File(['no picture'], 'carta.png', { type: 'image/png' }))
  await expect.element(page.getByText('No se pudo leer la imagen "carta.png".')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  expect(state.ministryLogoDataUrl).not.toBe('')
})

test('a profile goes to another desk in a file', async () => {
  const logo = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg"/>')}`
  state.ministryLogoDataUrl = logo
  const file = ministryProfilePack(state)
  expect(file.name).toBe('ZOLVA_·_MINISTERIO_DE_ADORACIÓN_perfil.json')
  const sent = state.ministryInfo
  // Overwritten with another profile, so that what is found after the import can have come from
  // the file alone.
  Object.assign(state, { ministryInfo: readMinistry({ churchName: 'Otra' }), ministryLogoDataUrl: '' })
  expect(await importProfile(profileInPack(await file.text()))).toBe(true)
  expect(state.ministryInfo).toEqual(sent)
  expect(state.ministryLogoDataUrl).toMatch(/^data:image\/svg/)
})

// Three ends of an import: text that is not JSON, JSON with nothing usable in it, and a profile
// that is accepted though it brings no name. The church name must be the default after each of
// them.
test.each([
  ['{', 'Archivo JSON inválido.'],
  ['{"ministryInfo":[],"ministryLogoDataUrl":"https://elsewhere.example/a.png"}', 'no hay nada para importar'],
  ['{"ministryLogoDataUrl":""}', '✅ Perfil de Iglesia importado correctamente.'],
])('the file %s is answered by %s', async (text, answer) => {
  readProfile(text)
  await expect.element(page.getByText(answer)).toBeVisible()
  await userEvent.keyboard('{Enter}')
  expect(state.ministryInfo.churchName).toBe(DEFAULT_MINISTRY_INFO.churchName)
})
