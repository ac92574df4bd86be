/*
 * Runs the whole gallery against a stubbed relay: it opens the page, filters the packs, opens a
 * preview and closes it. Titles and links are read from the page, while pictures are judged by a
 * single pixel. Pixels are polled, because packs load and previews are drawn after the calls that
 * ask for them.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openGallery } from './gallery'

const entry = (id: string, counts: object, url = `packs/${id}.json`) => ({ id, filename: id, title: id, counts, url })
const packs = [
  entry('fondos', { presets: 1 }),
  entry('<b>letras</b>', { textThemes: 1 }, 'javascript:alert(1)'),
  entry('zocalos', { streamThemes: 1 }),
]
const solid = { type: 'bg_solid', isBase: true, visible: true, opacity: 1, customColor: '#ff0000' }
const contents: Record<string, object> = {
  fondos: { presets: [{ name: 'Rojo', layers: [solid] }, { name: 'Otro' }] },
  zocalos: { streamTextThemes: [{ name: 'Barra', font: 'Inter' }] },
}

const titles = () => [...document.querySelectorAll('h3')].map(({ textContent }) => textContent)
const pixelOf = (canvas: string) =>
  document.querySelector<HTMLCanvasElement>(canvas)?.getContext('2d')?.getImageData(90, 90, 1, 1).data.join()

test('without a desk the gallery shows the packs of its relay, by kind, and all that one holds', async () => {
  const web = window.fetch
  // Answers the list first, then a pack by its `file` parameter, then refuses other pack files.
  // Everything else goes to the real `fetch`, kept above before the stub replaces it.
  vi.stubGlobal('fetch', (address: string) => {
    const { searchParams } = new URL(address, 'http://relay/')
    if (searchParams.get('action') === 'packs_list') return Response.json({ packs })
    const pack = contents[searchParams.get('file') ?? '']
    if (pack) return Response.json({ ok: true, pack })
    return String(address).includes('packs/') ? new Response('', { status: 404 }) : web(address)
  })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await openGallery()
  // `textContent` would lose the tags if the second title had been taken for markup.
  expect(titles()).toEqual(['fondos', '<b>letras</b>', 'zocalos'])
  await expect.poll(() => pixelOf('[data-pack="fondos"]')).toBe('255,0,0,255')
  const downloads = [...document.querySelectorAll('article a')].map((link) => link.getAttribute('href'))
  // The second pack is listed but gets no link, since its address is a script.
  expect(downloads).toEqual(['./packs/fondos.json', './packs/zocalos.json'])

  await userEvent.click(page.getByRole('button', { name: '📡 Zócalos Stream' }))
  expect(titles()).toEqual(['zocalos'])
  // With all packs back, the first preview button is that of `fondos`, which holds both presets
  // clicked below.
  await userEvent.click(page.getByRole('button', { name: '✦ Todos' }))
  await userEvent.click(page.getByRole('button', { name: '👁 Previa' }).first())
  await userEvent.click(page.getByRole('button', { name: '🌌 Otro' }))
  // This preset has no layers, so black here and red after the next click show that each choice
  // reaches the canvas.
  await expect.poll(() => pixelOf('#mLiveCanvas')).toBe('0,0,0,255')
  await userEvent.click(page.getByRole('button', { name: '🌌 Rojo' }))
  await expect.poll(() => pixelOf('#mLiveCanvas')).toBe('255,0,0,255')
  await userEvent.click(page.getByRole('button', { name: '✕ Cerrar' }))
  expect(document.querySelector('dialog')?.open).toBe(false)
})
