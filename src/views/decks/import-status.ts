import { html, nothing } from 'lit-html'
import { NOT_KEPT, whenKeptAfterAll } from '#library/decks/deck-store'
import { raise } from '#state/hub'
import { statusText } from '#ui/frame/status-text'

/** Milliseconds for which good news stay. */
const LONG_ENOUGH = 4000

let progress = ''
let failures: string[] = []
let hiding: ReturnType<typeof setTimeout> | undefined

/** What fails stays until something else is done: the next file's progress must not hide it. */
export function showPresImportStatus(message: string, isFailure = false): void {
  clearTimeout(hiding)
  progress = isFailure ? '' : message
  if (isFailure) failures = [...failures, message]
  raise('decks')
}

let running: AbortController | undefined

/** An import begins; the signal tells when the operator wants no more of it. */
export function beginProgress(): AbortSignal {
  running = new AbortController()
  return running.signal
}

/** Nothing more follows. */
export function endProgress(): void {
  running = undefined
  raise('decks')
  hiding = setTimeout(() => showPresImportStatus(''), LONG_ENOUGH)
}

export function forgetFailures(): void {
  failures = []
  raise('decks')
}

whenKeptAfterAll(() => {
  failures = failures.filter((text) => !text.endsWith(NOT_KEPT))
  showPresImportStatus('✅ Las presentaciones ya están guardadas en el disco.')
  endProgress()
})

/** For changes of a deck that may not have reached the disk. */
export async function tellUnlessKept(isKept: Promise<boolean>): Promise<void> {
  if (!(await isKept)) {
    showPresImportStatus(`⚠️ El cambio ${NOT_KEPT}`, true)
  }
}

const tip =
  '💡 Soporta .PDF (alta definición), .PPTX (slides, textos e imágenes) y Secuencias PNG/JPG. Para .ppt antiguos de Office 97-2003, guardalos como .pptx o .pdf para fidelidad 100%.'

const closeButton = html`
  <button class="btn quiet square small" title="Cerrar" aria-label="Cerrar" @click=${forgetFailures}>✕</button>
`

const stopButton = html`
  <button class="btn quiet small" id="stopPresImportBtn" @click=${() => running?.abort()}>🛑 Detener</button>
`

export const importStatus = () =>
  progress || failures.length > 0
    ? html`
        ${failures.length > 0 ? closeButton : nothing} ${statusText(progress)} ${running ? stopButton : nothing}
        ${failures.map((text) => statusText(text, true))}
      `
    : html`<p class="tip">${tip}</p>`
