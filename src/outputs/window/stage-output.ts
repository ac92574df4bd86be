import { windowSize } from '#outputs/master-size'
import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import type { Output } from './run-window'
import { programTelemetry } from './telemetry'

/** A display for the people on the platform. It goes on through logo and blackout. */
export const stageOutput = (profileKey: string): Output => ({
  size: () => windowSize(1920),
  draw(ctx, w, h, { live, media }, time) {
    const title = `${live.secondaryOutputsConfig[profileKey]?.name ?? 'Escenario'} · ZOLVA VJ`
    if (document.title !== title) document.title = title
    renderSecondaryOutputCanvas(ctx, w, h, profileKey, live, time, programTelemetry(media))
  },
})
