import { seek } from '#draw/looping-video'
import { page } from '#draw/page'
import { patient } from '#draw/patient-player'
import { clipTimes, knownLength } from '#model/media/clip-times'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { applySettings, isOver } from '../media/clip-player'
import { cueSound } from '../media/sound-way'

const createPlayer = () =>
  Object.assign(patient(document.createElement('video')), { playsInline: true, disablePictureInPicture: true })

/** Plays the clip or track that the operator alone sees and hears. */
export const previewPlayer = createPlayer()
/** The same for a camera or screen, which can't be stopped or wound. */
export const previewCamera = createPlayer()

/** The stored address of the file in the player. */
let loaded = ''

export const hasFile = (): boolean => loaded !== ''

export function play(): void {
  cueSound.lead(previewPlayer)
  previewPlayer.play().catch(() => {})
}

/** Opens a file at its In mark; one that is open stays where it is. One that failed may be back. */
export function loadFile(url: string): void {
  if (url === loaded && !previewPlayer.error) return
  loaded = url
  if (url) {
    previewPlayer.src = page.mediaAddress(url)
  } else {
    previewPlayer.removeAttribute('src')
    previewPlayer.load()
  }
}

export function showCamera(stream: MediaStream | null): void {
  previewCamera.srcObject = stream
  if (!stream) return
  cueSound.lead(previewCamera)
  previewCamera.play().catch(() => {})
}

export const previewTimes = () => clipTimes(previewPlayer, state.mediaPvwTransform)

/** Gives the player the settings of the clip editor. */
export function applyTransformToPreviewVideoEl(): void {
  previewPlayer.loop = state.mediaPvwTransform.loopItem
  for (const player of [previewPlayer, previewCamera]) applySettings(player, state.mediaPvwTransform)
}

on('clip', applyTransformToPreviewVideoEl)

previewPlayer.addEventListener('loadedmetadata', () => seek(previewPlayer, previewTimes().from))

/** An Out mark at the very end is none: the clip ends, or starts over, by itself. */
function stopAtOut(): void {
  const { trimOut, loopItem } = state.mediaPvwTransform
  const { from, remaining } = previewTimes()
  const isAtOut = knownLength(previewPlayer.duration) > 0 && trimOut < 0.995 && remaining === 0
  if (!isAtOut || previewPlayer.paused) return
  if (loopItem) seek(previewPlayer, from)
  else previewPlayer.pause()
}
previewPlayer.addEventListener('timeupdate', stopAtOut)

for (const event of ['loadedmetadata', 'timeupdate', 'play', 'pause', 'error', 'emptied']) {
  previewPlayer.addEventListener(event, () => raise('clip'))
}

/** Plays or pauses, and starts over a clip that is over; a picture or a camera has nothing to pause. */
export function playOrPausePreview(): void {
  if (!hasFile()) return
  if (!previewPlayer.paused) previewPlayer.pause()
  else if (isOver(previewPlayer, state.mediaPvwTransform)) restartPreview()
  else play()
}

export function stopPreview(): void {
  previewPlayer.pause()
  previewCamera.pause()
  if (hasFile()) seek(previewPlayer, previewTimes().from)
}

export function restartPreview(): void {
  if (!hasFile()) return
  seek(previewPlayer, previewTimes().from)
  play()
}

/** Goes to a part of the whole file, 0 to 100. */
export function scrubPreview(percent: number): void {
  seek(previewPlayer, (percent / 100) * knownLength(previewPlayer.duration))
}
