import { html, type TemplateResult } from 'lit-html'
import { decodeText } from '#model/decode-text'
import { label } from './label'

interface FileButton {
  id: string
  text: string
  title: string
  look?: string
  accept: string
  read: (text: string) => void
}

/** A button that asks for a text file. The same one can be chosen again. */
export const fileButton = ({ id, text, title, look = 'btn', accept, read }: FileButton): TemplateResult => html`
  <label class=${look} title=${title}>
    ${label(text)}
    <input
      class="file-input"
      id=${id}
      type="file"
      accept=${accept}
      @change=${async ({ target }: Event) => {
        const input = target as HTMLInputElement
        const file = input.files?.[0]
        input.value = ''
        // One that is gone by now is told like one with nothing in it.
        if (file) read(decodeText(await file.arrayBuffer().catch(() => new ArrayBuffer(0))))
      }}
    />
  </label>
`
