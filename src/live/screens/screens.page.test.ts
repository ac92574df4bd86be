/*
 * Runs the edits of screens, buses and layouts, and both kinds of backup file, against the real
 * `state` and `store`. Each test starts from the default outputs with two screens, one on LED and
 * one on LATERALES. The tests then look at what is in `state`, what `loadOutputs` reads back from
 * the store, and what another window has heard. Files go through real JSON, so an import gets what
 * a file on disk would give it.
 */
import { beforeEach, expect, test } from 'vitest'
import type { StateUpdate } from '#model/desk/messages'
import type { ScenePreset } from '#model/scenes/scene'
import type { OutputScreen } from '#model/screens/output-records'
import { actions } from '#state/actions'
import { loadOutputs } from '#state/load-outputs'
import { state } from '#state/state'
import { store } from '#state/store'
import { heard, heardTypes } from '#testing/other-window'
import { storing } from '#testing/storing'
import { addBus, deleteBus, renameBus, toggleBus } from './buses'
import { addScreen, deleteScreen, editScreen, setMaster, setMasterSize, setScreens } from './edit-screens'
import { applyOutputLayoutPreset, deleteLayout, isMappingKept, saveAsNewLayout, updateActiveLayout } from './layouts'
import { importCompleteOutputsBackup, outputsBackup } from './outputs-backup'
import { importStudioFile, leavesSomeOut, NothingToImport, studioFile } from './studio-file'

const screen = (id: string, tag = 'LED'): OutputScreen => ({ id, name: id, tag, x: 0, y: 0, w: 0.5, h: 1 })

// `setMasterSize` calls this action only if it is there: without this line it would silently do
// nothing, and the sizes expected below would never come.
actions.setMaster = setMaster

beforeEach(() => {
  // `storing({})` holds nothing, so `loadOutputs` answers its defaults and no test inherits the
  // buses or layouts of the one before.
  Object.assign(state, loadOutputs(storing({})), { masterWidth: 1920, masterHeight: 1080 })
  setScreens([screen('wall'), screen('left', 'LATERALES')])
})

/**
 * Earlier edits have left messages in `heard` too, so the last STATE_UPDATE counts; without one
 * the answer is undefined.
 */
const toldNow = async () => {
  await heardTypes()
  return heard.findLast((message): message is StateUpdate => message.type === 'STATE_UPDATE')
}

test('an edit is stored and told, and layouts keep what they had until they are updated', async () => {
  applyOutputLayoutPreset('outlay_dual_edgeblend')
  expect((await toldNow())?.masterWidth).toBe(3240)
  editScreen('scr_1', { name: '<b>Muro</b>' })
  expect((await toldNow())?.screens[0]?.name).toBe('<b>Muro</b>')
  expect(loadOutputs(store).screens[0]?.name).toBe('<b>Muro</b>')

  // `applyOutputLayoutPreset` puts a clone in use, so the new name never reached the layout, and
  // applying it again brings the old one back.
  applyOutputLayoutPreset('outlay_dual_edgeblend')
  expect(state.screens[0]?.name).toContain('Proyector')
  setMasterSize(1280, 720)
  // 640 of 1280 and 360 of 720 pixels make the w and h of 0.5 that are expected at the end.
  addScreen(640, 360)
  expect(isMappingKept()).toBe(false)
  expect(await updateActiveLayout()).toBe(true)
  expect(isMappingKept()).toBe(true)
  // A detour over another layout shows that the size and the third screen come from the updated
  // layout, not from what was still in use.
  applyOutputLayoutPreset('outlay_dual_side')
  applyOutputLayoutPreset('outlay_dual_edgeblend')
  expect(state).toMatchObject({ masterWidth: 1280, screens: [{}, {}, { w: 0.5, h: 0.5 }] })
})

test('after the active layout the first one is in use, and the last one stays', async () => {
  await saveAsNewLayout('Culto')
  expect(state.screens[0]?.id).toBe('wall')
  // The new layout became the active one when it was saved, so deleting it puts the first of the
  // others in use, with its single screen of full width.
  deleteLayout(state.activeOutputLayoutId)
  expect(state).toMatchObject({ activeOutputLayoutId: 'outlay_single_full', screens: [{ w: 1 }] })
  // The loop walks the list as it was at the start, because each deletion puts a new array in
  // `state`. On its last round only that layout is left, and `deleteLayout` returns without a
  // change.
  for (const { id } of state.outputLayoutPresets) deleteLayout(id)
  expect(state.outputLayoutPresets).toHaveLength(1)
})

test('a bus takes its screens and its mute along, and one alone is never muted', () => {
  toggleBus('program', 'LATERALES')
  renameBus('LATERALES', 'LOBBY')
  expect(state.busRouting.program).toMatchObject({ LED: true, LOBBY: false })
  expect(state.screens[1]?.tag).toBe('LOBBY')
  renameBus('LED', 'MURO')
  expect(state.screens[0]?.tag).toBe('MURO')

  // LOBBY is there already, so this must neither double the bus nor lift its mute.
  addBus('LOBBY')
  expect(state.SCREEN_TAGS).toEqual(['MURO', 'LOBBY', 'STAGE', 'STREAM'])
  deleteBus('MURO')
  expect(state.screens.map(({ tag }) => tag)).toEqual(['LOBBY', 'LOBBY'])
  // The wall has moved to LOBBY, the first bus left. That makes LOBBY the only one with screens,
  // and `withSoleBusOn` lifts the mute that it brought along.
  expect(state.busRouting.program.LOBBY).toBe(true)
  // The toggle writes false, and the same rule turns it back to true before it is saved.
  toggleBus('program', 'LOBBY')
  expect(state.busRouting.program.LOBBY).toBe(true)
})

test('without screens the outputs show the whole picture, whatever was muted', () => {
  toggleBus('program', 'LED')
  expect(state.busRouting.program.LED).toBe(false)
  // Each deletion goes through `setScreens`, which checks the routing again; no one toggles LED
  // back on here.
  deleteScreen('wall')
  deleteScreen('left')
  expect(state.busRouting.program.LED).toBe(true)
})

const contentOf = async (file: File) => JSON.parse(await file.text())

test('another machine gets all about the outputs from a file', async () => {
  toggleBus('overlays', 'LATERALES')
  setMasterSize(2560, 720)
  // An empty list in the file has to clear the default guides, which come back with the reset
  // below.
  state.setupGuides = []
  const backup = await contentOf(outputsBackup())
  const before = { ...loadOutputs(store), setupGuides: state.setupGuides, outputColor: state.outputColor }

  Object.assign(state, loadOutputs(storing({})), { masterWidth: 1920, masterHeight: 1080 })
  expect(await importCompleteOutputsBackup(backup)).toBe(true)
  expect(state).toMatchObject({ masterWidth: 2560, masterHeight: 720, setupGuides: [], selectedScreenId: 'wall' })
  expect(loadOutputs(store).busRouting).toEqual(before.busRouting)
  expect(loadOutputs(store).screens).toEqual(before.screens)
})

test('a file that would leave the hall black changes nothing', async () => {
  const { screens, outputLayoutPresets, busRouting, masterWidth, secondaryOutputsConfig } = state
  const backup = await contentOf(outputsBackup())
  // The unreadable screen makes `readScreens` throw before the empty routing is taken over.
  await expect(importCompleteOutputsBackup({ ...backup, busRouting: {}, screens: [null] })).rejects.toThrow()
  await expect(
    importStudioFile({ presets: [], screens: [], outputLayoutPresets: [{ id: 'a', screens: [{}] }] }),
  ).rejects.toThrow()
  // An empty library is no error in itself, but with no scenes, layouts or rules beside it there
  // is nothing to take over.
  await expect(importStudioFile({ songsDb: [] })).rejects.toThrow(NothingToImport)
  expect(state).toMatchObject({ screens, outputLayoutPresets, busRouting })

  // Here the screens are readable, so the import goes through, and each unusable value alone falls
  // back: the width stays, 45 is none of the allowed rates, and the empty profiles are passed
  // over.
  await importCompleteOutputsBackup({ screens, masterWidth: -5, targetFPS: 45, secondaryOutputsConfig: {} })
  expect(state).toMatchObject({ masterWidth, targetFPS: 30, secondaryOutputsConfig })

  const [wall] = screens
  // A readable screen with odd fields is mended rather than refused: the tag 7 becomes text, and
  // the null fields fall away.
  await importCompleteOutputsBackup({ screens: [{ ...wall, tag: 7, outScaleX: null, enabledLayers: null }] })
  expect(state.screens).toEqual([{ ...wall, tag: '7' }])
})

test('songs and setlists of a whole studio come back to a desk without any, and leave those of another alone', async () => {
  const song = { id: 's1', title: 'Castillo fuerte', slides: [] }
  const event = { id: 'ev_2', name: 'Domingo', date: '', time: '', items: [], worshipPlaylist: [] }
  const worshipPlaylist = [{ id: 'wp_1', type: 'song', refId: 's1', title: 'Castillo fuerte' }]
  // The event itself has an empty playlist. `studioFile` first saves the current one into the
  // active event, which is how it gets into the file and back.
  Object.assign(state, { songsDb: [song], freeTextsDb: [], events: [event], activeEventId: event.id, worshipPlaylist })
  const file = await contentOf(studioFile())
  Object.assign(state, { songsDb: [], events: [], activeEventId: '', worshipPlaylist: [] })
  expect(leavesSomeOut(file)).toBe(false)
  expect(await importStudioFile(file)).toBe(true)
  expect(state).toMatchObject({
    ...{ songsDb: [song], freeTextsDb: [], worshipPlaylist },
    ...{ events: [{ id: event.id }], activeEventId: event.id },
  })

  // The same id with another title: the desk now has a song of its own, so the one in the file
  // must stay out.
  state.songsDb = [{ ...song, title: 'Firme castillo' }]
  expect(leavesSomeOut(file)).toBe(true)
  await importStudioFile(file)
  expect(state.songsDb.map(({ title }) => title)).toEqual(['Firme castillo'])
})

test('the scenes, layouts and rules of a whole studio come back', async () => {
  const { presets } = state
  const file = await contentOf(studioFile())
  state.presets = presets.slice(0, 2)
  state.extAutomationRules = []
  expect(await importStudioFile(file)).toBe(true)
  expect(state.presets.map(({ id }) => id)).toEqual(presets.map(({ id }) => id))
  expect(state.extAutomationRules).toEqual(file.extAutomationRules)
})

test('on another computer the screens come with their layout and its picture, and the scenes with their folders', async () => {
  applyOutputLayoutPreset('outlay_dual_edgeblend')
  const { presets, folders } = state
  // `with` copies the list, so `presets` still holds the scene in its old folder when the desk is
  // reset below.
  state.presets = presets.with(-1, { ...(presets.at(-1) as ScenePreset), folder: 'Domingo' })
  const file = await contentOf(studioFile())
  applyOutputLayoutPreset('outlay_single_full')
  Object.assign(state, { presets, folders })
  await importStudioFile(file)
  expect(state).toMatchObject({
    activeOutputLayoutId: 'outlay_dual_edgeblend',
    masterWidth: 3240,
    screens: file.screens,
  })
  // The import takes folder names from the scenes, and adds the one that the desk lacks behind
  // those it has.
  expect(state.folders).toEqual([...folders, 'Domingo'])
})
