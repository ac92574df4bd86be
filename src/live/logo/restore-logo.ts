import { page } from '#draw/page'
import { comingFor } from '#live/media/on-its-way'
import { isCalledOff } from '#live/switcher/off-air'
import { onAirBefore } from '#live/windows/kept-on-air'
import { pressedByNobody } from '#state/press'
import { state } from '#state/state'
import { setLogo, setMinistryLogo, setPictureLogo, setVideoLogo, syncLogoUiState } from './choose-logo'
import { readStoredLogo } from './stored-logo'

/** A stick may be unplugged by now. */
const isOnDisk = (url: string): Promise<boolean> =>
  fetch(page.mediaAddress(url), { method: 'HEAD' }).then(
    ({ ok }) => ok,
    () => false,
  )

/** Answers whether there is a logo again: the stored one, else the church's. */
async function bringBackLogo(): Promise<boolean> {
  const {
    type,
    scene,
    url = '',
    fitMode = 'contain',
    scale,
    isTransparentBadge,
    label,
    isMuted,
  } = readStoredLogo() ?? {}
  if (type === 'preset' && scene) {
    setLogo({ type, scene, url: '', imageEl: null, videoEl: null, fitMode: 'contain', label: label || 'Preset Logo' })
    return true
  }
  if (type === 'image' && url)
    return setPictureLogo(url, { fitMode, scale, isTransparentBadge, label: label || 'Logo' })
  if (type === 'video' && (await isOnDisk(url))) {
    setVideoLogo(url, { fitMode, scale, label: label || 'Logo' }, isMuted !== false)
    return true
  }
  return state.ministryLogoDataUrl !== '' && setMinistryLogo()
}

/**
 * The desk starts on its logo, at full strength. After a crash, and where something was put on air
 * while the picture loaded, the logo is only set.
 */
export async function restoreLogo(): Promise<void> {
  if (state.logoSource.type !== 'none') return
  const start = pressedByNobody()
  if ((await bringBackLogo()) && !onAirBefore && !isCalledOff(start, 'logo') && !comingFor('logo')) {
    // Windows that are open already cut to it, too.
    Object.assign(state, { isLogoMode: true, logoModeAlpha: 1, transitionType: 'cut' })
    state.logoSource.videoEl?.play().catch(() => {})
  }
  // Nothing came, or the operator chose one meanwhile: what is stored follows.
  syncLogoUiState()
}
