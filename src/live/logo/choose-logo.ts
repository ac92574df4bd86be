import { loopingVideo } from '#draw/looping-video'
import { readyPicture } from '#draw/pictures'
import { addMediaBankItems } from '#library/media/bank'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { keepPicked } from '#library/media/picked-files'
import { reducedPicture } from '#library/reduced-picture'
import { broadcastState } from '#live/windows/live-sync'
import { or } from '#model/basics/arithmetic'
import { newestOnly } from '#model/basics/newest'
import type { MediaBankItem } from '#model/media/media-records'
import { cloneScene } from '#model/scenes/layer-factory'
import { type LogoSource, noLogo } from '#model/scenes/logo-source'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { storeLogo } from './stored-logo'

type Named = Pick<LogoSource, 'label'> & Partial<LogoSource>

/** A picture that loads slowly never takes the place of a newer choice. */
const choose = newestOnly()

/** Brings windows, screens and the store in line with the logo. Without one, logo mode ends. */
export function syncLogoUiState(): void {
  if (state.logoSource.type === 'none') state.isLogoMode = false
  storeLogo(state.logoSource)
  raise('logo')
  broadcastState()
}

export function setLogo(logo: LogoSource): void {
  choose()
  state.logoSource.videoEl?.pause()
  state.logoSource = logo
  syncLogoUiState()
}

export const clearLogo = (): void => setLogo(noLogo())

/** A picture becomes the logo once it has arrived; one that can't be loaded changes nothing. Answers whether it did. */
export async function setPictureLogo(address: string, logo: Named): Promise<boolean> {
  const isNewest = choose()
  // The address of a picked file ends with this window: after a breakdown the hall would be black.
  const url = address.startsWith('blob:') ? await reducedPicture(address).catch(() => '') : address
  const imageEl = await readyPicture(url).catch(() => undefined)
  if (!imageEl || !isNewest()) return false
  setLogo({ ...noLogo(), ...logo, type: 'image', url, imageEl })
  return true
}

export function setVideoLogo(url: string, logo: Named, isMuted: boolean): void {
  const videoEl = Object.assign(loopingVideo(url), { muted: isMuted, preload: 'auto' })
  if (state.isLogoMode) videoEl.play().catch(() => {})
  setLogo({ ...noLogo(), ...logo, type: 'video', url, videoEl })
}

/** What is prepared: in the media tab the clip or picture that is open there, else the scene. */
export function setPreparedLogo(): void {
  const open = state.homeCenterSubTab === 'media' ? getCurrentlyEditedMediaObject() : undefined
  if (open?.mediaType === 'image' || open?.mediaType === 'video') assignMediaBankItemAsLogo(open)
  else setSceneLogo()
}

function setSceneLogo(): void {
  const scene = cloneScene(state.previewScene)
  setLogo({ ...noLogo(), type: 'preset', scene, label: `🌌 ${scene.name || 'Preset Previo'}` })
}

/** The church's own logo, small in the middle of a dark frame. */
export const setMinistryLogo = (): Promise<boolean> =>
  setPictureLogo(state.ministryLogoDataUrl, {
    isTransparentBadge: true,
    label: or(state.ministryInfo.churchName, 'Logo Iglesia'),
  })

export function assignMediaBankItemAsLogo(item?: MediaBankItem): void {
  if (!item) return
  const { id: bankItemId, name, url, mediaType, fitMode = 'contain', scale = 1, audioEnabled } = item
  const logo = { bankItemId, fitMode, scale }
  if (mediaType === 'image') void setPictureLogo(url, { ...logo, label: `🖼 ${name}` })
  else setVideoLogo(url, { ...logo, label: `🎬 ${name}` }, audioEnabled === false)
}

/** A file from this computer joins the media bank, unless it is there already. */
export async function uploadLogo(file: File): Promise<void> {
  const [picked] = await keepPicked([file], 'loop', 'Logos')
  if (!picked) return
  const [added] = addMediaBankItems([picked])
  assignMediaBankItemAsLogo(added ?? state.videoLoopsBank.find(({ url }) => url === picked.url))
}
