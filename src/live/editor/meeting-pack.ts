import { addFolders } from '#library/scenes/folders'
import { putPresets } from '#library/scenes/presets'
import { savePlaylistsSnapshotIntoCurrentEvent } from '#library/setlists/playlists'
import { addEvent, editActiveEvent } from '#library/setlists/setlists'
import { setLogo } from '#live/logo/choose-logo'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { newId } from '#model/basics/chance'
import { cloneScene } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import { type MeetingPackOptions, meetingPack, type PackLogo } from '#model/scenes/meeting-pack'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { openScene } from './edit-scene'

interface Generated {
  count: number
  isKept: boolean
}

/**
 * Makes all that a meeting needs: its folder with the scenes, a setlist of them, and the logo. The first scene waits in
 * preview and in the editor; what is on air stays there.
 */
export async function generateMeetingPack(options: MeetingPackOptions, church?: PackLogo): Promise<Generated> {
  const { eventName } = options
  const { scenes, logoLoop } = meetingPack(options, church)
  addFolders([eventName])
  const scenesAreKept = putPresets([...scenes, ...(logoLoop ? [logoLoop] : [])])

  savePlaylistsSnapshotIntoCurrentEvent()
  addEvent(eventName)
  editActiveEvent({ items: scenes.map(({ id, name }) => ({ id: newId('evi'), presetId: id, name })) })
  state.activeFolder = eventName
  raise('catalogue')
  const setlistIsKept = save('events')

  // The main console chooses what covers the hall.
  if (logoLoop && !state.IS_COMPANION_CONTROL_WIN) {
    setLogo({ ...noLogo(), type: 'preset', scene: cloneScene(logoLoop), label: logoLoop.name })
  }
  const [first] = scenes
  if (first) {
    preparePresetInPreview(first.id)
    openScene(state.previewScene)
  }
  return { count: scenes.length, isKept: (await scenesAreKept) && (await setlistIsKept) }
}
