import { render } from 'lit-html'
import { refuseStrays } from '#ui/lists/refuse-strays'

/** Milliseconds from a finger's leaving to the click that it makes, if it makes one. */
const CLICK = 60

/** Draws the page, but never under a finger: what it presses must still stand there when it leaves. Answers how to draw it. */
export function keepPage(template: () => unknown): () => void {
  let isPressed = false
  const draw = () => {
    if (isPressed) return
    const field = document.activeElement
    render(template(), document.body)
    // A row that moves takes the focus from the field in it.
    if (field instanceof HTMLElement && field !== document.activeElement) field.focus({ preventScroll: true })
  }
  const release = () => {
    if (!isPressed) return
    isPressed = false
    draw()
  }
  window.addEventListener('pointerdown', () => (isPressed = true), true)
  // After the button has done its work
  window.addEventListener('click', release)
  for (const end of ['pointerup', 'pointercancel']) window.addEventListener(end, () => setTimeout(release, CLICK), true)
  refuseStrays(document.body)
  return draw
}
