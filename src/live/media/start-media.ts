/*
 * Offers what can be done with program media under names in the shared actions, and starts the
 * work that goes on by itself. Controls for a playing clip are wrapped: they look up what is on
 * air at each call and do nothing if it is not there. Launches, stops and edits are handed over as
 * they are, apart from clearing the picture.
 */
import { addFrameJob } from '#live/frames/frame-loop'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { connectLiveCameraOrNdiSource } from '../captures/connect'
import { endCarousel } from '../carousel/run'
import { stopLiveProgramAudio } from './audio'
import { editMediaOnAir, setMediaVolumeOnAir } from './edit-on-air'
import { chooseEndAction } from './end-action'
import { stopLiveImage } from './image'
import { bringBackMedia } from './kept-media'
import { launchMediaObjectToLive, sendOpenMediaToAir } from './launch'
import { stepProgramMedia } from './step-media'
import { sendStillFrames } from './still-frames'
import { emitLiveProgramAudioSync, emitLiveProgramImageSync, emitLiveProgramVideoSync } from './tell-windows'
import {
  audioOnAir,
  type Playing,
  playOrPause,
  restartAtIn,
  scrub,
  switchLoop,
  switchSound,
  videoFileOnAir,
  videoOnAir,
} from './transport'
import { stopLiveProgramVideo } from './video'
import { loadVideoAhead } from './video-ahead'

/** Does something with what plays, if it is there. */
const doing =
  <Asked extends unknown[]>(find: typeof videoOnAir, act: (playing: Playing, ...asked: Asked) => void) =>
  (...asked: Asked): void => {
    // Looked up at the press and not when the action is offered, since the clip on air changes in
    // between. What the caller passes follows the clip: scrubProgramVideo(x) becomes
    // scrub(playing, x).
    const playing = find()
    if (playing) act(playing, ...asked)
  }

/** Everything that plays on program by name, for screens, keys, phones and cues. */
export function offerMediaActions(): void {
  // Adds to the one actions object, so whoever holds it finds these too. The check at the end
  // refuses a name or a signature that the actions do not know.
  Object.assign(actions, {
    launchMediaObjectToLive,
    sendOpenMediaToAir,
    loadVideoAhead,
    connectCamera: connectLiveCameraOrNdiSource,
    stopLiveProgramVideo,
    playOrPauseProgramVideo: doing(videoFileOnAir, playOrPause),
    restartProgramVideo: doing(videoFileOnAir, restartAtIn),
    scrubProgramVideo: doing(videoFileOnAir, scrub),
    switchProgramVideoSound: doing(videoOnAir, switchSound),
    switchProgramVideoLoop: doing(videoFileOnAir, switchLoop),
    chooseEndAction,
    stopLiveProgramAudio,
    playOrPauseProgramAudio: doing(audioOnAir, playOrPause),
    restartProgramAudio: doing(audioOnAir, restartAtIn),
    scrubProgramAudio: doing(audioOnAir, scrub),
    switchProgramAudioLoop: doing(audioOnAir, switchLoop),
    // The caller gives no press, so one of this console is made at the moment of the call.
    clearLiveImage: () => stopLiveImage(pressedHere()),
    endCarousel,
    editMediaOnAir,
    setMediaVolumeOnAir,
    emitLiveProgramVideoSync,
    emitLiveProgramImageSync,
    emitLiveProgramAudioSync,
  } satisfies Partial<typeof actions>)
}

/** Goes on with what played before a crash, and keeps the windows in step with what plays. */
export function startMedia(bankIsFilled: Promise<unknown>): void {
  // Not awaited: the frame job and the stills start at once, while the clips may still wait for
  // the bank.
  void bringBackMedia(bankIsFilled)
  addFrameJob(stepProgramMedia)
  // Starts a timer that is never cleared, so a second call would send every still twice.
  sendStillFrames()
}
