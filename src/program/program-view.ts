import type { Layer } from '#model/scenes/layer'
import type { StreamTextTheme } from '#model/stream/stream-records'

/** For whom the program is drawn. */
export interface ProgramView {
  /** The bus tag of the screen; without one nothing is routed away. */
  tag?: string
  /** The stream's own look; a screen tagged "STREAM" always has it. */
  isStream?: boolean
  /** Layers that this screen leaves out, by id: false. */
  enabledLayers?: Readonly<Record<string, boolean>>
  /** The stream theme that is being designed. */
  forcedTheme?: StreamTextTheme
  withoutNotices?: boolean
}

export const isForStream = ({ isStream, tag }: ProgramView): boolean => isStream || tag === 'STREAM'

export const layerFilterOf = ({ enabledLayers }: ProgramView) =>
  enabledLayers && ((layer: Layer) => enabledLayers[layer.id] !== false)
