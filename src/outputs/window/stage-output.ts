/*
 * Draws a stage display for the given profile, or the stream's picture if that profile is the
 * stream, and keeps the window's title at the profile's name.
 */
import { windowSize } from '#outputs/master-size'
import { drawStageDisplay, STREAM_PROFILE } from '#outputs/stage/secondary-output'
import type { Output } from './run-window'
import { streamOutput } from './stream-output'
import { programTelemetry } from './what-plays'

/** A display for the people on the platform. It goes on through logo and blackout. */
export const stageOutput = (profileKey: string): Output => ({
  size: () => windowSize(1920),
  draw(ctx, w, h, onAir, time) {
    const { live, media } = onAir
    const title = `${live.secondaryOutputsConfig[profileKey]?.name ?? 'Escenario'} · ZOLVA VJ`
    // This runs with every frame, so the title is written only when it differs, as after a profile
    // was renamed.
    if (document.title !== title) document.title = title
    if (profileKey === STREAM_PROFILE) streamOutput.draw(ctx, w, h, onAir, time)
    else drawStageDisplay(ctx, w, h, profileKey, live, time, programTelemetry(media))
  },
})
