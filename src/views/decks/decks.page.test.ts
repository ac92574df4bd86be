/*
 * Runs the presentations pane in a real browser page, from choosing a file to what another window
 * hears about it. The tests work through real clicks and keys where they can, then compare the
 * shared state, the visible texts and the last PRES_SYNC message. They share one page and one
 * database, and the first test also fills the list of slide pictures by which the hall's slide is
 * recognised.
 */
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerLiveKeys } from '#control/keys/live-keys'
import { findDeck, loadAllPresentationsFromIdb } from '#library/decks/decks'
import { setDeckLook } from '#live/decks/look'
import { addressOf } from '#live/decks/slide-addresses'
import { offerDeckActions } from '#live/decks/start-decks'
import type { PresSync } from '#model/desk/messages'
import { state } from '#state/state'
import { pptxOf, shape } from '#testing/made-pptx'
import { heard, heardTypes } from '#testing/other-window'
import { pictureFile } from '#testing/picture-pixels'
import { element } from '#ui/frame/element'
import { mountDecksPane } from './decks-pane'

beforeAll(async () => {
  await page.viewport(1280, 800)
  // Presentations left by an earlier run would otherwise be loaded along with those made here, and
  // the first entry might not be the one imported.
  indexedDB.deleteDatabase('ZOLVA_VJ_PRESENTATIONS_DB_V48')
  document.body.innerHTML = `
    <div class="toolbar" id="head"></div>
    <div id="homeSubPresentationsPane" style="height: 700px"></div>`
  Object.assign(state, { activeView: 'home', homeCenterSubTab: 'presentations' })
  offerDeckActions()
  answerLiveKeys()
  mountDecksPane(element('homeSubPresentationsPane'), element('head'))
})

const slide = (number: number) => page.getByRole('article').nth(number - 1)

/** What the hall sees: the place of a slide in the deck as it was imported. */
async function seenInHall(): Promise<number | undefined> {
  // The messages have to be heard before the newest is looked up. The answer counts from 1, is
  // undefined while nothing is on air, and is 0 if the address belongs to none of the imported
  // pictures.
  await heardTypes()
  const seen = heard.findLast((message): message is PresSync => message.type === 'PRES_SYNC')?.state
  return seen?.active ? pictures.map(addressOf).indexOf(seen.curSlideUrl) + 1 : undefined
}

let pictures: string[] = []
/**
 * Markup and an ampersand in the name show that it appears as plain text in the messages and
 * survives storage unchanged.
 */
const name = 'Romanos <b>8</b> & más'
const whole = '<a:xfrm><a:off x="0" y="0"/><a:ext cx="1600" cy="900"/></a:xfrm>'
/**
 * The slide numbers 1, 2 and 10 tell numeric order from alphabetical order, in which 10 would come
 * before 2.
 */
const file = new File(
  [
    pptxOf({
      1: { shapes: shape('Uno', '>', whole) },
      2: { shapes: shape('Dos', '>', whole) },
      10: { shapes: shape('Tres', '>', whole) },
    }),
  ],
  `${name}.pptx`,
)

test('a file is imported, goes on air, is stepped, given notes and closed, and is there after a restart', async () => {
  // The broken file comes first, so the good one after it shows that a failure does not end the
  // batch.
  await userEvent.upload(element('importPresentationFileInput'), [new File(['?'], 'rota.pdf'), file])
  await expect.element(page.getByText(`✅ "${name}" importada con éxito (3 diapositivas listas).`)).toBeVisible()
  await expect.element(page.getByText('❌ Error al importar "rota.pdf"')).toBeVisible()
  pictures = state.presentationsDb[0]?.slides.map(({ dataUrl }) => dataUrl) ?? []

  // One click only prepares the slide; the hall hears nothing active until the button is
  // double-clicked.
  await userEvent.click(slide(2))
  expect(await seenInHall()).toBeUndefined()
  await userEvent.dblClick(element('presGoLiveToggleBtn'))
  expect(await seenInHall()).toBe(2)
  await userEvent.click(slide(1))
  // There are three slides, so three steps to the right go past the end from either slide 1 or
  // slide 2. The hall must stay on 3 and not wrap round.
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{ArrowRight}')
  expect(await seenInHall()).toBe(3)
  await userEvent.keyboard('{Enter}')
  expect(await seenInHall()).toBe(3)
  await userEvent.keyboard('{ArrowLeft}')
  expect(await seenInHall()).toBe(2)

  await userEvent.click(slide(3), { button: 'right' })
  // While the notes are being typed, the arrow belongs to the text field. The hall staying on 2
  // proves that the live keys did not take it.
  await userEvent.keyboard('Leer <i>despacio</i>{ArrowLeft}{Enter}')
  await expect.poll(() => state.presentationsDb[0]?.slides[2]?.notes).toBe('Leer <i>despacio</i>')
  expect(await seenInHall()).toBe(2)

  await userEvent.keyboard('{Escape}')
  expect(await seenInHall()).toBeUndefined()

  const { selectedPresentationId: id } = state
  // Emptying the list in memory means that whatever is found afterwards came from the database.
  state.presentationsDb = []
  await loadAllPresentationsFromIdb()
  expect(findDeck(id)).toMatchObject({ title: name, slides: [{}, {}, { notes: 'Leer <i>despacio</i>' }] })
})

/** As the browser does it, and at once. */
function choose(id: string, chosen: File): void {
  // A script cannot build a FileList directly, but a DataTransfer yields one that an input
  // accepts.
  const files = new DataTransfer()
  files.items.add(chosen)
  const input = element(id) as HTMLInputElement
  input.files = files.files
  input.dispatchEvent(new Event('change'))
}

test('pictures chosen during an import get their name at once, and hide nothing of what failed before', async () => {
  const picture = new File([await pictureFile('#ff0000', 80, 80)], 'Culto_1.png')
  choose('importPresentationFileInput', new File(['?'], 'dañado.pdf'))
  choose('importPresImagesSeqInput', picture)
  // Read without waiting, so the prompt must already be open while the broken file's import is
  // under way. The suggested name drops the number: "Culto_1.png" gives "Culto".
  expect((element('zolvaPromptInputEl') as HTMLInputElement).value).toBe('Culto')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('✅ "Culto" importada con éxito (1 diapositivas listas).')).toBeVisible()
  await expect.element(page.getByText('❌ Error al importar "dañado.pdf"')).toBeVisible()
})

test.each([
  ['', 400],
  ['-5', 0],
  ['99999', 3000],
  ['250', 250],
])('the field of the transition shows what "%s" comes to', async (typed, milliseconds) => {
  const field = element('presTransMsInput') as HTMLInputElement
  // The state holds the expected result before anything is typed. With "99999" it is 3000 before
  // and after, so the field must be corrected even though the value in the state does not change.
  setDeckLook({ transMs: milliseconds })
  await expect.poll(() => field.value).toBe(String(milliseconds))
  field.value = typed
  field.dispatchEvent(new Event('change'))
  expect(field.value).toBe(String(milliseconds))
  expect(state.livePresentationState.transMs).toBe(milliseconds)
})
