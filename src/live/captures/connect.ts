/*
 * Turns a camera or a captured screen into an item of the media bank. Both ways ask the browser
 * for a stream, name the item after its first video track and hand it to one shared step, which
 * registers the stream under the item's id and puts the item first in the bank. A camera's drawn
 * card gives way to a real picture once there is one. A screen keeps its drawn card, and its item
 * leaves the bank when the capture ends.
 */
import { removeBankItems } from '#library/media/bank'
import { editBankItems, setBank } from '#library/media/bank-items'
import { markAsBack } from '#library/media/running-order-files'
import { newId } from '#model/basics/chance'
import { reasonOf } from '#model/basics/reason-of'
import { clipSettingsAtStart, type MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { openBankItem } from '../media-preview/open'
import { findInputs, inputs } from './inputs'
import { generateLiveSourceThumb, pictureOf } from './live-card'

/** A capture joins the media bank as its first item, and opens in preview. */
function addLiveSource(
  id: string,
  name: string,
  liveSubType: 'cam' | 'screen',
  stream: MediaStream,
  opens = true,
): MediaBankItem {
  const { activeMediaFolder } = state
  const item: MediaBankItem = {
    ...clipSettingsAtStart(),
    id,
    name,
    url: `live://${id}`,
    kind: 'live',
    mediaType: 'live',
    liveSubType,
    folder: activeMediaFolder === 'Todas' ? 'General' : activeMediaFolder,
    thumbDataUrl: generateLiveSourceThumb(name, liveSubType),
    duration: 0,
    audioEnabled: stream.getAudioTracks().length > 0,
  }
  // Registered before the bank changes, so that the stream can be found by its id as soon as the
  // item is there.
  state._liveMediaStreamsRegistry.set(id, stream)
  setBank([item, ...state.videoLoopsBank])
  // What was prepared with this camera before a restart shows it again.
  markAsBack([item])
  if (opens) openBankItem(item, true)
  return item
}

const labelOf = (stream: MediaStream) => stream.getVideoTracks()[0]?.label

/** A microphone is heard as it is: what helps calls spoils music. */
const asItSounds = { echoCancellation: false, noiseSuppression: false, autoGainControl: false }

/** Opens the chosen camera, capture card or network camera, with the chosen sound. */
export async function connectLiveCameraOrNdiSource(
  press: Press,
  chosen?: Pick<typeof inputs, 'camera' | 'microphone'>,
): Promise<void> {
  try {
    // This must come before the choice is read, since the search clears a chosen device that is no
    // longer there.
    if (!inputs.camera && inputs.cameras.length === 0) await findInputs()
    const { camera, microphone } = chosen ?? inputs
    // With "exact" the request fails rather than open another device; without a choice the browser
    // picks one. The size is only "ideal", so a smaller camera opens too.
    const stream = await navigator.mediaDevices.getUserMedia({
      video: { width: { ideal: 1920 }, height: { ideal: 1080 }, ...(camera && { deviceId: { exact: camera } }) },
      audio: microphone ? { deviceId: { exact: microphone }, ...asItSounds } : false,
    })
    const id = newId('live')
    addLiveSource(id, labelOf(stream) || 'Cámara / NDI en Vivo', 'cam', stream, press.by === 'operator')
    void findInputs()
    // The item is already in the bank while this waits. If no picture can be taken, the drawn card
    // stays.
    const thumbDataUrl = await pictureOf(stream).catch(() => undefined)
    if (thumbDataUrl) editBankItems(new Set([id]), { thumbDataUrl })
  } catch (error) {
    press.refuse(`No se pudo abrir la cámara / capturadora / NDI: ${reasonOf(error)}`)
  }
}

/** Lets the operator choose a screen or window. Its item goes with its capture. */
export async function connectScreenOrWindowLiveCapture(): Promise<void> {
  if (!navigator.mediaDevices?.getDisplayMedia) {
    actions.showAlert?.('Este entorno no permite capturar ventanas ni pantallas.')
    return
  }
  try {
    const stream = await navigator.mediaDevices.getDisplayMedia({
      video: { frameRate: { ideal: 60, max: 60 } },
      audio: true,
    })
    const label = labelOf(stream)
    const name = label ? `Captura · ${label}` : 'Captura de Ventana / Pantalla'
    const { id } = addLiveSource(newId('live_scr'), name, 'screen', stream)
    // Browsers send this when sharing is stopped from their own controls or the window closes, not
    // when code stops the track.
    stream.getVideoTracks()[0]?.addEventListener('ended', () => {
      removeBankItems(state.videoLoopsBank.filter((each) => each.id === id))
    })
  } catch (error) {
    const { name, message } = error as Error
    if (name === 'NotAllowedError') return
    actions.showAlert?.(`No se pudo iniciar la captura de pantalla/ventana: ${message}`)
  }
}
