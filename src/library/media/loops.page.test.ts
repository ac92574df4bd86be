import { beforeEach, expect, test, vi } from 'vitest'
import type { MediaFile, MorvaneDesktop } from '#model/bridge'
import { state } from '#state/state'
import { recordTestClip } from '#testing/test-clip'
import { addMediaBankItem } from './bank'
import { rememberedClip, saveMediaLoopMetaEntry } from './clip-memory'
import { reloadMediaFolders } from './import-files'
import { importLoopsFolder } from './import-loops'

const clip = await recordTestClip()
/**
 * Taken before a test adds scenes, so that each test can start from the same catalogue.
 */
const start = state.presets
const loopScenes = () => state.presets.filter(({ isMediaLoopPreset }) => isMediaLoopPreset)

const file = (name: string, url: string): MediaFile => ({ name, url, mediaType: 'video', folder: 'Disco' })
/**
 * The second address holds no playable video, so only the first loop can be expected to get a
 * picture.
 */
const files = [file('ola.mp4', clip), file('rota.mp4', 'data:video/mp4,none')]

beforeEach(() => {
  Object.assign(state, { presets: start, videoLoopsBank: [], folders: ['Todos', 'General'] })
  window.morvaneDesktop = {
    pickMediaFolder: async () => ({ ok: true, folderPath: '/Disco', files }),
    loadSavedMediaFolders: async () => ({ loops: files, videos: [], images: [], audio: [] }),
  } as Partial<MorvaneDesktop> as MorvaneDesktop
})

test('a folder of loops has one scene each, however often the desk starts, in the folder that the operator chose', async () => {
  // The import answers the scene of the last file, rota, and new scenes are put in front in
  // reverse, so it stands first.
  expect(await importLoopsFolder()).toBe(loopScenes().at(0)?.id)
  expect(loopScenes().map(({ name }) => name)).toEqual(['🔁 rota', '🔁 ola'])
  // The picture is drawn after the import has returned, hence the wait.
  await vi.waitFor(
    () => expect(loopScenes().find(({ name }) => name === '🔁 ola')?.thumbDataUrl).toMatch(/^data:image/),
    8000,
  )

  const [, wave] = loopScenes()
  const item = state.videoLoopsBank.find(({ name }) => name === 'ola')
  if (item) saveMediaLoopMetaEntry({ ...item, folder: 'Domingo' })
  // An empty bank with the scenes still there is what a restart looks like.
  state.videoLoopsBank = []
  await reloadMediaFolders()
  expect(loopScenes()).toHaveLength(2)
  // The same id proves that the old scene was found again and not replaced by a new one.
  expect(loopScenes()[1]).toMatchObject({ id: wave?.id, folder: 'Domingo' })
})

test('a song and a video of one name keep settings of their own', () => {
  const video = addMediaBankItem({ name: 'Intro.mp4', url: 'file:///Intro.mp4', kind: 'media' })
  const song = addMediaBankItem({ name: 'Intro.mp3', url: 'file:///Intro.mp3' })
  if (video) saveMediaLoopMetaEntry({ ...video, volume: 0.2 })
  if (song) saveMediaLoopMetaEntry({ ...song, volume: 0.7 })
  expect([rememberedClip('Intro', 'video')?.volume, rememberedClip('Intro', 'audio')?.volume]).toEqual([0.2, 0.7])
})
