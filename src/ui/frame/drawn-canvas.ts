import { html } from 'lit-html'
import { guard } from 'lit-html/directives/guard.js'
import { ref } from 'lit-html/directives/ref.js'
import { loadsSoFar } from '#draw/loads'

/** A still picture in a template, drawn anew only when one of these values is another one. */
export const drawnCanvas = (
  values: readonly unknown[],
  [width, height]: readonly [width: number, height: number],
  draw: (canvas: HTMLCanvasElement) => void,
): unknown =>
  guard(
    [...values, loadsSoFar()],
    () =>
      html`<canvas width=${width} height=${height} ${ref((canvas) => canvas && draw(canvas as HTMLCanvasElement))}></canvas>`,
  )
