/*
 * Shows the configured stage displays side by side as live pictures, with tools to open, rename
 * and delete them. Templates draw the figures when a topic is raised; a frame job paints their
 * canvases. The two meet in the data-profile attribute, from which the job and the click listeners
 * learn the key of a display.
 */
import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addFrameJob } from '#live/frames/frame-loop'
import { programTelemetry } from '#live/media/what-plays'
import { openStageHtmlMonitorWindow, stageWindow } from '#live/outputs/open-output'
import { isDeletable, outputKeyOf } from '#live/stage/profiles'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { masterSize } from '#outputs/master-size'
import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { label, signed } from '#ui/controls/label'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { copyLinkButton } from '#ui/frame/output-link'
import { windowButton } from '#ui/frame/window-button'
import { chooseProfile, chosenProfile } from './chosen'
import { askForNewProfile, askForProfileName, askToDeleteProfile } from './profile-questions'

/**
 * A key that is missing here gets the plain screen sign.
 */
const signs: Partial<Record<string, string>> = { stream_lower: '📡', stage_band: '🎸', stage_pastor: '🎤' }

/**
 * Kept for this session of the page and not in the state. The frame job reads it each time it
 * paints, so a change needs no topic raised.
 */
let showSampleWhenIdle = true

/**
 * The title serves as the spoken name too, as the visible text is a bare symbol.
 */
const rare = (text: string, title: string, press: () => void) => html`
  <button class="btn quiet small" title=${title} aria-label=${title} @click=${press}>${label(text)}</button>
`

/**
 * The canvas has a fixed 1280 by 720 pixels, while the style gives it the proportions of the
 * master picture: a master of 3840 by 1080 is shown twice as wide as it is high, and then as wide
 * again, less a little.
 */
function display([key, profile]: [string, SecondaryOutputProfile]) {
  const isChosen = key === chosenProfile()
  const [masterWidth, masterHeight] = masterSize(state)
  return html`
    <figure class=${classMap({ display: true, selected: isChosen })} data-profile=${key}>
      <figcaption>
        <b class="one-line">${signed(signs[key] ?? '🖥', profile.name)}</b>
        <span class="row-tools">
          ${rare('✏', 'Renombrar esta salida', () => askForProfileName(key))}
          ${copyLinkButton(outputKeyOf(key), true)}
          ${isDeletable(key) ? rare('🗑', 'Eliminar esta salida secundaria', () => askToDeleteProfile(key)) : nothing}
        </span>
        ${windowButton({
          name: stageWindow(key),
          title: 'Abrir ventana dedicada de esta salida',
          open: () => openStageHtmlMonitorWindow(key),
        })}
      </figcaption>
      <canvas width="1280" height="720" style="aspect-ratio:${masterWidth}/${masterHeight}"></canvas>
    </figure>
  `
}

const head = () => html`
  <h2 title="Doble clic en una pantalla abre su ventana independiente">
    ${label('🖥 MULTISCREEN{ DE SALIDAS & RETORNOS} EN TIEMPO REAL')}
  </h2>
  <span class="remark one-line">(Hacé clic en cualquiera para editarla a la izquierda)</span>
  ${check({
    id: 'secOutShowSampleChk',
    text: '👁 {Mostrar }letra y #TAGS de muestra{ si no hay canción al aire}',
    isOn: showSampleWhenIdle,
    set: (isOn) => {
      showSampleWhenIdle = isOn
    },
  })}
  <button class="btn" id="createNewSecOutputBtn" title="Crear una nueva Salida Secundaria personalizada" @click=${askForNewProfile}>
    + Salida
  </button>
`

/**
 * A press on a button gives no key, so renaming or deleting does not choose the display as well. A
 * press in the gap between figures gives none either.
 */
const profileAt = ({ target }: Event): string | undefined =>
  (target as Element).closest('button')
    ? undefined
    : (target as Element).closest<HTMLElement>('[data-profile]')?.dataset.profile

/** Every display as it is seen from the platform, drawn while it is on show. */
export function mountDisplays(root: HTMLElement): void {
  render(
    html`<div class="toolbar displays-head" id="secOutHead"></div><div class="displays" id="secOutMultiscreenGrid"></div>`,
    root,
  )
  const grid = element('secOutMultiscreenGrid')
  keepDrawn(element('secOutHead'), 'stage', head)
  keepDrawn(grid, ['stage', 'outputs', 'setup'], () => Object.entries(state.secondaryOutputsConfig).map(display))
  // The listeners sit on the grid, which stays while its figures are redrawn, so new displays need
  // none of their own.
  grid.addEventListener('click', (event) => {
    const key = profileAt(event)
    if (key) chooseProfile(key)
  })
  // A double click also sends two plain clicks, so the display is chosen before its window opens.
  grid.addEventListener('dblclick', (event) => {
    const key = profileAt(event)
    if (key) openStageHtmlMonitorWindow(key)
  })
  addFrameJob(({ time }) => {
    // To ask the page in every frame would have it laid out anew each time.
    if (state.activeView !== 'setup' || state.isCleanOutputShown || !grid.checkVisibility()) return
    // Asked once per frame and handed to every canvas, so that they show the same moment.
    const playing = programTelemetry()
    const view = grid.getBoundingClientRect()
    for (const canvas of grid.querySelectorAll('canvas')) {
      const { top, bottom } = canvas.getBoundingClientRect()
      // Scrolled out of the grid, a canvas keeps its last picture. With the grid starting at 100,
      // one ending at 80 is passed over and one ending at 120 is painted.
      if (bottom <= view.top || top >= view.bottom) continue
      const key = canvas.closest<HTMLElement>('[data-profile]')?.dataset.profile ?? ''
      const ctx = canvas.getContext('2d', { alpha: false })
      // The size has to match the width and height attributes in the template above.
      if (ctx) renderSecondaryOutputCanvas(ctx, 1280, 720, key, state, time, playing, { showSampleWhenIdle })
    }
  })
}
