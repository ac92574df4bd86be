/*
 * Shows the take button with its progress and puts the preview on air when pressed. takeButton
 * derives look, label and remainder from the state, takeBar turns them into markup, and a frame
 * job repeats both while the home view is open.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addFrameJob } from '#live/frame-loop'
import { takePreviewToProgram } from '#live/take'
import { state } from '#state/state'
import { pressOnce } from '#ui/press-once'

interface TakeButton {
  look: '' | 'transitioning' | 'ready-green'
  label: string
  remaining: number
}

export function takeButton(): TakeButton {
  const { programTransition, previewScene, programScene } = state
  // A value below 1 means a crossing is under way. It is tested first, so the comparison of scenes
  // has no say until the crossing is done. At 0.25 the label says 75% and the fill is 75% wide,
  // shrinking to 0.
  if (programTransition < 1) {
    const remaining = Math.round((1 - programTransition) * 100)
    return { look: 'transitioning', label: `🔴 CRUZANDO AL AIRE (${remaining}%)`, remaining }
  }
  // The variant counts too: with equal preset ids, another variant in the preview still makes the
  // button ready.
  const differs =
    state.selectedPreviewPresetId !== state.liveProgramPresetId || previewScene.variantName !== programScene.variantName
  return differs
    ? { look: 'ready-green', label: '🟢 VIVO (LISTO PARA AIRE)', remaining: 0 }
    : { look: '', label: '● EN AIRE', remaining: 0 }
}

/**
 * Made once and not inside takeBar, which runs in each frame, so the button keeps the same handler
 * throughout.
 */
const take = pressOnce(takePreviewToProgram)

/**
 * The look doubles as a class name. When it is empty its entry is false, and no class is added.
 */
const takeBar = ({ look, label, remaining }: TakeButton) => html`
  <button class=${classMap({ take: true, [look]: look !== '' })} id="takeToProgramBtn" @click=${take}>
    <i id="takeProgressFill" style="width:${remaining}%"></i>
    <span id="takeBtnLabel">${label}</span>
  </button>
`

/** The button tells in every frame how far the take has come. */
export function mountTakeBar(root: HTMLElement): void {
  // Drawn once regardless of the view, so the button exists before the first frame on the home
  // screen.
  render(takeBar(takeButton()), root)
  addFrameJob(() => {
    if (state.activeView === 'home') render(takeBar(takeButton()), root)
  })
}
