/*
 * Checks that a saved overlay, a changed or deleted text style and a deleted small-window place
 * reach the output windows in a single SHOWN_UPDATE. Each case runs the real editing function on
 * the shared state, waits until the other window has heard, and compares the message with the
 * state as it stands then.
 */
import { beforeEach, expect, test } from 'vitest'
import { openScene } from '#live/editor/edit-scene'
import { saveScene } from '#live/editor/save-scene'
import { deletePipTemplate, savePipTemplate } from '#live/stream/pip-templates'
import { createStyle, deleteStyle, editStyle } from '#live/worship/edit-styles'
import type { LiveSyncMessage, StateUpdate } from '#model/desk/messages'
import { newOverlay } from '#model/scenes/overlay-plate'
import { state } from '#state/state'
import { heardTypes, otherWindow } from '#testing/other-window'

const overlay = newOverlay([])
/** What output windows are told. */
const shown: LiveSyncMessage[] = []
// The whole snapshot crosses the channel too, as STATE_UPDATE, so the type is tested before a
// message is counted.
otherWindow.addEventListener('message', ({ data }) => data.type === 'SHOWN_UPDATE' && shown.push(data))

beforeEach(async () => {
  Object.assign(state, { presets: [overlay], activeOverlayIds: [overlay.id] })
  createStyle()
  savePipTemplate('Esquina')
  await heardTypes()
  // Emptied after the wait, or the messages of the preparation would count as news of the case.
  shown.length = 0
})

test.each<[string, () => unknown, keyof StateUpdate & keyof typeof state]>([
  [
    'an overlay that is saved in the scene editor',
    () => {
      openScene({ ...overlay, name: 'Otro' })
      saveScene()
    },
    'presets',
  ],
  [
    'a text style that is changed',
    () => editStyle(state.worshipThemes[0]?.id ?? '', { font: 'Lora' }),
    'worshipThemes',
  ],
  ['a text style that is deleted', () => deleteStyle(state.worshipThemes.at(-1)?.id ?? ''), 'worshipThemes'],
  [
    'a place of the small window that is deleted',
    () => deletePipTemplate(state.streamPipTemplates.at(-1)?.id ?? ''),
    'streamPipTemplates',
  ],
])('all windows hear at once, in one message, of %s', async (_, change, field) => {
  const before = state[field]
  change()
  // Fails for a change made in place as well: before would then be the same array.
  expect(state[field]).not.toEqual(before)
  await heardTypes()
  // The arrays must match in length, so a second message fails the case.
  expect(shown).toMatchObject([{ [field]: JSON.parse(JSON.stringify(state[field])) }])
})
