/*
 * Runs the whole text studio in a real browser page and checks what a user would see, what other
 * windows are told and what is stored. The page and the state are set up once and carried from
 * test to test, so the order matters: the first test puts back the styles it found, later ones
 * edit the first style, and the last one needs the import before it. Effects that arrive later are
 * awaited by polling.
 */
import '#styles/console.css'
import { html, render } from 'lit-html'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { joinLiveSync } from '#live/windows/control-windows'
import { state } from '#state/state'
import { store } from '#state/store'
import { heard } from '#testing/other-window'
import { element } from '#ui/frame/element'
import { importStyles } from './share-styles'
import { mountTextStudio } from './text-studio'

beforeAll(async () => {
  await page.viewport(1280, 720)
  const column = 'display: flex; flex-direction: column; overflow: auto'
  const places = ['side', 'centre', 'below'].map((id) => html`<div id=${id} style=${column}></div>`)
  render(html`<main style="display: grid; grid: 700px / 250px 1fr 350px">${places}</main>`, document.body)
  // Must come before mounting, because the studio takes its selected style from this id when it is
  // mounted. The second style is used so that falling back to the first would be noticed.
  state.liveWorshipState = { ...state.liveWorshipState, themeId: state.worshipThemes[1]?.id ?? '' }
  mountTextStudio({ side: element('side'), centre: element('centre'), below: element('below') })
  await joinLiveSync()
})

/**
 * Finds the edited style by the name in the field, so it also shows that the field and the state
 * agree.
 */
const chosen = () => state.worshipThemes.find(({ name }) => name === field('ttNameInput').value)
const field = (id: string) => element(id) as HTMLInputElement
const listed = () => [...document.querySelectorAll('#ttThemesList b')].map(({ textContent }) => textContent)
const storedStyles = () => store.text('zolvavj_themes_v40') ?? ''

/**
 * Sends only `input`, as a slider does while it moves; letting go is a separate `change`.
 */
function drag(id: string, value: string): void {
  field(id).value = value
  field(id).dispatchEvent(new Event('input', { bubbles: true }))
}

test('the studio opens the active style; a new one says that it is not, and is with one press', async () => {
  expect(chosen()).toBe(state.worshipThemes[1])
  const activate = page.getByRole('button', { name: 'Activar' })
  expect(activate.query()).toBeNull()
  const before = state.worshipThemes
  await userEvent.click(field('ttNewThemeBtn'))
  await expect.element(page.getByText('Este estilo no es el activo.')).toBeVisible()
  await userEvent.dblClick(activate)
  await expect.poll(() => activate.query()).toBeNull()
  expect(state.activeStyleId).toBe(chosen()?.id)

  // Brings back the styles from before and selects the first card, which the next tests edit as
  // `worshipThemes[0]`.
  state.worshipThemes = before
  field('ttThemesList').querySelector<HTMLElement>('[data-id]')?.click()
})

test('a slider changes the style in the hall while it moves, and is stored when it is let go', async () => {
  heard.length = 0
  drag('ttMainSizeSlider', '97')
  const shown = () => heard.findLast(({ type }) => type === 'STATE_UPDATE')
  // An array must match in length too, so this asks for exactly five styles, of which only the
  // first is looked at closely.
  await expect.poll(shown).toMatchObject({ worshipThemes: [{ mainSize: 97 }, {}, {}, {}, {}] })
  await expect.element(page.getByText('97px', { exact: true })).toBeVisible()
  // Nothing may be stored during the drag; the `change` below is what stores it.
  expect(storedStyles()).not.toContain('"mainSize":97')
  field('ttMainSizeSlider').dispatchEvent(new Event('change', { bubbles: true }))
  expect(storedStyles()).toContain('"mainSize":97')
})

test('margins have limits of their own, and an emptied field its usual value at once', async () => {
  // 41 lies above the 40 that the field offers but within the limit of 42, so it stays; 50 is cut
  // to 42 there and to 45 at the top.
  for (const [id, typed, kept] of [
    ['ttMarginTopInp', '50', 45],
    ['ttMarginLeftInp', '41', 41],
    ['ttMarginLeftInp', '50', 42],
    ['ttMarginLeftInp', '', 8],
  ] as const) {
    await userEvent.fill(field(id), typed)
    await expect.poll(() => field(id).value).toBe(String(kept))
  }
  // Setting the left margin is expected to set `marginX` to the same 8.
  expect(chosen()).toMatchObject({ marginTop: 45, marginLeft: 8, marginX: 8 })
})

test('a name that was emptied is replaced by what is typed next', async () => {
  await userEvent.fill(field('ttNameInput'), '')
  // The emptied field shows a stand-by name at once, and typing then replaces it rather than
  // adding to it.
  expect(field('ttNameInput').value).toBe('Estilo')
  await userEvent.keyboard('Coro')
  expect(state.worshipThemes[0]?.name).toBe('Coro')
})

test('a font that is not offered stays when something else is set', async () => {
  // The style has no weight of its own, so the first press of the bold button must give `400`, and
  // the unknown font must survive that edit.
  state.worshipThemes = state.worshipThemes.with(0, { id: 'own', name: 'Propio', font: 'Letra de la iglesia' })
  await userEvent.click(field('ttBoldToggleBtn'))
  expect(state.worshipThemes[0]).toMatchObject({ font: 'Letra de la iglesia', fontWeight: '400' })
  expect(field('ttFontSelect').value).toBe('Letra de la iglesia')
})

test('a style is made, copied, filed and deleted, but for the last one', async () => {
  await userEvent.click(field('ttNewThemeBtn'))
  // Five styles are there already, so the new one is number 6.
  await expect.poll(listed).toContain('Estilo 6 · Personalizado')
  await userEvent.click(field('ttDupThemeBtn'))
  await expect.poll(() => chosen()?.name).toBe('Estilo 6 · Personalizado (Copia)')

  await userEvent.click(field('ttNewStyleFolderBtn'))
  await userEvent.keyboard('Jóvenes{Enter}')
  // The filter moves to the new folder along with the copy, so the other styles leave the list.
  await expect.poll(listed).toEqual(['Estilo 6 · Personalizado (Copia)'])
  expect(page.getByTitle('Filtrar estilos por carpeta').getByText('📁 Jóvenes (1)')).toBeInTheDocument()

  // Leaves one style, the case in which deleting must be refused.
  state.worshipThemes = state.worshipThemes.slice(-1)
  field('ttDeleteThemeBtn').click()
  await expect.element(page.getByText('Debe existir al menos un Estilo de Texto.')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  expect(state.worshipThemes).toHaveLength(1)
})

// One text that cannot be parsed, one that parses but holds no styles, and one with a style beside
// the number 7, which is skipped, so the count is 1.
test.each([
  ['{', 'Error al importar Estilos de Texto:'],
  ['{"streamPresets":[]}', 'El archivo JSON no contiene Estilos de Texto válidos.'],
  ['[{"id":"a","name":"A","font":"Syne","folder":"Coros"},7]', '✅ Se importaron 1 Estilo(s) de Texto correctamente.'],
])('the file %s is answered by %s', async (text, answer) => {
  importStyles(text)
  await expect.element(page.getByText(answer)).toBeVisible()
  await userEvent.keyboard('{Enter}')
})

// Relies on the last import above, whose style `A` belongs to the folder `Coros`.
test('an imported style brings its folder, and is the one to edit', async () => {
  expect(state.worshipThemeFolders).toContain('Coros')
  await expect.poll(() => field('ttNameInput').value).toBe('A')
})
