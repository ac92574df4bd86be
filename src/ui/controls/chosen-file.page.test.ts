/*
 * Renders both file buttons into the page and checks that a file which can't be read reaches
 * `read` as empty text, and that focusing an input far down a list scrolls that list alone.
 */
import '#styles/console.css'
import { html, render } from 'lit-html'
import { expect, test, vi } from 'vitest'
import { fileButton, textFileButton } from './chosen-file'

test('a file that is gone once it was chosen is still told of', async () => {
  const read = vi.fn()
  render(textFileButton({ id: 'file', text: 'Importar', title: '', accept: '.json', read }), document.body)
  const input = document.getElementById('file') as HTMLInputElement
  const gone = Object.assign(new File(['{}'], 'a.json'), { arrayBuffer: () => Promise.reject(new DOMException()) })
  // An own property shadows the input's `files`; a plain array will do, as `takeFiles` only
  // spreads it.
  Object.defineProperty(input, 'files', { value: [gone] })
  input.dispatchEvent(new Event('change'))
  // Polled, since the rejected read settles only after `dispatchEvent` has returned.
  await expect.poll(() => read.mock.calls).toEqual([['']])
})

test('a button for files far down in a list scrolls the list, and never the desk', () => {
  const button = fileButton({ id: 'file', text: '📂 Subir', title: '', accept: '*', take: () => undefined })
  const list = html`<div style="height: 200px; overflow: auto"><p style="height: 5000px"></p>${button}</div>`
  render(list, document.body)
  document.getElementById('file')?.focus()
  expect(document.documentElement.scrollTop + document.body.scrollTop).toBe(0)
  expect(document.querySelector('div')?.scrollTop).toBeGreaterThan(4000)
})
