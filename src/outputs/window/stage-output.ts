import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import type { Output } from './run-window'
import { programTelemetry } from './telemetry'

/** The window's own shape, and no fewer pixels than full HD has across. */
function windowSize(): [w: number, h: number] {
  const ratio = Math.max(1, devicePixelRatio)
  const [width, height] = [Math.max(320, innerWidth * ratio), Math.max(200, innerHeight * ratio)]
  const factor = Math.max(1, 1920 / width)
  return [Math.round(width * factor), Math.round(height * factor)]
}

/** A display for the people on the platform. It goes on through logo and blackout. */
export const stageOutput = (profileKey: string): Output => ({
  size: windowSize,
  draw(ctx, w, h, { live, media }, time) {
    const title = `${live.secondaryOutputsConfig[profileKey]?.name ?? 'Escenario'} · ZOLVA VJ`
    if (document.title !== title) document.title = title
    renderSecondaryOutputCanvas(ctx, w, h, profileKey, live, time, programTelemetry(media))
  },
})
