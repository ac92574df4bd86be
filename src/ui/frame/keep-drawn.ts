import { render } from 'lit-html'
import { on, type Topic } from '#state/hub'
import { guardPart } from './guard-part'

/** What was raised while its part of the page was hidden. */
const stale = new Map<HTMLElement, () => void>()

function drawShown(): void {
  for (const [root, draw] of stale) {
    if (!root.checkVisibility()) continue
    stale.delete(root)
    queueMicrotask(draw)
  }
}

/** Whatever is drawn may bring something into sight. */
const lookAgain = () => queueMicrotask(drawShown)
on('view', lookAgain)
// Folds and menus
document.addEventListener('toggle', drawShown, true)
// What a low window leaves out
addEventListener('resize', drawShown)

/**
 * Draws a part of the page now, and again when one of the topics is raised: at once while it is on show,
 * else when it is next shown. What is hidden costs nothing. So that it can come back, a template never hides its own root.
 */
export function keepDrawn(root: HTMLElement, topics: Topic | readonly Topic[], template: () => unknown): void {
  const draw = () => {
    guardPart(root, () => render(template(), root))
    if (stale.size > 0) lookAgain()
  }
  const look = () => {
    if (root.checkVisibility()) return draw
    stale.set(root, draw)
  }
  // What the others draw may bring it into sight.
  on(topics, () => look() ?? (() => look))
  draw()
}
