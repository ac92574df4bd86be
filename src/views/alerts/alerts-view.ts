/*
 * Builds the view for notices and the stage display: a head with tabs, a workspace with the cards,
 * and the monitors. Mounting first puts the holders on the page and then ties a drawing function
 * to each by topic, so the order of the steps matters. Presses change the state directly for the
 * tab, or go through the shared actions for what is on air; the raised topics bring the result
 * back into the drawing.
 */
import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { findLanAddress } from '#live/outputs/lan-address'
import { type NoticeKey, noticeKeys } from '#model/notices/notice-records'
import type { StageControlState } from '#model/stage/stage-records'
import { actions } from '#state/actions'
import { raise, type Topic } from '#state/hub'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { type Alternative, choice, tabs } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { menu } from '#ui/controls/menu'
import { numberField } from '#ui/controls/number-field'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountWorkspace } from '#ui/frame/workspace'
import './alerts.css'
import './stage.css'
import './arrangement.css'
import { kidsCard, vehicleCard } from './badge-card'
import { runClocks } from './clocks'
import { fullScreenCard } from './full-screen-card'
import { messageCard } from './message-card'
import { alertsMonitors, isPrepared, selectNotice } from './monitors'
import { phonesPanel } from './phones/phones-panel'
import { rundownCard } from './rundown-card'
import { tickerCard } from './ticker-card'
import { timerCard } from './timer-card'

type Panel = typeof state.alertsSubTab

/**
 * Each entry is the stored value, the short label and the longer title.
 */
const panels: readonly Alternative<Panel>[] = [
  [
    'main_notices',
    '📺 1. Avisos en Pantalla Principal',
    '📺 1. Avisos en Pantalla Principal (Alertas, Mensaje Full, Vehículos & Kids)',
  ],
  [
    'stage_control',
    '⏱ 2. Control Pantalla Secundaria / Prompter',
    '⏱ 2. Control Pantalla Secundaria / Prompter (Escaleta, Timers & Mensajes)',
  ],
  ['remote_qr', '📲 3. Links & QR Móviles', '📲 3. Links & QR Móviles (Intranet Wi-Fi + Red Externa 4G/Hosting)'],
]

/**
 * The topic has to be raised by hand, since writing to the state redraws nothing by itself.
 */
function showPanel(panel: Panel): void {
  state.alertsSubTab = panel
  raise('view')
}

function head() {
  // The notices' own ramp time wins; the general one steps in only where it is undefined, so a 0
  // would be kept.
  const { vehicles, kids, mirrorToPrompter, animDurationMs = state.noticesAnimDurationMs } = state.mainNoticesState
  // The badge needs one notice that is both on air and called from a phone. A visible vehicle
  // notice typed at the console does not light it. Ticker and full-screen message are not looked
  // at.
  const isCalled = [vehicles, kids].some(({ visible, isRemote }) => visible && isRemote)
  // Drawing the head also marks the workspace with the open panel, so the workspace must be on the
  // page before the head is first drawn.
  element('alertsWorkspace').dataset.panel = state.alertsSubTab
  return html`
    ${tabs({ name: 'Avisos', attribute: 'data-alerts-sub', alternatives: panels, chosen: state.alertsSubTab, choose: showPanel })}
    <span class="toolbar push">
      ${isCalled ? html`<b class="remote-call" id="remoteIncomingToastBadge">${label('📲 Aviso Remoto Activo')}</b>` : nothing}
      ${check({
        id: 'noticesMirrorToPrompterChk',
        text: '🎤 {Mostrar Avisos también en }Prompter',
        title: '🎤 Mostrar Avisos también en Prompter',
        isOn: mirrorToPrompter,
        set: (isOn) => actions.mirrorNoticesToPrompter?.(isOn),
      })}
      <button class="btn small" id="clearAllNoticesAndStageBtn" @click=${() => actions.hideAllNotices?.()}>
        ${label('🧹 Apagar Avisos')}
      </button>
      ${menu(
        { id: 'alertsMenu', title: 'Más opciones' },
        numberField({
          id: 'noticesAnimMsInput',
          text: '✨ Rampa (ms)',
          title: 'Milisegundos en que los avisos entran y salen',
          value: animDurationMs,
          least: 120,
          most: 2500,
          step: 40,
          emptied: 520,
          set: (milliseconds) => actions.setNoticeRamp?.(milliseconds),
        }),
      )}
    </span>
  `
}

const takeovers: readonly Alternative<StageControlState['takeoverMode']>[] = [
  ['normal', '📋 Normal', '📋 Normal (Letras + Reloj)'],
  ['countdown', '⏳ {Full }Cuenta', '⏳ Full Cuenta Gigante'],
  ['clock', '🕒 {Full }Reloj', '🕒 Full Reloj Gigante'],
  ['message', '💬 {Full }Mensaje', '💬 Full Mensaje Escenario'],
]

/** What fills the displays of the platform. */
const takeover = () =>
  choice({
    name: 'Modo de Vista en Pantallas Secundarias / Prompter',
    attribute: 'data-st-takeover',
    alternatives: takeovers,
    chosen: state.stageControlState.takeoverMode || 'normal',
    // Until the actions have been offered, a press does nothing instead of failing.
    choose: (takeoverMode) => actions.editStage?.({ takeoverMode }),
  })

/**
 * The order of the entries is the order of the cards in the side column. The type demands an entry
 * for every notice key, so a new kind of notice does not compile without its card.
 */
const noticeCards: Record<NoticeKey, readonly [id: string, card: () => unknown]> = {
  vehicles: ['vehiclesCard', vehicleCard],
  kids: ['kidsCard', kidsCard],
  ticker: ['tickerCard', tickerCard],
  fullSlide: ['fullMsgCard', fullScreenCard],
}

/**
 * These ids are used twice, for the empty articles in the centre and for the drawing tied to them,
 * so they are kept in one place.
 */
const stageCards: readonly (readonly [id: string, card: () => unknown])[] = [
  ['stTimerCard', timerCard],
  ['stMessageCard', messageCard],
  ['stRundownCard', rundownCard],
]

/**
 * Ties a notice's card to its holder. The article with its state classes is drawn inside the root,
 * so the listeners stay on the root and outlast each new drawing.
 */
function mountNotice(key: NoticeKey): void {
  const [id, card] = noticeCards[key]
  const root = element(id)
  const topics: Topic[] = ['notices', 'control']
  keepDrawn(root, topics, () => {
    // On air and prepared are independent marks; a card can carry both.
    const looks = { notice: true, 'on-air': state.mainNoticesState[key].visible, prepared: isPrepared(key) }
    return html`<article class=${classMap(looks)}>${card()}</article>`
  })
  // Whoever works on a notice sees how it will look.
  for (const event of ['pointerdown', 'focusin']) root.addEventListener(event, () => selectNotice(key))
}

/** Notices for the hall, and what only the platform sees. */
export function mountAlertsView(root: HTMLElement): void {
  // The workspace element has to exist before it is looked up in the next statement.
  render(html`<nav class="toolbar alerts-head" id="alertsHead"></nav><div id="alertsWorkspace"></div>`, root)
  // This creates the holders that the lines below look up by id; none of them can be drawn
  // earlier.
  mountWorkspace(element('alertsWorkspace'), {
    side: html`<section id="alertsSubMainNotices">${Object.values(noticeCards).map(([id]) => html`<div id=${id}></div>`)}</section>`,
    centre: html`
      <section id="alertsSubStageControl">
        ${stageCards.map(([id]) => html`<article class="notice" id=${id}></article>`)}
      </section>
      <section id="alertsSubRemoteQr"></section>
    `,
    stage: {
      id: 'alertsStagePanel',
      resizerId: 'alertsResizer',
      width: { key: 'zolvavj_alerts_stage_w', least: 280, most: 780, mostStored: 780 },
      monitors: alertsMonitors,
      below: html`<div id="stTakeover"></div>`,
    },
  })
  keepDrawn(element('alertsHead'), ['view', 'notices'], head)
  // Notices listen to their own topics, while the stage cards and the choice of what fills the
  // displays are drawn with "stage". An edit that raises the wrong one leaves its card as it was.
  for (const key of noticeKeys) mountNotice(key)
  for (const [id, card] of stageCards) keepDrawn(element(id), 'stage', card)
  keepDrawn(element('stTakeover'), 'stage', takeover)
  // The phones panel is built only while its tab is open and is emptied otherwise. It needs "view"
  // to notice the change of tab.
  keepDrawn(element('alertsSubRemoteQr'), ['control', 'view'], () =>
    state.alertsSubTab === 'remote_qr' ? phonesPanel() : nothing,
  )
  runClocks()
  // Not awaited: the view stands without the address.
  void findLanAddress()
}
