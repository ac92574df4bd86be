/*
 * Sets up the monitor column of the alerts view: the program picture, a second monitor that shows
 * either a preview of the selected notice or a stage display, and a third for the stage display
 * alone. The variable chosen holds the second monitor's source, and source and display derive from
 * it what is painted and which window opens. The selected notice is kept in the state, where
 * selectNotice puts it. Both kinds of change are announced as 'notices', one of the topics the
 * column lists.
 */
import { html } from 'lit-html'
import { openStageHtmlMonitorWindow, stageWindow } from '#live/outputs/open-output'
import type { NoticeKey } from '#model/notices/notice-records'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderNoticePreviewComposite } from '#program/notice-preview'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { programCaption } from '#ui/frame/monitor-caption'
import { monitorSize } from '#ui/frame/monitor-size'
import { monitorColumn } from '#ui/frame/monitors'
import { paintDisplay, sourceSelect, sourceThere } from '#ui/frame/stage-monitor'
import { windowButton } from '#ui/frame/window-button'

const targetNames: Record<NoticeKey, string> = {
  vehicles: '🚗 Ujieres (Vehículos)',
  kids: '🧸 Kids (Sala de Niños)',
  ticker: '🚨 Barra Alerta Deslizante',
  fullSlide: '🖼 Mensaje Pantalla Completa',
}

/**
 * Stands beside the stage displays in the same select but is not one of them. Code that needs a
 * real display must therefore go through display and not source.
 */
const PREVIEW = 'preview_notice'
const previews = [[PREVIEW, '🟢 Previo Aviso (Sin salir al aire)']] as const
/**
 * Lasts as long as the page and is not part of the state, so whoever changes it has to raise a
 * topic for the captions to follow.
 */
let chosen: string = PREVIEW

const source = () => sourceThere(chosen, previews)

/** The display of the platform that is chosen, or else the preacher's. */
const display = () => (source() === PREVIEW ? sourceThere('stage_pastor') : source())

/** Whether the notice of this card waits in the second monitor. */
export const isPrepared = (key: NoticeKey): boolean =>
  source() === PREVIEW && state.alertsPreviewSelectedTarget === key && !state.mainNoticesState[key].visible

export function selectNotice(key: NoticeKey): void {
  // Selecting the same card again ends here, so no topic is raised and nothing is drawn for it.
  if (state.alertsPreviewSelectedTarget === key) return
  state.alertsPreviewSelectedTarget = key
  raise('notices')
}

/**
 * The window's name is worked out while drawing, but the display to open is asked for on the
 * press. With the preview chosen, both resolve through 'stage_pastor', as there is no window for a
 * preview.
 */
const openWindow = (id: string, title?: string) =>
  windowButton({ id, title, name: stageWindow(display()), open: () => openStageHtmlMonitorWindow(display()) })

/** At the edge where the notice is not. */
function preparedName() {
  const key = state.alertsPreviewSelectedTarget
  const { mainNoticesState: notices } = state
  // Corners such as 'top-left' and the plain 'top' both pass the startsWith test. A kids badge at
  // 'bottom-right' gives false, so the label gets the class 'above'. The full-screen notice covers
  // both edges and is simply treated as being at the top.
  const isNoticeAbove = {
    vehicles: notices.vehicles.corner,
    kids: notices.kids.corner,
    ticker: notices.ticker.position,
    fullSlide: 'top',
  }[key].startsWith('top')
  return html`<span class=${isNoticeAbove ? '' : 'above'} id="alertsBottomMonBadge">PREVIO: ${targetNames[key]}</span>`
}

const size = () => monitorSize(768, 240)

export const alertsMonitors = monitorColumn({
  id: 'alertsMonitors',
  view: 'alerts',
  monitors: [
    {
      canvas: 'alertsMainLiveCanvas',
      state: () => 'on-air',
      caption: () => programCaption('● 1. VIVO{ · PANTALLA PRINCIPAL AL AIRE}'),
      size,
      paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'LED' }),
    },
    {
      canvas: 'alertsSecLiveCanvas',
      // Drops the 'prepared' mark as soon as the selected notice is visible, or when the monitor
      // shows a stage display instead of the preview.
      state: () => (isPrepared(state.alertsPreviewSelectedTarget) ? 'prepared' : ''),
      caption: () => html`
        ${sourceSelect({
          id: 'alertsSecMonitorProfileSelect',
          title: 'Qué se ve en este monitor',
          others: previews,
          chosen,
          choose(value) {
            chosen = value
            raise('notices')
          },
        })}
        ${openWindow('openPrompterWinQuickBtn')}
      `,
      size,
      // The source is asked for at each painting, so a new choice shows in the next picture
      // without building the column again.
      paint(ctx, w, h, time) {
        if (source() === PREVIEW) {
          renderNoticePreviewComposite(ctx, w, h, state, time, state.alertsPreviewSelectedTarget)
        } else paintDisplay(ctx, w, h, time, source())
      },
      hud: () => (source() === PREVIEW ? preparedName() : ''),
    },
    {
      canvas: 'stageTabSecBigCanvas',
      caption: () => html`
        <b>${label('👁 {SALIDA SECUNDARIA / }ESCENARIO')}</b>
        ${openWindow('openSecWindowFromStageTabBtn', '⧉ Abrir Ventana Escenario')}
      `,
      size,
      // Follows the second monitor's choice while that is a stage display, and shows the
      // preacher's while the preview is chosen there.
      paint: (ctx, w, h, time) => paintDisplay(ctx, w, h, time, display()),
    },
  ],
  topics: ['notices', 'stage', 'onAir', 'logo', 'setup', 'outputs', 'worship', 'decks', 'playlist'],
})
