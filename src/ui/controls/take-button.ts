import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addFrameJob } from '#live/frames/frame-loop'
import type { Coming } from '#live/switcher/take'
import { actions } from '#state/actions'
import { type Press, pressedHere } from '#state/press'
import { state, type View } from '#state/state'
import { pressOnce } from './press-once'

export interface TakeButton {
  view: View
  /** Begins the ids of the button and its parts. */
  prefix: 'take' | 'worshipTake' | 'editorTake'
  /** What it would bring, if that is not on air. */
  coming: () => Coming | undefined
  /** In place of the take of scenes alone. */
  take?: (press: Press) => void
}

function button({ prefix, coming }: TakeButton, take: (event: Event) => void) {
  const remaining = Math.round((1 - state.programTransition) * 100)
  const isRunning = state.programTransition < 1
  const next = isRunning ? undefined : coming()
  const waiting = next?.isPrepared ? '🟢 VIVO (LISTO PARA AIRE)' : 'VIVO'
  const label = next ? waiting : '● EN AIRE'
  return html`
    <button
      class=${classMap({ take: true, transitioning: isRunning, 'ready-green': next?.isPrepared === true, left: next?.isPrepared === false })}
      id="${prefix}ToProgramBtn"
      @click=${take}
    >
      <i id="${prefix}ProgressFill" style="width:${isRunning ? remaining : 0}%"></i>
      <span id="${prefix}BtnLabel">${isRunning ? `🔴 CRUZANDO AL AIRE (${remaining}%)` : label}</span>
      ${next ? html`<small title=${next.name}>→ ${next.name}</small>` : nothing}
    </button>
  `
}

/** The button that sends the preview on air; it tells in every frame how far the take has come. */
export function mountTakeButton(root: HTMLElement, options: TakeButton): void {
  const take = pressOnce(() => (options.take ?? actions.takePreviewToProgram)?.(pressedHere()))
  const draw = () => render(button(options, take), root)
  draw()
  addFrameJob(() => {
    if (state.activeView === options.view) draw()
  })
}
