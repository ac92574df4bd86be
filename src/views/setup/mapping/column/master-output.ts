/*
 * Draws two fixed rows, one for the master output and one for the stream, with their buttons for
 * windows, links and NDI. The master row adds a full view and a test card, the stream row the
 * download of a page for OBS. Most buttons pass straight on to imported functions; the one thing
 * kept here is the flag that lets a single download run at a time.
 */
import { html } from 'lit-html'
import { showCleanOutput } from '#live/outputs/clean-output'
import {
  MASTER_WINDOW,
  openMainOutput1MasterPopup,
  openStreamSecondaryOutputWindow,
  STREAM_WINDOW,
} from '#live/outputs/open-output'
import { reasonOf } from '#model/basics/reason-of'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { label } from '#ui/controls/label'
import { showAlert } from '#ui/dialogs/messages'
import { copyLinkButton, ndiButton } from '#ui/frame/output-link'
import { windowButton } from '#ui/frame/window-button'
import { downloadObsSourcePage } from '../../outputs/standalone-page'
import { testButton } from './screen-row'

const toggleTestCard = () => actions.setMaster?.({ showTestCard: !state.showTestCard })

/**
 * Lives in the module and not in the state, so it outlasts redraws, and changing it causes none.
 */
let isPacking = false

/** With a loop in it the page takes seconds: who clicks again meanwhile wants no second one. */
async function download(): Promise<void> {
  // No await stands between this check and the line that sets the flag, so two quick clicks can't
  // both get through.
  if (isPacking) return
  isPacking = true
  showStatusHint('⏳ Armando la página para OBS…')
  try {
    await downloadObsSourcePage()
    showStatusHint('✅ Página para OBS lista.')
  } catch (error) {
    // The hint still says that the page is being put together, which no longer holds, so it is
    // emptied before the alert gives the reason.
    showStatusHint('')
    showAlert(`No se pudo armar la página: ${reasonOf(error)}`)
  } finally {
    // Runs after a failure as well. Otherwise one failed download would block all later ones until
    // the program is loaded again.
    isPacking = false
  }
}

/** The two outputs that are always there: the whole master picture, and the stream. */
export const masterOutputs = () => html`
  <div class="screen-row">
    <span class="screen-title"><b>${label('{1. Output 1 }Master')}</b><span>${label('LED{ / Proyector}')}</span></span>
    <button class="btn quiet square small" title="⛶ Full (F11)" aria-label="Full (F11)" @click=${showCleanOutput}>⛶</button>
    ${copyLinkButton('main', true)} ${ndiButton('main', true)}
    ${testButton(state.showTestCard, '📺 Test Card Master', toggleTestCard, 'testCardBtn')}
    ${windowButton({ name: MASTER_WINDOW, title: 'Abrir ventana dedicada Output 1 Master', open: openMainOutput1MasterPopup })}
  </div>
  <div class="screen-row">
    <span class="screen-title"><b>${label('{2. Output 2 }Stream')}</b><span>Zócalo / OBS</span></span>
    <button class="btn quiet square small" title="⬇ Descargar HTML Autónomo OBS" aria-label="Descargar HTML Autónomo OBS" @click=${download}>
      ⬇
    </button>
    ${copyLinkButton('stream', true)} ${ndiButton('stream', true)}
    ${windowButton({ name: STREAM_WINDOW, title: '⧉ Ventana Stream', open: openStreamSecondaryOutputWindow })}
  </div>
`
