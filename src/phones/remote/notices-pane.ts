/*
 * Draws the notices pane: one line each for vehicles, kids and the ticker, then the stage timer
 * and the message to the stage. What is typed stays in the input and is read only when the button
 * beside it is pressed. Notices, message and the timer's play state go through asked, so the
 * buttons follow the phone's own taps until the desk has caught up.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { PhoneCommands } from '#model/phones/phone-commands'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import type { Pane } from './pane'

interface Line {
  kind: PhoneCommands['notice_toggle']['kind']
  placeholder: string
  show: string
  isUpper?: boolean
}

const lines: readonly Line[] = [
  { kind: 'vehicles', placeholder: 'Patente (AB 123 CD)', show: '🚗 Mostrar', isUpper: true },
  { kind: 'kids', placeholder: 'N° Kids (Ej: 142)', show: '🧸 Mostrar' },
  { kind: 'ticker', placeholder: 'Barra de alerta deslizante...', show: '🚨 Barra' },
]

/**
 * Relies on the markup: the input has to stand directly before its button. It must also run while
 * the event is being handled, since currentTarget is null afterwards.
 */
const fieldBeside = ({ currentTarget }: Event) =>
  (currentTarget as HTMLElement).previousElementSibling as HTMLInputElement
const typedBeside = (event: Event): string => fieldBeside(event).value.trim()

export const noticesPane: Pane = ({ snapshot, tap, asked }) => {
  const { notices, stage } = snapshot ?? {}
  const line = ({ kind, placeholder, show, isUpper }: Line) => {
    // The kind is part of the key here and in turn below, so a waiting tap for kids leaves
    // vehicles alone. A notice the desk has not told of counts as hidden.
    const isShown = asked.now('notice_toggle', notices?.[kind].visible === true, kind)
    const toggle = (event: Event) => {
      const typed = typedBeside(event)
      // The ticker has its last words; a call of nobody would read "Patente —" in the hall.
      if (!typed && !isShown && kind !== 'ticker') {
        // Nothing is sent in this case. Taking a notice down needs no text, so a shown one gets
        // past the check with an empty field.
        fieldBeside(event).focus()
        return
      }
      const value = isUpper ? typed.toUpperCase() : typed
      void asked.turn('notice_toggle', { kind, value, visible: !isShown }, !isShown, kind)
    }
    return html`
      <div class="line">
        <input class=${classMap({ field: true, capitals: Boolean(isUpper) })} placeholder=${placeholder} aria-label=${placeholder} />
        <button class=${classMap({ 'on-air': isShown })} data-notice=${kind} ${showsWhether(isShown)} @click=${pressOnce(toggle)}>${isShown ? '✕ Quitar' : show}</button>
      </div>
    `
  }
  const isMessageShown = asked.now('stage_msg_toggle', stage?.msgVisible === true)
  const isTimerRunning = asked.now('stage_timer_playpause', stage?.isTimerRunning)
  const sendMessage = (event: Event) => {
    const text = typedBeside(event)
    // Typed text is shown even when a message is already up, which replaces a plain toggle. Only
    // an empty field flips the state: shown and empty gives false, shown with "hola" gives true.
    const visible = text !== '' || !isMessageShown
    void asked.turn('stage_msg_toggle', { text, visible }, visible)
  }
  return html`
    <article class="card"><header><h2>🚗 Ujieres (Patente) & 🧸 Kids</h2></header>${lines.map(line)}</article>
    <article class="card">
      <header><h2>⏱ Timer & Mensaje a Escenario</h2><strong class="timer">${stage?.timerDisplay || '00:00'}</strong></header>
      <div class="steps">
        <button @click=${pressOnce(() => asked.turn('stage_timer_playpause', { seen: isTimerRunning }, !isTimerRunning))}>⏯ Play/Pausa</button>
        <button @click=${() => tap('stage_timer_add', { sec: -60 })}>-1m</button>
        <button @click=${() => tap('stage_timer_add', { sec: 60 })}>+1m</button>
        <button @click=${() => tap('stage_timer_stop', {})}>⏹ Parar</button>
      </div>
      <div class="line">
        <input class="field" placeholder="Mensaje interno al Pastor / Banda..." aria-label="Mensaje interno" />
        <button class=${classMap({ 'on-air': isMessageShown })} ${showsWhether(isMessageShown)} @click=${pressOnce(sendMessage)}>💬 Enviar</button>
      </div>
    </article>
  `
}
