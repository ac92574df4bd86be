import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { callWords } from '#model/notices/notice-text'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { keepPage } from '../shared/keep-page'
import './calls.css'
import { type CallFields, watchCall } from './watch-call'

interface CallPage extends CallFields {
  sign: string
  heading: string
  subline: string
  usualTemplate: string
  tokenQuestion: string
  suggestionCaption: string
  /** Stands before what is suggested. */
  suggestionSign: string
  /** What is typed, between its title with tools and the preview. */
  fields: (tokenButton: unknown, draw: () => void) => unknown
  typed: () => string
  /** How the hall reads what is typed. */
  preview: (template: string) => string
  /** Somebody sends what was suggested. */
  takeSuggestion?: (value: string) => void
  takeCall?: (call: Record<string, unknown>) => void
}

/** A page to call somebody from the hall: one value, how it will read, and one large button. */
export function openCallPage(page: CallPage): void {
  const { call, token, pollState, sendTrigger } = watchCall({ ...page, draw: () => draw(), take: page.takeCall })

  function promptToken(): void {
    if (!token.change(page.tokenQuestion)) return
    draw()
    void pollState()
  }

  function send(typed: string, visible: boolean): void {
    const value = typed.trim().toUpperCase()
    if (value || !visible) void sendTrigger(value, visible)
    else document.querySelector<HTMLElement>('main input.field')?.focus()
  }

  function useSuggestion(): void {
    page.takeSuggestion?.(call.suggestion)
    send(call.suggestion, true)
    draw()
  }

  const tokenButton = () => html`<button class="small" @click=${promptToken}>🔑 ${token.value || 'Clave'}</button>`

  const suggestion = () => html`
    <p class="suggestion">
      ${page.suggestionCaption}
      <button id="btnSuggestion" @click=${useSuggestion}>${page.suggestionSign}${callWords(call.suggestion)}</button>
    </p>
  `

  /** It asks for what stands on it: the call may have changed since, while a finger was down. */
  const airButton = (isOnAir: boolean) => html`
    <button
      id="btnToggleAir"
      class=${isOnAir ? 'live' : 'next'}
      ${showsWhether(isOnAir)}
      @click=${pressOnce(() => send(page.typed(), !isOnAir))}
    >
      ${isOnAir ? '🟢 EN PANTALLA AHORA (Tocá para ocultar)' : '📺 MOSTRAR EN PANTALLA'}
    </button>
  `

  const draw = keepPage(
    () => html`
      <header class="card">
        <i>${page.sign}</i>
        <div>
          <h1>${page.heading}</h1>
          <p>${page.subline}</p>
        </div>
        <strong id="liveStatusBadge" class=${classMap({ live: call.isOnAir })}>
          ${call.isOnAir ? '🟢 EN PANTALLA' : '● FUERA DE AIRE'}
        </strong>
      </header>
      <main class="card">
        ${page.fields(tokenButton(), () => draw())}
        <p class="preview">
          Vista previa en Pantalla Principal:
          <output id="previewMsgText">${page.preview(call.template)}</output>
        </p>
        ${airButton(call.isOnAir)}
        ${call.suggestion ? suggestion() : nothing}
        <p id="connErrorMsg" class="fault" role="alert" ?hidden=${!call.fault}>${call.fault}</p>
      </main>
      <footer>Zolva Control de Producción • Conexión Web Hosting</footer>
    `,
  )
  draw()
}
