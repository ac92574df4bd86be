import { withFields } from '#model/basics/plain-data'
import {
  clipSettingsAtStart,
  type MediaClipSettings,
  type MediaFileEntry,
  type OnAirMedia,
} from '#model/media/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { editBankItems } from './bank-items'
import { rememberClips } from './clip-memory'
import { openFile } from './open-item'
import { findClip, isFileEntry, isSameClip } from './same-clip'

const names = Object.keys(clipSettingsAtStart()) as (keyof MediaClipSettings)[]

/** The settings that a record has, without those that it lacks. */
export const ownSettings = (clip: Readonly<OnAirMedia>): Partial<MediaClipSettings> =>
  Object.fromEntries(names.flatMap((name) => (clip[name] === undefined ? [] : [[name, clip[name]]])))

/** All settings of a record, with the usual ones in place of those that it lacks. */
export const settingsOf = (clip: Readonly<OnAirMedia>): MediaClipSettings => ({
  ...clipSettingsAtStart(),
  visualEnabled: clip.mediaType !== 'audio',
  ...ownSettings(clip),
})

/** When the open clip became another kind of media: else the editor would give it back what it was, or send it on air so. */
export function takeNewKind(): void {
  const open = openFile()
  if (!open) return
  state.mediaPvwTransform = { ...settingsOf(open), volume: state.mediaPvwTransform.volume }
  raise('clip')
}

/**
 * Keeps how a clip plays wherever it stands: in the bank and under its name, in the playlist and in the clip editor.
 * Other entries of the playlist take only what differs from how it was before: they may have a volume of their own.
 */
export function persistMediaClipSettingsEverywhere(
  clip: Readonly<MediaFileEntry>,
  before?: Readonly<OnAirMedia>,
): void {
  const { pinAsOverlay: _, ...settings } = ownSettings(clip)
  const item = findClip(state.videoLoopsBank, clip)
  if (item) editBankItems(new Set([item.id]), settings)
  rememberClips([{ ...(item ?? clip), ...settings }])

  const known = before && settingsOf(before)
  const heard = Object.fromEntries(
    (['loopItem', 'audioEnabled', 'volume'] as const).flatMap((name) =>
      settings[name] === undefined || settings[name] === known?.[name] ? [] : [[name, settings[name]]],
    ),
  )
  state.eventVideosPlaylist = state.eventVideosPlaylist.map((entry) =>
    isFileEntry(entry) && isSameClip(entry, clip) ? withFields(entry, heard) : entry,
  )
  const open = openFile()
  if (open && isSameClip(open, clip)) {
    const { loopItem, audioEnabled } = settings
    state.mediaPvwTransform = { ...state.mediaPvwTransform, ...ownSettings({ loopItem, audioEnabled }) }
  }
  raise('playlist', 'clip')
}
