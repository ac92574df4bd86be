import { render } from 'lit-html'
import { expect, test, vi } from 'vitest'
import { textFileButton } from './chosen-file'

test('a file that is gone once it was chosen is still told of', async () => {
  const read = vi.fn()
  render(textFileButton({ id: 'file', text: 'Importar', title: '', accept: '.json', read }), document.body)
  const input = document.getElementById('file') as HTMLInputElement
  const gone = Object.assign(new File(['{}'], 'a.json'), { arrayBuffer: () => Promise.reject(new DOMException()) })
  Object.defineProperty(input, 'files', { value: [gone] })
  input.dispatchEvent(new Event('change'))
  await expect.poll(() => read.mock.calls).toEqual([['']])
})
