/*
 * Runs imports, changes and reloads of decks against the browser's IndexedDB, and checks the list
 * in `state`, the messages collected in `told` and what is read back. The tests share all three,
 * so each begins by deleting the database and emptying the other two. A refusing disk is imitated
 * by opening the database at version 2 beforehand; deleting it lets the store work again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PresentationDeck } from '#model/media/media-records'
import { state } from '#state/state'
import { pptxOf } from '#testing/made-pptx'
import { pictureFile, pixelsOf } from '#testing/picture-pixels'
import { decksSettled, readPresentationDeck, saveDeckChange, whenKeptAfterAll } from './deck-store'
import { loadAllPresentationsFromIdb, movePresentationDeckItem, replaceDeck } from './decks'
import { importDocuments, importImages, titleOfSequence } from './import-decks'

const told: string[] = []
const tell = (text: string, isFailure = false) => void told.push(`${isFailure ? 'FAILED ' : ''}${text}`)
const pptx = (name: string) => new File([pptxOf({ 1: {} })], `${name}.pptx`)
const titles = () => state.presentationsDb.map(({ title }) => title)

beforeEach(async () => {
  // A deletion succeeds only when no connection to the database is open any more, so waiting for
  // it gives each test an empty disk.
  const deletion = indexedDB.deleteDatabase('ZOLVA_VJ_PRESENTATIONS_DB_V48')
  await new Promise((resolve) => {
    deletion.onsuccess = resolve
  })
  told.length = 0
  Object.assign(state, { presentationsDb: [], selectedPresentationId: '' })
})

test('each file stands for itself: one that fails or is too old leaves the others alone', async () => {
  // `b.PPT` is recognised in capitals too, `c.pptx` fails while it is read, and `d.txt` fits no
  // kind and gets no message.
  await importDocuments(
    [pptx('a'), new File([], 'b.PPT'), new File(['PK'], 'c.pptx'), new File([], 'd.txt'), pptx('e')],
    tell,
  )
  expect(titles()).toEqual(['e', 'a'])
  expect(told.filter((text) => !text.startsWith('📊'))).toEqual([
    '✅ "a" importada con éxito (1 diapositivas listas).',
    expect.stringContaining('FAILED ⚠️ El archivo "b.PPT" es formato binario antiguo'),
    'FAILED ❌ Error al importar "c.pptx": El archivo está dañado o incompleto.',
    '✅ "e" importada con éxito (1 diapositivas listas).',
  ])
})

test('the status names the slides that lost something, and advises PDF', async () => {
  await importDocuments([new File([pptxOf({ 1: {}, 2: { shapes: '<p:graphicFrame/>' } })], 'a.pptx')], tell)
  expect(told.at(-1)).toMatch(/^FAILED ⚠️ "a" importada .*la diapositiva 2.*PDF/)
})

test('a deck that the disk refuses is not reported as stored, and is stored with its next change or by itself', async () => {
  // Left by a later version
  const other = indexedDB.open('ZOLVA_VJ_PRESENTATIONS_DB_V48', 2)
  // `result` throws until the database is open, so this tries again until it can close it. Left
  // open, the connection would hold up the deletion below.
  await vi.waitFor(() => other.result.close())
  await importDocuments([pptx('a')], tell)
  expect(titles()).toEqual(['a'])
  expect(told.at(-1)).toContain('FAILED ⚠️ "a" está lista, pero no se pudo guardar en el disco')

  const [deck] = state.presentationsDb
  indexedDB.deleteDatabase('ZOLVA_VJ_PRESENTATIONS_DB_V48')
  expect(deck && (await replaceDeck({ ...deck, title: 'b' }))).toBe(true)
  state.presentationsDb = []
  await loadAllPresentationsFromIdb()
  expect(titles()).toEqual(['b'])

  const later = indexedDB.open('ZOLVA_VJ_PRESENTATIONS_DB_V48', 2)
  await vi.waitFor(() => later.result.close())
  // The promise's own resolve function becomes the listener, so `isKept` is done once a retry has
  // left nothing refused.
  const isKept = new Promise<void>(whenKeptAfterAll)
  // Faked before the import, because the refusal sets the retry timer: the test can then fire it
  // without waiting the 5000 ms.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await importDocuments([pptx('c')], tell)
  indexedDB.deleteDatabase('ZOLVA_VJ_PRESENTATIONS_DB_V48')
  vi.runOnlyPendingTimers()
  vi.useRealTimers()
  await isKept
  state.presentationsDb = []
  await loadAllPresentationsFromIdb()
  expect(titles()).toEqual(['c'])
})

test('a full disk that is asked again while a deck is being changed gets the change, not what it refused before', async () => {
  const deck = (title: string): PresentationDeck => ({
    ...{ id: 'pres', title, kindBadge: 'IMGS', createdAt: 1, slideCount: 1 },
    slides: [{ index: 1, label: '', dataUrl: 'data:,' }],
  })
  const other = indexedDB.open('ZOLVA_VJ_PRESENTATIONS_DB_V48', 2)
  await vi.waitFor(() => other.result.close())
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  expect(await saveDeckChange(deck('before'), deck(''))).toBe(false)
  indexedDB.deleteDatabase('ZOLVA_VJ_PRESENTATIONS_DB_V48')
  // Not awaited: the change only queues here, and the retry fired next queues behind it. By the
  // retry's turn the change has taken the deck off the refused ones, so nothing more is sent. A
  // retry that took its deck along when it was queued would overwrite 'after' with 'before'.
  const isKept = saveDeckChange(deck('after'), deck('before'))
  vi.runOnlyPendingTimers()
  vi.useRealTimers()
  expect(await isKept).toBe(true)
  await decksSettled()
  expect(await readPresentationDeck('pres')).toMatchObject({ title: 'after' })
})

test('notes that two consoles write at once are both stored', async () => {
  await importDocuments([new File([pptxOf({ 1: {}, 2: {} })], 'a.pptx')], tell)
  const [deck] = state.presentationsDb as [PresentationDeck]
  const withNotes = (place: number, notes: string): PresentationDeck => ({
    ...deck,
    slides: deck.slides.map((slide, index) => (index === place ? { ...slide, notes } : slide)),
  })
  // Both changes start from the same `deck`, so the second still has the first slide without
  // notes. Stored as it stands it would erase 'Leer'; the deck passed as `before` shows what was
  // really changed.
  await saveDeckChange(withNotes(0, 'Leer'), deck)
  await saveDeckChange(withNotes(1, 'Orar'), deck)
  const stored = await readPresentationDeck(deck.id)
  expect(stored?.slides).toEqual([
    { ...deck.slides[0], notes: 'Leer' },
    { ...deck.slides[1], notes: 'Orar' },
  ])
})

test('after a restart the sorted decks are in their order, and newer ones follow, the newest first', async () => {
  await importDocuments([pptx('a'), pptx('b'), pptx('c')], tell)
  const [c, , a] = state.presentationsDb
  // From c, b, a, the first deck moves to the place of the last, and this order is stored. d and e
  // come later and are not in it, so they follow by `createdAt`.
  movePresentationDeckItem(c?.id ?? '', a?.id)
  expect(titles()).toEqual(['b', 'a', 'c'])
  await importDocuments([pptx('d'), pptx('e')], tell)
  state.presentationsDb = []
  await loadAllPresentationsFromIdb()
  expect(titles()).toEqual(['b', 'a', 'c', 'e', 'd'])
})

test('pictures become slides by the numbers in their names; a damaged one is named', async () => {
  const image = async (name: string, w: number, h: number) => new File([await pictureFile('#ff0000', w, h)], name)
  const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"/>'
  const files = [
    await image('img10.png', 4000, 3000),
    new File([svg], 'img3.svg', { type: 'image/svg+xml' }),
    await image('img2.png', 40, 30),
    await image('IMG1.png', 1920, 1080),
    new File(['?'], 'img4.png'),
    new File(['?'], '._img2.png'),
    new File(['?'], 'leeme.txt'),
  ]
  expect(await importImages(files, ' Culto ', tell)).toBe(true)
  expect(told.slice(-2)).toEqual([
    'FAILED ⚠️ Quedaron afuera, porque no se pueden abrir: img4.png',
    '✅ "Culto" importada con éxito (4 diapositivas listas).',
  ])
  const [deck] = state.presentationsDb
  expect(deck).toMatchObject({ title: 'Culto', kindBadge: 'IMGS', slideCount: 4 })
  const sizes = (deck?.slides ?? []).map(async ({ index, label, dataUrl }) => {
    const { width, height } = await pixelsOf(dataUrl)
    return `${index} ${label} ${width}x${height}`
  })
  // Slides are numbered anew from 1, so img10 becomes slide 4. Its 4000 x 3000 pixels shrink by
  // 0.48 to 1920 x 1440.
  expect(await Promise.all(sizes)).toEqual(['1 IMG1 1920x1080', '2 img2 64x64', '3 img3 200x100', '4 img10 1920x1440'])
  expect(await importImages([new File(['?'], 'leeme.txt')], 'Nada', tell)).toBe(false)
})

// A number right before the extension goes, with the separators in front of it. '01.png' leaves
// nothing and gets the general name; 'portada.jpg' has no number and stays whole.
test.each([
  ['Culto_03.jpg', 'Culto'],
  ['Anuncios - 7.jpg', 'Anuncios'],
  ['01.png', 'Secuencia de Imágenes'],
  ['portada.jpg', 'portada.jpg'],
])('pictures from %s on are called %s', (name, title) => {
  expect(titleOfSequence(name)).toBe(title)
})
