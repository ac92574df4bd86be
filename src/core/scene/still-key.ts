import { page } from '#core/draw/page'
import type { Layer } from '#core/model/layer'
import type { SceneMoment } from './dispatch-layer'

/** Embedded pictures are long; their length and end tell them apart well enough, and one that arrives renews all. */
const shortened = (_name: string, value: unknown) =>
  typeof value === 'string' && value.startsWith('data:') ? `${value.length} ${value.slice(-64)}` : value

/** All that the picture of a layer that stands still depends on, but its size. */
export const stillKey = (layers: readonly Readonly<Layer>[], { palette, intensity, isStream }: SceneMoment): string =>
  JSON.stringify([layers, palette, intensity, isStream, page.safeMargins], shortened)
