import { html, nothing } from 'lit-html'
import { hideModal, showModal } from './modal'

const ID = 'zolvaMessageModal'

interface Message {
  text: string
  isQuestion: boolean
  answer: (accepted: boolean) => void
}

const waiting: Message[] = []

function showNext(): void {
  const message = waiting[0]
  if (!message) {
    hideModal(ID)
    return
  }

  const settle = (accepted: boolean) => {
    waiting.shift()
    message.answer(accepted)
    showNext()
  }
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Escape') return
    event.preventDefault()
    settle(false)
  }
  const dialog = showModal(
    ID,
    html`
      <div @keydown=${onKey}>
        <p class="dialog-text">${message.text}</p>
        <div class="dialog-buttons">
          ${message.isQuestion ? html`<button class="btn" @click=${() => settle(false)}>Cancelar</button>` : nothing}
          <button class="btn btn-primary" @click=${() => settle(true)}>Aceptar</button>
        </div>
      </div>
    `,
  )
  dialog.querySelector<HTMLButtonElement>('.btn-primary')?.focus()
}

const enqueue = (text: string, isQuestion: boolean) =>
  new Promise<boolean>((answer) => {
    waiting.push({ text, isQuestion, answer })
    if (waiting.length === 1) showNext()
  })

/**
 * Tells the operator something. The browser's own alert would stop every fade and stream until it is answered,
 * so the desk never uses it; the same holds for `askConfirm`.
 */
export const showAlert = async (text: string): Promise<void> => {
  await enqueue(text, false)
}

/** Answers true when the operator accepts. */
export const askConfirm = (text: string): Promise<boolean> => enqueue(text, true)
