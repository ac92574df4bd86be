import { amount, flag, oneOf, recordOf, text, word } from '#model/basics/sound'
import type { LogoSource } from './logo-source'
import { readScene } from './read-scene'

/** What is stored of a logo: its picture or player is loaded anew. */
export type StoredLogo = Pick<
  LogoSource,
  'type' | 'scene' | 'url' | 'fitMode' | 'scale' | 'isTransparentBadge' | 'label'
> & { isMuted?: boolean }

export const readLogo = recordOf<Partial<StoredLogo>>({
  type: oneOf('none', 'preset', 'image', 'video'),
  scene: (scene) => readScene(scene) ?? null,
  url: text,
  fitMode: word,
  scale: amount(0, 10),
  isTransparentBadge: flag,
  label: text,
  isMuted: flag,
})
