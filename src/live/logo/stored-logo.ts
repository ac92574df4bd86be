import type { LogoSource } from '#model/logo-source'
import { readScene } from '#model/read-scene'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

const KEY = 'zolvavj_saved_logo_v58'

export type StoredLogo = Pick<LogoSource, 'type' | 'scene' | 'url' | 'fitMode' | 'isTransparentBadge' | 'label'>

/** Keeps a logo that is there after a restart: a scene, or a picture that carries itself. Others leave the last one stored. */
export function storeLogo({ type, scene, url, fitMode, isTransparentBadge, label }: LogoSource): void {
  if (type === 'none') {
    store.remove(KEY)
  } else if (type === 'preset' || (type === 'image' && url.startsWith('data:'))) {
    const logo: StoredLogo = { type, scene, url, fitMode, isTransparentBadge, label: label || 'Logo' }
    store.write({ [KEY]: JSON.stringify(logo) })
  }
}

export function readStoredLogo(): Partial<StoredLogo> | undefined {
  const logo = readRecord<Partial<StoredLogo>>(store, KEY)
  return logo && { ...logo, scene: readScene(logo.scene) ?? null }
}
