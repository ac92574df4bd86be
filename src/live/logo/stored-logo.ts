import { reducedPicture } from '#library/reduced-picture'
import type { LogoSource } from '#model/scenes/logo-source'
import { readScene } from '#model/scenes/read-scene'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

const KEY = 'zolvavj_saved_logo_v58'

export type StoredLogo = Pick<
  LogoSource,
  'type' | 'scene' | 'url' | 'fitMode' | 'scale' | 'isTransparentBadge' | 'label'
>

function write({ type, scene, fitMode, scale, isTransparentBadge, label }: LogoSource, url: string): void {
  const logo: StoredLogo = { type, scene, url, fitMode, scale, isTransparentBadge, label: label || 'Logo' }
  store.write({ [KEY]: JSON.stringify(logo) })
}

/** The address of a file may mean nothing after a restart, so its picture is stored. */
async function storePicture(logo: LogoSource): Promise<void> {
  const url = await reducedPicture(logo.url)
  if (state.logoSource === logo) write(logo, url)
}

/** Keeps the logo for the next start. A video leaves the last one stored. */
export function storeLogo(logo: LogoSource): void {
  const { type, url } = logo
  if (type === 'none') store.remove(KEY)
  else if (type === 'preset' || (type === 'image' && url.startsWith('data:'))) write(logo, url)
  else if (type === 'image') storePicture(logo).catch((error) => console.error('The logo cannot be stored:', error))
}

export function readStoredLogo(): Partial<StoredLogo> | undefined {
  const logo = readRecord<Partial<StoredLogo>>(store, KEY)
  return logo && { ...logo, scene: readScene(logo.scene) ?? null }
}
