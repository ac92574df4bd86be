import type { TemplateResult } from 'lit-html'
import type { Painter } from '#live/frames/frame-loop'
import { programTelemetry } from '#live/media/what-plays'
import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import { state } from '#state/state'
import { select } from '#ui/controls/select'

interface SourceSelect {
  id: string
  title: string
  /** What it can show beside the platform's displays. */
  others?: readonly (readonly [value: string, text: string])[]
  chosen: string
  choose: (value: string) => void
}

/** The caption of a monitor that shows one of several things. */
export const sourceSelect = ({ id, title, others = [], chosen, choose }: SourceSelect): TemplateResult => {
  const displays = Object.entries(state.secondaryOutputsConfig).map(([key, { name }]) => [key, `🖥 ${name}`] as const)
  return select({ id, title, options: [...others, ...displays], chosen, choose })
}

export const paintDisplay = (ctx: Parameters<Painter['paint']>[0], w: number, h: number, time: number, key: string) =>
  renderSecondaryOutputCanvas(ctx, w, h, key, state, time, programTelemetry())
