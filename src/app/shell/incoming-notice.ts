/*
 * Shows a waiting request for a notice, with its text and seconds, and lets the operator approve
 * it, dismiss it or go to the notices. It keeps no state of its own: the request is read again at
 * each drawing, which the `request` and `notices` topics bring about.
 */
import { html, nothing } from 'lit-html'
import { approveRequest, type Called, dismissRequest, waitingRequest } from '#live/notices/requests'
import { state } from '#state/state'
import { showView } from '#state/views'
import { label } from '#ui/controls/label'
import { keepDrawn } from '#ui/frame/keep-drawn'
import './incoming-notice.css'

const titles: Record<Called, string> = {
  vehicles: '🚗 ALERTA ENTRANTE · UJIERES VEHÍCULOS (AUTO-AIRE OFF)',
  kids: '🧸 ALERTA ENTRANTE · SALA DE NIÑOS (AUTO-AIRE OFF)',
}

/**
 * The tab is set before the view is shown, so that the view finds it already chosen. This does not
 * answer the request.
 */
function showNotices(): void {
  state.alertsSubTab = 'main_notices'
  showView('alerts')
}

/** A phone asks for a notice, and the operator decides. */
function incomingNotice() {
  const request = waitingRequest()
  // Drawing nothing also takes away the box of a request that has just been answered.
  if (!request) return nothing
  const { key, text, seconds } = request
  return html`
    <div class="incoming ${key}" role="alertdialog" aria-label=${titles[key]}>
      <header><strong>${label(titles[key])}</strong><output>${seconds}s</output></header>
      <p>${text}</p>
      <button class="btn approve" id="opIncomingApproveBtn" @click=${approveRequest}>${label('📺 Mostrar en Pantalla Ahora')}</button>
      <button class="btn" id="opIncomingGoTabBtn" @click=${showNotices}>${label('👁 Ver en F3')}</button>
      <button class="btn quiet" id="opIncomingDismissBtn" @click=${dismissRequest}>✕ Ignorar</button>
    </div>
  `
}

export function mountIncomingNotice(root: HTMLElement): void {
  keepDrawn(root, ['request', 'notices'], incomingNotice)
}
