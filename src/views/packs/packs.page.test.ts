/*
 * Runs the pack store in a real browser page against a stubbed pack server: the news toast,
 * installing and updating, the preview, and import from files. The tests share one page, one store
 * and one state, and they build on each other in the order given; the last one expects the "alba"
 * stamp that the second one left. `updatedAt`, `isOnline` and `arrive` are the levers with which a
 * test changes what the server answers.
 */
import '#styles/console.css'
import { html, render } from 'lit-html'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { packServer } from '#library/packs/online-packs'
import { chance } from '#model/basics/chance'
import { state } from '#state/state'
import { store } from '#state/store'
import { hideModal } from '#ui/dialogs/modal'
import { element } from '#ui/frame/element'
import { mountNewPacksToast } from './new-packs'
import { fetchAndRenderOnlinePacksCatalog, openPacksModal } from './store-dialog'

const NOW = Date.parse('2026-05-03T10:00:00Z')
const INSTALLED = 'zolvavj_installed_packs_v62'

/**
 * Goes into each catalogue entry and also decides the speed in the pack, 1 while it is 0 and 2
 * afterwards, so that a test can tell the old contents from the new.
 */
let updatedAt = 0
let isOnline = true

/** The pack "tarde" comes when this is called. */
let arrive = () => {}
/**
 * The executor runs at once, so `arrive` is already the real resolver before a test can call it.
 */
const late = new Promise<void>((resolve) => {
  arrive = resolve
})

const entryOf = (id: string) => ({ id, filename: `${id}.json`, title: id, counts: { presets: 1 }, updatedAt })
/**
 * Answers two kinds of request: the list of packs, and a single pack by its file name. "tarde" is
 * held back here until `arrive` is called, while its entry in the list comes without delay.
 */
const reply = async (address: string) => {
  if (!isOnline) throw new TypeError('Failed to fetch')
  const { searchParams } = new URL(address)
  if (searchParams.get('action') === 'packs_list')
    return Response.json({ packs: ['alba', 'mar', 'tarde'].map(entryOf) })
  const id = searchParams.get('file')?.replace('.json', '')
  if (id === 'tarde') await late
  return Response.json({
    ok: true,
    pack: { id, presets: [{ id: `${id}_1`, name: `Fondo ${id}`, speed: updatedAt ? 2 : 1 }] },
  })
}

beforeAll(async () => {
  await page.viewport(1280, 720)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // With the clock held still, the stored stamps can be compared with exact values.
  vi.spyOn(chance, 'wallClock').mockImplementation(() => NOW)
  // The real `fetch` is kept before it is replaced, since the stub passes on what is not meant for
  // the pack server; looking it up later would make the stub call itself.
  const web = window.fetch
  vi.stubGlobal('fetch', (address: string) =>
    String(address).startsWith(packServer()) ? reply(address) : web(address),
  )
  render(html`<div id="toast"></div>`, document.body)
  mountNewPacksToast(element('toast'))
})

// Closes the store and restores the connection, but leaves installed packs and stored stamps in
// place for the tests that follow.
beforeEach(() => {
  hideModal('onlinePacksStoreModal')
  isOnline = true
})

const cardOf = (id: string) => document.querySelector<HTMLElement>(`#onlinePacksGridContainer [data-id="${id}"]`)
const badge = (id: string) => cardOf(id)?.querySelector('b')?.textContent?.trim().replace(/\s+/g, ' ')
const installButton = (id: string) => cardOf(id)?.querySelector('[data-install]') as HTMLElement
const text = (id: string) => document.getElementById(id)?.textContent?.trim()

test('new packs are told once, until the store has shown them', async () => {
  await expect.poll(() => text('zolvaNewPacksMobileToast')).toContain('Tenés 3 recurso(s) nuevo(s)')
  await userEvent.click(page.getByRole('button', { name: 'Ver' }))
  await expect.poll(() => text('onlinePacksSummaryLbl')).toBe('3 de 3 paquetes')
  // The toast goes as soon as its button is pressed.
  expect(element('toast').childElementCount).toBe(0)
  await expect
    .poll(() => store.text('zolvavj_seen_packs_map_v75'))
    .toBe(JSON.stringify({ alba: NOW, mar: NOW, tarde: NOW }))
})

test('a pack is installed from its card, which then tells when the relay has a newer one', async () => {
  openPacksModal()
  await expect.poll(() => badge('alba')).toBe('✨ NUEVO')
  await userEvent.click(installButton('alba'))
  await expect.poll(() => installButton('alba').textContent).toContain('Instalado (1)')
  expect(state.presets.map(({ id }) => id)).toContain('alba_1')
  expect(store.text(INSTALLED)).toBe(JSON.stringify({ alba: NOW }))
  // The installation is stamped with `NOW`. A catalogue date 4 seconds later still counts as
  // installed and one 6 seconds later as updated, so the tolerance has to lie between them.
  for (const [later, status] of [
    [4000, '✓ Instalado'],
    [6000, '↻ ACTUALIZADO'],
  ] as const) {
    updatedAt = NOW + later
    await fetchAndRenderOnlinePacksCatalog()
    await expect.poll(() => badge('alba')).toBe(status)
  }
  // Installing again replaces the preset under the same id, seen by its speed of 2, and the stamp
  // moves on to the date of the newer pack.
  await userEvent.click(installButton('alba'))
  await expect.poll(() => state.presets.find(({ id }) => id === 'alba_1')?.speed).toBe(2)
  await expect.poll(() => store.text(INSTALLED)).toBe(JSON.stringify({ alba: updatedAt }))
})

test('a preview touches nothing, and a late one does not open over another', async () => {
  const installed = store.text(INSTALLED)
  const before = { presets: state.presets, programScene: state.programScene, folders: state.folders }
  openPacksModal()
  await expect.poll(() => cardOf('tarde')).toBeTruthy()
  // The last button belongs to "tarde", whose answer hangs, and the first to "alba". The slower
  // request is therefore made first and answered last.
  await userEvent.click(page.getByRole('button', { name: 'Previa' }).last())
  await userEvent.click(page.getByRole('button', { name: 'Previa' }).first())
  await expect.poll(() => text('pkPvwSelectedNameLbl')).toBe('Fondo alba')
  arrive()
  // That nothing happens cannot be polled for, so the late pack gets half a second in which it
  // could wrongly take over the preview.
  await new Promise((resolve) => setTimeout(resolve, 500))
  expect(text('pkPvwSelectedNameLbl')).toBe('Fondo alba')
  await userEvent.keyboard('{Escape}')
  expect(state).toMatchObject(before)
  expect(store.text(INSTALLED)).toBe(installed)
})

test('without internet files are installed, and the one that fails is named', async () => {
  isOnline = false
  openPacksModal()
  await expect.element(page.getByText('No se pudo conectar con')).toBeVisible()
  // None of the files gives the pack an id, so the file name becomes the key of its stamp. The
  // second one is not JSON and has to fail without stopping the third.
  const files = [
    new File(['{"presets":[{"id":"x","name":"Equis"}]}'], 'uno.json'),
    new File(['nada'], 'dos.json'),
    new File(['{"styles":[{"id":"y","name":"Ye","font":"Inter"}]}'], 'tres.json'),
  ]
  await userEvent.upload(element('importLocalZolvapackInput'), files)
  await expect.element(page.getByText('Error en dos.json: El archivo está dañado')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  // The total counts elements and not files: one preset from the first and one style from the
  // third. This message shows up after the error has been dismissed with Enter.
  await expect.element(page.getByText('✅ Paquete(s) instalado(s): 2 elementos')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  expect(Object.keys(JSON.parse(store.text(INSTALLED) ?? ''))).toEqual(['alba', 'uno.json', 'tres.json'])
})
