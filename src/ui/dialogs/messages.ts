import { html, nothing } from 'lit-html'
import { hideModal, showModal } from './modal'

const ID = 'zolvaMessageModal'

/** What came from a file, and the store had no room for. */
export const NOT_KEPT =
  '⚠️ No se pudo guardar en el disco: lo importado está hasta que cierres el programa. Liberá espacio e importalo de nuevo.'

type Kind = 'news' | 'question' | 'deletion' | 'closing'

/** What can't be brought back is accepted in red. */
const dangers: Partial<Record<Kind, string>> = { deletion: '🗑 Eliminar', closing: 'Cerrar' }

interface Message {
  text: string
  kind: Kind
  answer: (accepted: boolean) => void
}

const waiting: Message[] = []

function settle(accepted: boolean): void {
  waiting.shift()?.answer(accepted)
  showNext()
}

function showNext(): void {
  const message = waiting[0]
  if (!message) {
    hideModal(ID)
    return
  }

  const danger = dangers[message.kind]
  const dialog = showModal(
    ID,
    html`
      <p class="dialog-text">${message.text}</p>
      <div class="dialog-buttons">
        ${message.kind === 'news' ? nothing : html`<button class="btn" @click=${() => settle(false)}>Cancelar</button>`}
        ${
          danger
            ? html`<button class="btn btn-danger" @click=${() => settle(true)}>${danger}</button>`
            : html`<button class="btn btn-primary" @click=${() => settle(true)}>Aceptar</button>`
        }
      </div>
    `,
    () => settle(false),
  )
  // Where something would be lost, a stray Enter keeps it.
  dialog.querySelector<HTMLButtonElement>(danger ? '.btn' : '.btn-primary')?.focus()
}

/** What stands in the queue already is said once. Only who asked first may act on the answer. */
async function enqueue(text: string, kind: Kind): Promise<boolean> {
  if (waiting.some((message) => message.text === text && message.kind === kind)) return false
  return new Promise((answer) => {
    waiting.push({ text, kind, answer })
    if (waiting.length === 1) showNext()
  })
}

/**
 * Tells the operator something. The browser's own alert would stop every fade and stream until it is answered,
 * so the desk never uses it; the same holds for `askConfirm`.
 */
export const showAlert = async (text: string): Promise<void> => {
  await enqueue(text, 'news')
}

/** Answers true when the operator accepts. */
export const askConfirm = (text: string): Promise<boolean> => enqueue(text, 'question')

/** The same in red, for what can't be brought back. */
export const askToDelete = (text: string): Promise<boolean> => enqueue(text, 'deletion')

/** The same for a window that closes with something on air. */
export const askToClose = (text: string): Promise<boolean> => enqueue(text, 'closing')
