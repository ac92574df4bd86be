/*
 * Draws the card for the small window that decks and media have on the stream. On top stand the
 * templates, which can be applied, saved under a name and, when they are the user's own, deleted.
 * Below them the corners, sliders and knobs change the same stream settings directly. What is
 * drawn comes from the state, and the handlers write back through the live modules.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import { applyPipTemplate, deletePipTemplate, isOwnTemplate, savePipTemplate } from '#live/stream/pip-templates'
import { setStreamSettings } from '#live/stream/stream-settings'
import { setStreamPipCornerPreset } from '#model/stream/stream-corners'
import type { PipTemplate } from '#model/stream/stream-records'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { control, controls } from '#ui/controls/rows'
import { askForName } from '#ui/dialogs/prompt'
import { coverSpot } from '#ui/frame/cover-spot'
import { sectionHead } from '#ui/frame/section-head'
import { corners } from './corners'
import { knob } from './knob'
import { pipBorder, pipDodge, pipLook, pipPlace } from './rows'
import { movePip, ofStream } from './writers'

async function askForTemplate(): Promise<void> {
  const question = 'Nombre para este Template de PiP (ej: Hombro Pastor, Gráfico Lateral, Cámara Aux):'
  const name = await askForName(question, 'Mi PiP Personalizado')
  // Without a name nothing is saved.
  if (name) savePipTemplate(name)
}

/**
 * The spot is covered before the template goes, while the pressed button still has its place in
 * the row. In the other order a second quick click could fall on the neighbour's button.
 */
function remove(event: MouseEvent, id: string): void {
  // The next one moves under the hand.
  coverSpot(event)
  deletePipTemplate(id)
}

function pill(template: PipTemplate) {
  // A template without a scale counts as 0.42, which the tooltip shows as 42%. The scale slider in
  // the rows has the same usual value.
  const { id, name, scale = 0.42 } = template
  // Selected goes by the id kept in the settings, not by comparing place and size.
  const isActive = id === state.streamOutputConfig.activePipTemplateId
  return html`
    <span class="pip-template">
      <button
        class=${classMap({ pill: true, selected: isActive })}
        data-pip-template=${id}
        title="Aplicar template PiP: ${name} (${Math.round(scale * 100)}%)"
        @click=${() => applyPipTemplate(template)}
      >
        ${name}
      </button>
      ${
        isOwnTemplate(template)
          ? html`
              <button
                class="btn quiet square small"
                title="Eliminar template"
                aria-label="Eliminar template"
                @click=${(event: MouseEvent) => remove(event, id)}
              >
                ✕
              </button>
            `
          : nothing
      }
    </span>
  `
}

/** Where decks and media stand while the stream has them in its small window. */
export function pipCard() {
  // Used for what is drawn now; the corner handler takes the settings anew at the press.
  const config = state.streamOutputConfig
  // The pills are keyed by id, so after a removal the others keep their own elements. Choosing a
  // corner also switches the monitor to the `pip` sample, so that the moved window can be seen
  // with nothing live. The two place sliders send their drags to `movePip`, as the knobs do, while
  // the rest use the plain stream writers.
  return html`
    ${sectionHead(
      '🖼 Ventana PiP & Templates',
      html`
        <button
          class="btn quiet small"
          id="stSavePipTemplateBtn"
          title="Guardar posición, escala y estilo actual como Template de PiP"
          @click=${askForTemplate}
        >
          ＋ Guardar PiP
        </button>
      `,
    )}
    <div class="toolbar" id="stPipTemplatesRow">${repeat(state.streamPipTemplates, ({ id }) => id, pill)}</div>
    <div
      title="Posición, escala y aspecto de presentaciones, videos, imágenes o anuncios enviados al Stream en modo PiP"
    >
      ${corners({
        name: 'Esquina del PiP',
        attribute: 'data-pres-pip-corner',
        chosen: config.presPipCorner,
        choose: (corner) =>
          setStreamSettings({
            ...setStreamPipCornerPreset(state.streamOutputConfig, corner),
            studioPreviewSampleMode: 'pip',
          }),
      })}
    </div>
    <div class="pairs">${controls(pipPlace, config, { ...ofStream, drag: movePip })} ${controls(pipLook, config, ofStream)}</div>
    <div class="toolbar">
      ${controls(pipBorder, config, ofStream)}
      <span class="knobs">${label('🎛 {Posición Fina:}')} ${knob('X')} ${knob('Y')}</span>
      ${control(pipDodge, config, ofStream)}
    </div>
  `
}
