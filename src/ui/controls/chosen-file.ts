import { html, type TemplateResult } from 'lit-html'
import { decodeText } from '#model/basics/decode-text'
import { label } from './label'

/** For a field that asks for files. The same ones can be chosen again. */
export const takeFiles =
  (take: (files: File[]) => void) =>
  ({ target }: Event): void => {
    const input = target as HTMLInputElement
    const files = [...(input.files ?? [])]
    input.value = ''
    if (files.length > 0) take(files)
  }

interface FileButton {
  id: string
  text: string
  title: string
  look?: string
  accept: string
  isForMany?: boolean
  take: (files: File[]) => void
}

/** A button that asks for files. */
export const fileButton = ({
  id,
  text,
  title,
  look = 'btn',
  accept,
  isForMany = false,
  take,
}: FileButton): TemplateResult => html`
  <label class=${look} title=${title}>
    ${label(text)}
    <input
      class="file-input"
      id=${id}
      type="file"
      ?multiple=${isForMany}
      accept=${accept}
      @change=${takeFiles(take)}
    />
  </label>
`

/** The same for one text file. */
export const textFileButton = ({
  read,
  ...button
}: Omit<FileButton, 'isForMany' | 'take'> & { read: (text: string) => void }): TemplateResult =>
  fileButton({
    ...button,
    // One that is gone by now is told like one with nothing in it.
    take: async ([file]) => read(decodeText(await file.arrayBuffer().catch(() => new ArrayBuffer(0)))),
  })
