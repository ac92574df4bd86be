import type { ScenePreset } from '#model/scenes/scene'
import type { OutputColor, OutputScreen } from '#model/screens/output-records'

/** All that a page without the desk behind it shows. */
export interface StandaloneSource {
  scene: ScenePreset
  screens: OutputScreen[]
  outputColor: OutputColor
  masterWidth: number
  masterHeight: number
}

/** The element of the page that holds it as JSON. */
export const SOURCE_ID = 'source'
