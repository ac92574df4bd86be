import { reducedPicture } from '#library/reduced-picture'
import type { LogoSource } from '#model/scenes/logo-source'
import { readLogo, type StoredLogo } from '#model/scenes/read-logo'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

const KEY = 'zolvavj_saved_logo_v58'

function write(source: LogoSource, url: string): void {
  const { type, scene, fitMode, scale, isTransparentBadge, label, videoEl } = source
  const look = { fitMode, scale, isTransparentBadge, label: label || 'Logo' }
  const logo: StoredLogo = { type, scene, url, ...look, isMuted: videoEl?.muted }
  store.write({ [KEY]: JSON.stringify(logo) })
}

/** The address of a file may mean nothing after a restart, so its picture is stored. */
async function storePicture(logo: LogoSource): Promise<void> {
  const url = await reducedPicture(logo.url)
  if (state.logoSource === logo) write(logo, url)
}

/** Keeps the logo for the next start. A video that lies nowhere on the disk leaves the last one stored. */
export function storeLogo(logo: LogoSource): void {
  const { type, url } = logo
  if (type === 'none') store.remove(KEY)
  else if (type === 'preset' || url.startsWith(type === 'video' ? 'file:' : 'data:')) write(logo, url)
  else if (type === 'image') storePicture(logo).catch((error) => console.error('The logo cannot be stored:', error))
}

export const readStoredLogo = (): Partial<StoredLogo> | undefined => readLogo(readRecord(store, KEY))
