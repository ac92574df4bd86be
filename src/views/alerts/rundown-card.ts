/*
 * Draws the blocks of the meeting as a numbered list with tools above and a form for new blocks
 * below. Rows come from stageControlState.rundown, and the running one is found by combining the
 * active index with the state of the stage timer. Presses only call actions, so this module
 * changes no block itself. Those calls are optional: without a registered action a press does
 * nothing. The block form is read from the page when it is submitted, not from state.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { cueSeconds } from '#model/stage/rundown-operations'
import type { RundownCue } from '#model/stage/stage-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'
import { rowTool } from '#ui/lists/row-buttons'
import { stepButtons } from './timer-card'

function add(): void {
  // What was typed lives only in the input until now, so the element has to be on the page when
  // this runs.
  const title = element<HTMLInputElement>('stNewCueTitleInp')
  // An emptied minutes field or a 0 becomes 10, and 12.7 becomes 12. The 15 in the markup is only
  // what the field starts with.
  actions.addRundownCue?.(title.value, Number.parseInt(element<HTMLInputElement>('stNewCueMinsInp').value, 10) || 10)
  // Only the title is emptied; the minutes stay for the next block.
  title.value = ''
}

/**
 * The index does double work: it is shown with 1 added, and it is what launching needs, while
 * deleting goes by the id of the block.
 */
function block(cue: RundownCue, index: number) {
  const { activeRundownIdx, timer } = state.stageControlState
  // The index alone does not make a block run, the timer must be active too. A paused timer is
  // still active, so its block keeps the stop button and the mark.
  const isRunning = timer.active && index === activeRundownIdx
  // One button serves both ways, and which way is settled when the row is drawn. Stopping acts on
  // the stage timer as a whole, so it needs no index.
  const launch = () => (isRunning ? actions.stopAndDisableStageTimer?.() : actions.launchRundownCueByIndex?.(index))
  // Minutes are rounded for display: 90 seconds read as 2m and 80 as 1m. The running block has no
  // delete button, so it must be stopped before it can be removed from its row.
  return html`
    <li class=${classMap({ row: true, 'on-air': isRunning })} data-id=${cue.id}>
      <span class="row-number">${index + 1}.</span>
      <span class="row-name" title=${cue.title}>${cue.title}</span>
      <span class="row-detail">(${Math.round(cueSeconds(cue) / 60)}m)</span>
      ${
        isRunning
          ? nothing
          : html`<span class="row-tools">${rowTool('✕', 'Eliminar bloque', () => actions.deleteRundownCue?.(cue.id))}</span>`
      }
      <button
        class="btn small"
        title=${isRunning ? 'Clic para parar/deshabilitar esta cuenta' : 'Iniciar cuenta de este bloque'}
        @click=${pressOnce(launch)}
      >
        ${isRunning ? '⏹ Parar' : '▶ Iniciar'}
      </button>
    </li>
  `
}

/**
 * The step buttons hand over signed seconds: with a step of 2 they send -120 or 120. Stop is
 * disabled while the timer is inactive, whichever card started it, since both cards share one
 * stage timer.
 */
const tools = () => html`
  ${stepButtons({
    ids: ['stRundownMinusBtn', 'stRundownStepMinsInput', 'stRundownPlusBtn'],
    field: 'rundownStepMins',
    usual: 2,
    step: (seconds) => actions.adjustRundown?.(seconds),
  })}
  <button class="btn small square" id="stRundownPlayPauseBtn" title="⏯ Play/Pausa" @click=${pressOnce(() => actions.playOrPauseRundown?.())}>⏯</button>
  <button class="btn small square" id="stRundownResetBtn" title="↺ Reset" @click=${() => actions.resetRundown?.()}>↺</button>
  <button
    class="btn small square"
    id="stRundownStopBtn"
    title="⏹ Parar"
    ?disabled=${!state.stageControlState.timer.active}
    @click=${() => actions.stopAndDisableStageTimer?.()}
  >
    ⏹
  </button>
  <button class="btn small push" id="stRundownPrevBtn" @click=${pressOnce(() => actions.stepRundown?.(-1))}>⏮ Ant.</button>
  <button class="btn small next" id="stRundownNextBtn" @click=${pressOnce(() => actions.stepRundown?.(1))}>Sig. ⏭</button>
`

/** The blocks of the meeting, each with its time for whoever leads it. */
export const rundownCard = () => html`
  ${sectionHead('📋 {Timming de Producción / }Escaleta de Bloques')}
  <div class="toolbar">${tools()}</div>
  <ol class="list" id="stRundownListContainer">${state.stageControlState.rundown.map(block)}</ol>
  <div class="row-of-tools">
    <input
      class="field small"
      id="stNewCueTitleInp"
      autocomplete="off"
      placeholder="Nuevo bloque (ej: Alabanza, Anuncios, Predicación...)"
      aria-label="Nuevo bloque"
      @keydown=${({ key, isComposing }: KeyboardEvent) => key === 'Enter' && !isComposing && add()}
    />
    <input class="field small minutes" id="stNewCueMinsInp" type="number" min="1" max="240" value="15" aria-label="Minutos" />
    <button class="btn small" id="stAddRundownCueBtn" @click=${add}>＋ Agregar Bloque</button>
  </div>
`
