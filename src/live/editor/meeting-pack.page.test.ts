/*
 * Runs the meeting pack generator against the shared state and store, then checks what it leaves
 * in the catalogue, folders, setlists, logo, preview and editor. Each test starts from one scene
 * and one setlist, so whatever else turns up came from the pack. The last test calls the model
 * function directly, as only the layers matter there.
 */
import { beforeEach, expect, test } from 'vitest'
import { addEvent } from '#library/setlists/setlists'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import { type MeetingPackOptions, meetingPack } from '#model/scenes/meeting-pack'
import type { WorshipPlaylistEntry } from '#model/songs/worship-records'
import { loadState } from '#state/load-state'
import { state } from '#state/state'
import { store } from '#state/store'
import { generateMeetingPack } from './meeting-pack'

/**
 * Five switches give six scenes, because the backgrounds alone make two, 03A and 03B.
 */
const all: MeetingPackOptions = {
  eventName: 'Vigilia',
  look: 'aurora',
  hasCountdown: true,
  hasBackgrounds: true,
  hasWelcome: true,
  hasOffering: true,
  hasClosing: true,
  hasLogo: true,
  countdownText: 'FALTAN',
  countdownSec: 600,
  welcomeText: 'PASEN',
  welcomeDetail: 'Hay lugar',
  offeringText: 'OFRENDA',
  offeringAlias: 'ALIAS',
  closingText: 'CHAU',
  closingDetail: 'Hasta el domingo',
}
const onlyLogo = {
  ...all,
  hasCountdown: false,
  hasBackgrounds: false,
  hasWelcome: false,
  hasOffering: false,
  hasClosing: false,
}
const song = { type: 'song', refId: 's', title: 'Amanecer' } as WorshipPlaylistEntry

// The state outlives a test, so all that a pack touches is set back. The setlist is added after
// the list was emptied, which leaves it the only one.
beforeEach(() => {
  const scene = { id: 'mine', name: 'Mía', layers: [createBaseSolidLayer()] }
  Object.assign(state, {
    presets: [scene],
    folders: ['General'],
    events: [],
    logoSource: noLogo(),
    worshipPlaylist: [],
  })
  Object.assign(state, { previewScene: scene, editorScene: scene })
  addEvent('Domingo')
})

const names = () => state.presets.map(({ name }) => name)

test('one click gives folder, scenes, setlist and logo, and the first scene waits', async () => {
  state.worshipPlaylist = [song]
  expect(await generateMeetingPack(all)).toEqual({ count: 6, isKept: true })
  const inOrder = [
    '01 · Cuenta Regresiva (5 min)',
    '02 · Placa Bienvenidos',
    '03A · Adoración Fondo Suave',
    '03B · Adoración Coro Intenso',
    '04 · Diezmos y Ofrendas (QR)',
    '05 · Placa de Cierre',
  ]
  // The last scene handed over stands first: the six come out reversed, with the logo loop, passed
  // after them, in front.
  expect(names()).toEqual(['00 · Loop Logo Iglesia', ...inOrder.toReversed(), 'Mía'])
  const [pack, before] = loadState(store).events
  expect(pack).toMatchObject({ name: 'Vigilia', items: inOrder.map((name) => ({ name })) })
  // The song stays with the earlier setlist because the playlists are saved into it before the new
  // one is added.
  expect(before).toMatchObject({ name: 'Domingo', worshipPlaylist: [song] })
  expect([state.activeEventId, state.activeFolder]).toEqual([pack?.id, 'Vigilia'])
  expect([state.previewScene.name, state.editorScene.name]).toEqual([inOrder[0], inOrder[0]])
  expect(state.logoSource).toMatchObject({ type: 'preset', scene: { name: '00 · Loop Logo Iglesia' } })
})

test('the logo alone leaves preview and editor, and a second pack shares the folder', async () => {
  await generateMeetingPack(onlyLogo)
  // The logo loop is not counted, and without a first scene nothing is prepared or opened.
  expect(await generateMeetingPack(onlyLogo)).toMatchObject({ count: 0 })
  expect([state.previewScene.name, state.editorScene.name]).toEqual(['Mía', 'Mía'])
  expect(state.folders).toEqual(['General', 'Vigilia'])
  // Folders are shared by name, setlists are not.
  expect(state.events.map(({ name }) => name)).toEqual(['Vigilia', 'Vigilia', 'Domingo'])
})

test("the church's logo is kept in each scene, so that every window has it", () => {
  const { scenes, logoLoop } = meetingPack(all, { small: 'data:small', large: 'data:large' })
  expect(scenes.map(({ layers }) => layers.at(-1)?.pngDataUrl)).toEqual(Array(6).fill('data:small'))
  expect(logoLoop?.layers.at(-1)).toMatchObject({ pngDataUrl: 'data:large', scale: 0.95 })
})
