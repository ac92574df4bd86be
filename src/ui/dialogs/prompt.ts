import { html } from 'lit-html'
import { hideModal, showModal } from './modal'

const ID = 'zolvaCustomPromptModal'

let answer: ((text: string | null) => void) | undefined

function settle(text: string | null): void {
  hideModal(ID)
  answer?.(text)
  answer = undefined
}

const oneLine = (onKey: (event: KeyboardEvent) => void, type: 'text' | 'password') => html`
  <input class="field" id="zolvaPromptInputEl" type=${type} aria-labelledby="zolvaPromptTitleLbl" autocomplete="off" @keydown=${onKey} />
`

const manyLines = (onKey: (event: KeyboardEvent) => void) => html`
  <textarea class="field" id="zolvaPromptInputEl" rows="7" aria-labelledby="zolvaPromptTitleLbl" @keydown=${onKey}></textarea>
  <small>Shift + Enter: otra línea</small>
`

/** Asks for one line of text, or for several. Answers the text, possibly empty, or null when the operator cancels. */
export function zolvaPromptModal(
  titleText?: string,
  defaultValue?: string | null,
  lines: 'one' | 'many' | 'secret' = 'one',
): Promise<string | null> {
  // A question asked while another is open takes its place.
  answer?.(null)
  const answered = new Promise<string | null>((resolve) => {
    answer = resolve
  })

  const field = () => document.getElementById('zolvaPromptInputEl') as HTMLInputElement | HTMLTextAreaElement
  const onKey = (event: KeyboardEvent) => {
    if (event.isComposing || (event.shiftKey && lines === 'many')) return
    if (event.key !== 'Enter') return
    event.preventDefault()
    settle(field().value)
  }
  showModal(
    ID,
    html`
      <h1 class="dialog-title" id="zolvaPromptTitleLbl">${titleText || 'Ingresá un nombre:'}</h1>
      ${lines === 'many' ? manyLines(onKey) : oneLine(onKey, lines === 'secret' ? 'password' : 'text')}
      <div class="dialog-buttons">
        <button class="btn" id="zolvaPromptCancelBtn" @click=${() => settle(null)}>Cancelar</button>
        <button class="btn btn-primary" id="zolvaPromptOkBtn" @click=${() => settle(field().value)}>Aceptar</button>
      </div>
    `,
    () => settle(null),
  )
  field().value = defaultValue ?? ''

  // The question may come from a phone or a pad while another program has the keyboard.
  window.morvaneDesktop?.refocusMainWindow()
  window.focus()
  field().focus()
  field().select()
  return answered
}

/** Asks for a name. Answers nothing when the operator cancels or leaves it empty. */
export const askForName = async (question: string, suggestion: string): Promise<string | undefined> =>
  (await zolvaPromptModal(question, suggestion))?.trim() || undefined

/** Asks for a password, which nobody beside the operator reads. */
export const askForPassword = (question: string): Promise<string | null> => zolvaPromptModal(question, '', 'secret')
