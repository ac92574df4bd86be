import { html, type TemplateResult } from 'lit-html'
import { rememberStreamSettings } from '#live/stream/stream-settings'
import { triggerStreamModeTransition } from '#live/switcher/stream-routing'
import { modeFields, type StreamChannel } from '#model/stream/stream-modes'
import type { StreamMode } from '#model/stream/stream-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showStudio } from '#state/views'
import { type Alternative, choice } from './choice'
import { label } from './label'
import { menu } from './menu'

const attributes = { pres: 'data-pres-stmode', media: 'data-media-stmode', carousel: 'data-car-stmode' } as const

function choose(channel: StreamChannel, mode: StreamMode): void {
  triggerStreamModeTransition(channel, mode)
  // Whoever sends people at home something else than the hall wants to see it.
  if (mode !== 'full') actions.setHomeMonitorGridMode?.(4)
}

const signs: Record<StreamMode, string> = { full: '🖥', pip: '🖼', main_only: '🚫' }
const chosenMode = (channel: StreamChannel): StreamMode => state.streamOutputConfig[modeFields[channel]] || 'full'

/** Opens the studio where the small window is placed, and shows it there. */
function showPipEditor(): void {
  showStudio('salida_stream')
  rememberStreamSettings({ studioPreviewSampleMode: 'pip' })
  // Once the studio is drawn
  setTimeout(() => {
    const card = document.getElementById('stPipEditorCard')
    card?.scrollIntoView({ behavior: 'smooth', block: 'center' })
    card?.classList.add('found')
    setTimeout(() => card?.classList.remove('found'), 1400)
  }, 60)
}

const pipEditorLink = (channel: StreamChannel) => html`
  <button
    class="btn quiet small"
    data-jump-pip-editor
    title="Configurar PiP en Estudio → Salida Stream"
    ?hidden=${chosenMode(channel) !== 'pip'}
    @click=${showPipEditor}
  >
    ${label('⚙ {Ajustar }PiP ↗')}
  </button>
`

/** How a deck, media or a carousel stand on the stream. Drawn anew with "stream". */
export const streamModeChoice = (channel: StreamChannel, full = '🖥 Pleno'): TemplateResult => html`
  ${choice<StreamMode>({
    name: 'En Salida Stream',
    attribute: attributes[channel],
    alternatives: [
      ['full', full],
      ['pip', '🖼 PiP', 'PiP (Ventana Flotante)'],
      ['main_only', '🚫 {Solo Principal}', 'Solo Principal (No sale en Stream)'],
    ] satisfies Alternative<StreamMode>[],
    chosen: chosenMode(channel),
    choose: (mode) => choose(channel, mode),
  })}
  ${pipEditorLink(channel)}
`

/** The same behind one button, for rows with little room. */
export const streamModeMenu = (channel: StreamChannel): TemplateResult =>
  menu(
    {
      id: `${channel}StreamModes`,
      title: 'En Salida Stream',
      face: html`<i class="icon">${signs[chosenMode(channel)]}</i>`,
      look: 'btn square',
    },
    streamModeChoice(channel),
  )
