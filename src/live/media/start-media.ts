import { addFrameJob } from '#live/frames/frame-loop'
import { clearLiveImage } from '#live/switcher/stop-media'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { stopLiveProgramAudio } from './audio'
import { editMediaOnAir, setMediaVolumeOnAir } from './edit-on-air'
import { bringBackMedia } from './kept-media'
import { launchMediaObjectToLive, sendOpenMediaToAir } from './launch'
import { stepProgramMedia } from './step-media'
import { sendStillFrames } from './still-frames'
import { emitLiveProgramAudioSync, emitLiveProgramImageSync, emitLiveProgramVideoSync } from './tell-windows'
import { playOrPause, restartAtIn, videoFileOnAir } from './transport'
import { stopLiveProgramVideo } from './video'

type Act = (playing: NonNullable<ReturnType<typeof videoFileOnAir>>) => void

const withVideoFile = (act: Act) => () => {
  const playing = videoFileOnAir()
  if (playing) act(playing)
}

/** Everything that plays on program by name, for screens, keys, phones and cues. */
export function offerMediaActions(): void {
  Object.assign(actions, {
    launchMediaObjectToLive,
    sendOpenMediaToAir,
    stopLiveProgramVideo,
    playOrPauseProgramVideo: withVideoFile(playOrPause),
    restartProgramVideo: withVideoFile(restartAtIn),
    stopLiveProgramAudio,
    clearLiveImage,
    editMediaOnAir,
    setMediaVolumeOnAir,
    emitLiveProgramVideoSync,
    emitLiveProgramImageSync,
    emitLiveProgramAudioSync,
  } satisfies Partial<typeof actions>)
}

/** Goes on with what played before a crash, and keeps the windows in step with what plays. */
export function startMedia(bankIsFilled: Promise<unknown>): void {
  void bringBackMedia(bankIsFilled)
  addFrameJob(stepProgramMedia)
  if (!state.IS_COMPANION_CONTROL_WIN) sendStillFrames()
}
