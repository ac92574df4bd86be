import type { TemplateResult } from 'lit-html'
import type { Painter } from '#live/frames/frame-loop'
import { programTelemetry } from '#live/media/what-plays'
import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import { state } from '#state/state'
import { select } from '#ui/controls/select'

/** What a monitor can show beside the platform's displays. */
type Others = readonly (readonly [value: string, text: string])[]

interface SourceSelect {
  id: string
  title: string
  others?: Others
  chosen: string
  choose: (value: string) => void
}

/** What a monitor shows of all that it can: the first of it, once the chosen display is deleted. */
export function sourceThere(chosen: string, others: Others = []): string {
  const sources = [...others.map(([value]) => value), ...Object.keys(state.secondaryOutputsConfig)]
  return sources.includes(chosen) ? chosen : (sources[0] ?? '')
}

/** The caption of a monitor that shows one of several things. */
export const sourceSelect = ({ id, title, others = [], chosen, choose }: SourceSelect): TemplateResult => {
  const displays = Object.entries(state.secondaryOutputsConfig).map(([key, { name }]) => [key, `🖥 ${name}`] as const)
  return select({ id, title, options: [...others, ...displays], chosen: sourceThere(chosen, others), choose })
}

export const paintDisplay = (ctx: Parameters<Painter['paint']>[0], w: number, h: number, time: number, key: string) =>
  renderSecondaryOutputCanvas(ctx, w, h, key, state, time, programTelemetry())
