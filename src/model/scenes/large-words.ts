import type { ScenePreset } from './scene'

/** Whether lyrics over this scene would stand in other words. */
export const hasLargeWords = ({ layers }: Readonly<ScenePreset>): boolean =>
  layers.some(({ type }) => type === 'gen_jesus' || type === 'placa_text')
