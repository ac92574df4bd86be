import { seek } from '#draw/looping-video'
import { setBank } from '#library/media/bank-items'
import { persistMediaClipSettingsEverywhere } from '#library/media/clip-settings'
import { openFile } from '#library/media/open-item'
import { clamp } from '#model/basics/arithmetic'
import { mapChanged } from '#model/basics/plain-data'
import { knownLength } from '#model/media/clip-times'
import type { MediaClipSettings, MediaFileEntry } from '#model/media/media-records'
import { keepMarksApart, type TrimMark } from '#model/media/trim-marks'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { applyTransformToPreviewVideoEl, previewPlayer } from './player'

/** Changes the record that is open, in the bank or in the playlist, and answers the new one. */
function changeOpenFile(changes: Partial<MediaFileEntry>): MediaFileEntry | undefined {
  const before = openFile()
  if (!before) return undefined
  const clip = { ...before, ...changes }
  const replaced = <E>(list: E[]) => mapChanged(list, (each) => (each === before ? (clip as E) : each))
  setBank(replaced(state.videoLoopsBank))
  state.eventVideosPlaylist = replaced(state.eventVideosPlaylist)
  return clip
}

/** Puts the settings of the editor on the record that is open, and keeps them. */
export function keepClipSettings(): void {
  const before = openFile()
  const clip = changeOpenFile(state.mediaPvwTransform)
  if (clip) persistMediaClipSettingsEverywhere(clip, before)
}

// Its thumbnail may still be to come, and with it its length.
previewPlayer.addEventListener('loadedmetadata', () => {
  const duration = knownLength(previewPlayer.duration)
  const open = openFile()
  if (duration === open?.duration && !open.isUnreadable) return
  changeOpenFile({ duration, isUnreadable: false })
  raise('playlist')
})

/** Changes how the open clip stands and plays: in preview, wherever it is kept, and on air if it is there. */
export function editClip(changes: Partial<MediaClipSettings>, moved?: TrimMark): void {
  const settings = { ...state.mediaPvwTransform, ...changes }
  state.mediaPvwTransform = { ...settings, ...keepMarksApart(settings, moved) }
  applyTransformToPreviewVideoEl()
  keepClipSettings()
  const clip = openFile()
  const { trimIn, trimOut } = state.mediaPvwTransform
  if (clip) actions.editMediaOnAir?.(clip.url, moved ? { trimIn, trimOut } : changes)
  raise('clip')
}

/** Moves a mark and shows the picture there. */
export function moveMark(mark: TrimMark, fraction: number): void {
  editClip({ [mark]: mark === 'trimIn' ? clamp(fraction, 0, 0.95) : clamp(fraction, 0.05, 1) }, mark)
  const duration = knownLength(previewPlayer.duration)
  if (duration > 0) seek(previewPlayer, clamp(state.mediaPvwTransform[mark] * duration, 0, duration - 0.05))
}

/** Also changes how loud it is on air, whatever plays there. The clip keeps it with its next change or when it is saved. */
export function setPreviewVolume(volume: number): void {
  state.mediaPvwTransform = { ...state.mediaPvwTransform, volume }
  previewPlayer.volume = volume
  actions.setMediaVolumeOnAir?.(volume)
  raise('clip')
}
