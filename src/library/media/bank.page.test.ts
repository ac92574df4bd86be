/*
 * Takes the media bank through imports, changes, deletions and restarts, and checks what the bank,
 * the scenes of loops and the playlists hold afterwards. The tests work on the real `state` and
 * `store`; the desktop bridge on `window` is faked and plays the disk. `beforeEach` empties what
 * is remembered of clips and sets up a new bridge, and `restart` then brings the files in as a
 * start of the desk does. Thumbnails are made in the background, so tests wait for them with
 * `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { readyPicture } from '#draw/pictures'
import { createSurface } from '#draw/surface'
import type { MediaFile, MorvaneDesktop } from '#model/desk/bridge'
import type { MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import { loadMedia } from '#state/load-media'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import { store } from '#state/store'
import clipUrl from '#testing/clip.webm?url'
import { deleteScenes } from '../scenes/library'
import { convertMediaBankItemsKind } from './bank'
import { persistMediaClipSettingsEverywhere } from './clip-settings'
import { deleteBankItem } from './delete-item'
import { deleteMediaFolder } from './folders'
import { importBrowserVideoFilesList, reloadMediaFolders } from './import-files'
import { importDirectLoopsIntoMainCatalog, importLoopsFolder } from './import-loops'
import { isMediaAssetOffline } from './offline'
import { stepMediaBankAssetInFiltered } from './order'
import { findPickedFiles } from './running-order-files'
import { beginWithCardsInSight } from './thumbnails'

/**
 * Taken before any test has added scenes, so that putting it back removes the scenes of loops
 * again.
 */
const start = state.presets
const loopScenes = () => state.presets.filter(({ isMediaLoopPreset }) => isMediaLoopPreset)
/**
 * Names in the bank have lost their extension, so only the type tells the video Intro from the
 * track Intro. Of several matches the first in the bank is answered.
 */
const item = (name: string, type = 'video') =>
  state.videoLoopsBank.find((each) => each.name === name && each.mediaType === type)
const names = () => state.videoLoopsBank.map(({ name }) => name)

/**
 * Every file plays the same clip, and the query keeps the addresses apart. Intro.mp4 and Intro.mp3
 * are both called Intro in the bank, so with one address the second would count as known and be
 * left out.
 */
const onDisk = (name: string, url = `${clipUrl}?${name}`): MediaFile => ({
  name,
  url,
  mediaType: 'video',
  folder: 'Disco',
})
/**
 * The second address holds no video, so `rota` gets no picture. The bridge hands out this very
 * array, so what a test pushes to it is on the disk for the next import.
 */
const loops = [onDisk('ola.mp4'), onDisk('rota.mp4', 'data:video/mp4,none')]
const videos = [onDisk('Intro.mp4'), onDisk('Intro.mp3'), onDisk('Saludo.webm')]

/** The bank is empty, and everything else as it was stored. */
async function restart(): Promise<void> {
  // This has to come first: it replaces the bank, and would throw away the files that the reload
  // adds.
  Object.assign(state, loadMedia(store))
  await reloadMediaFolders()
}

beforeEach(async () => {
  // The store keeps its content from one test to the next, so this must be written before
  // `loadMedia` reads it. `presets` and `folders` stand last in the assignment and win over what
  // was loaded.
  await store.write({ zolvavj_media_loop_meta_v65: '{}', zolvavj_media_custom_order_v74: '[]' })
  Object.assign(state, loadMedia(store), { presets: start, folders: ['Todos', 'General'] })
  window.morvaneDesktop = {
    pickMediaFolder: async () => ({ ok: true, folderPath: '/Disco', files: loops }),
    loadSavedMediaFolders: async () => ({ loops, videos, images: [], audio: [] }),
    keepPickedFiles: async () => [],
    forgetMediaFiles: () => {},
  } as Partial<MorvaneDesktop> as MorvaneDesktop
})

test.each([
  ['why no folder can be chosen', { ok: false, error: 'Falta el diálogo' }, [['⚠️ Falta el diálogo']]],
  ['that a folder holds no media', { ok: true, folderPath: '/Disco' }, [[expect.stringContaining('subcarpetas')]]],
  ['nothing after having cancelled', { ok: false }, []],
])('the operator hears %s', async (_, picked, told) => {
  const tell = vi.fn()
  actions.showAlert = tell
  // The empty `files` stands first so that a row may leave it out or bring its own. Having
  // cancelled differs from a failure only in that there is no `error`.
  Object.assign(window.morvaneDesktop ?? {}, { pickMediaFolder: async () => ({ files: [], ...picked }) })
  expect(await importLoopsFolder()).toBeUndefined()
  expect(tell.mock.calls).toEqual(told)
})

test('a folder of loops has one scene each, however often the desk starts, in the folder that the operator chose', async () => {
  expect(await importLoopsFolder()).toBe(loopScenes().at(0)?.id)
  // The disk names ola first and rota second, but the catalogue shows the later one on top.
  expect(loopScenes().map(({ name }) => name)).toEqual(['🔁 rota', '🔁 ola'])
  await vi.waitFor(() => expect(loopScenes()[1]?.thumbDataUrl).toMatch(/^data:image/))

  const before = loopScenes()
  state.savedCarousels = [{ id: 'car', name: 'Anuncios', folder: 'Disco' }]
  // The loops stay in the bank here and move to General. The bridge goes on naming Disco as their
  // folder, but what is remembered goes before the directory, so General must hold after the
  // restart.
  deleteMediaFolder('Disco', false)
  await restart()
  expect(state.savedCarousels[0]?.folder).toBe('General')
  expect(loopScenes().map(({ id }) => id)).toEqual(before.map(({ id }) => id))
  expect(loopScenes().map(({ folder }) => folder)).toEqual(['General', 'General'])
  // Other files get a new id at each start. A loop takes over the id that its scene names, or the
  // link between the two would break.
  expect(loopScenes()[1]?.linkedMediaLoopId).toBe(item('ola')?.id)

  // The file still comes in among the loops after this. `itemOf` asks for the remembered kind
  // first, so it stays a video with sound and gets no scene again.
  convertMediaBankItemsKind([item('ola')?.id ?? ''], 'media')
  await restart()
  expect(loopScenes().map(({ name }) => name)).toEqual(['🔁 rota'])
  expect(item('ola')).toMatchObject({ kind: 'media', loopItem: false, audioEnabled: true })
})

test('videos whose folder was taken in among the loops, too, are no muted loops after a restart', async () => {
  Object.assign(window.morvaneDesktop ?? {}, {
    loadSavedMediaFolders: async () => ({ loops: videos, videos, images: [], audio: [] }),
  })
  await restart()
  // The same files are in both lists and nothing is remembered of them yet, so they have to come
  // out as media. Once the operator has made one a loop, that choice decides.
  expect(item('Saludo')).toMatchObject({ kind: 'media', audioEnabled: true })
  convertMediaBankItemsKind([item('Saludo')?.id ?? ''], 'loop')
  await restart()
  expect(item('Saludo')).toMatchObject({ kind: 'loop', audioEnabled: false })
})

test('a picked loop has the scene that songs name when it is picked again after a restart', async () => {
  Object.assign(window.morvaneDesktop ?? {}, {
    loadSavedMediaFolders: async () => ({ loops: [], videos: [], images: [], audio: [] }),
  })
  const pick = () => importDirectLoopsIntoMainCatalog([new File(['x'], 'mar.mp4', { type: 'video/mp4' })])
  const scene = await pick()
  // The first pick took the id `mb_mar`. While that is in the bank, a second file of the name gets
  // a fresh id, and with it another scene.
  expect(await pick()).not.toBe(scene)
  // Without the scenes and with an empty bank `mb_mar` is free again, so the file gets the scene
  // id that songs have stored.
  state.presets = start
  await restart()
  expect(await pick()).toBe(scene)
})

test('loops keep their settings when their folder is imported again', async () => {
  await restart()
  const loop = item('ola')
  if (!loop) throw new Error('The loop is missing')
  persistMediaClipSettingsEverywhere({ ...loop, trimIn: 0.3 })
  // Both files are in the bank by address and name, so this adds nothing and must not reset the
  // trim either.
  await importLoopsFolder()
  await restart()
  expect(item('ola')).toMatchObject({ trimIn: 0.3 })
})

test('settings and order are there after a restart, and a track has its own beside a video of its name', async () => {
  await restart()
  const [video, track] = [item('Intro'), item('Intro', 'audio')]
  if (!video || !track) throw new Error('The files are missing')
  persistMediaClipSettingsEverywhere({ ...video, trimIn: 0.2, visualEnabled: true })
  persistMediaClipSettingsEverywhere({ ...track, volume: 0.7 })
  // The step counts within the list it is given. That holds the videos Intro and Saludo but not
  // the track, so one step puts Intro behind Saludo.
  stepMediaBankAssetInFiltered(
    state.videoLoopsBank.filter(({ kind }) => kind === 'media'),
    video.id,
    1,
  )
  const sorted = names()

  await restart()
  expect(names()).toEqual(sorted)
  expect(sorted).toEqual(['ola', 'rota', 'Saludo', 'Intro', 'Intro'])
  expect(item('Intro')).toMatchObject({ trimIn: 0.2, volume: 1, kind: 'media' })
  expect(item('Intro', 'audio')).toMatchObject({ trimIn: 0, volume: 0.7, visualEnabled: false })

  // Two ids go in, but only videos can be converted. The track is passed over, and the answer is
  // 1.
  expect(convertMediaBankItemsKind([item('Saludo')?.id ?? '', item('Intro', 'audio')?.id ?? ''], 'loop')).toBe(1)
  await restart()
  expect(item('Saludo')).toMatchObject({ kind: 'loop', loopItem: true, audioEnabled: false })
})

const photo = (folder: string): MediaFile => ({
  name: '1.png',
  url: `file:///Fotos/${folder}/1.png`,
  mediaType: 'image',
  folder,
})
const photos = () =>
  state.videoLoopsBank.flatMap(({ name, url, folder, fitMode }) =>
    name === '1' ? [[url.split('/')[4], folder, fitMode]] : [],
  )

test('pictures of one name keep their folders and settings apart, and one that was kept by name alone goes to its file', async () => {
  // The key is the bare name, which both pictures share. The remembered folder decides: Boda gets
  // `cover`, and Anuncios starts with `contain`.
  const kept = { 1: { folder: 'Boda', kind: 'image', fitMode: 'cover' } }
  await store.write({ zolvavj_media_loop_meta_v65: JSON.stringify(kept) })
  const images = [photo('Anuncios'), photo('Boda')]
  Object.assign(window.morvaneDesktop ?? {}, {
    loadSavedMediaFolders: async () => ({ loops: [], videos: [], images, audio: [] }),
  })
  await restart()
  const first = [
    ['Anuncios', 'Anuncios', 'contain'],
    ['Boda', 'Boda', 'cover'],
  ]
  expect(photos()).toEqual(first)
  const [announcement] = state.videoLoopsBank
  if (!announcement) throw new Error('The picture is missing')
  persistMediaClipSettingsEverywhere({ ...announcement, fitMode: 'stretch' })
  stepMediaBankAssetInFiltered(state.videoLoopsBank, announcement.id, 1)

  // The bridge answers with this array, so the next restart finds the new picture. It has no place
  // in the stored order and comes last.
  images.push(photo('Campamento'))
  await restart()
  expect(photos()).toEqual([
    ['Boda', 'Boda', 'cover'],
    ['Anuncios', 'Anuncios', 'stretch'],
    ['Campamento', 'Campamento', 'contain'],
  ])

  // The same folders on a stick that is another drive today.
  images.splice(0, 3, { ...photo('Boda'), url: 'file:///E:/Boda/1.png' })
  await restart()
  expect(state.videoLoopsBank).toMatchObject([{ folder: 'Boda', fitMode: 'cover' }])
})

test('what is set for a clip on one computer holds on the others, and files that only share their names stay apart', async () => {
  /** Starts the desk that has these files, with what all of them store. */
  const startWith = async (...folders: string[]) => {
    // Name and folder are the same for all of these; only the beginning of the path differs, as
    // between computers. The store is not emptied in between, so each call finds what the earlier
    // ones set.
    const images = folders.map((folder) => ({ ...photo('Avisos'), url: `file:///${folder}/Avisos/1.png` }))
    Object.assign(window.morvaneDesktop ?? {}, {
      loadSavedMediaFolders: async () => ({ loops: [], videos: [], images, audio: [] }),
    })
    await restart()
    return state.videoLoopsBank
  }
  const set = (clip: MediaBankItem | undefined, fitMode: MediaBankItem['fitMode']) =>
    clip && persistMediaClipSettingsEverywhere({ ...clip, fitMode })
  const fits = (clips: MediaBankItem[]) => clips.map(({ fitMode }) => fitMode)

  // Both had settings of their own, as earlier versions kept them.
  const kept = { kind: 'image', fitMode: 'contain' }
  const before = { 'file:///C:/Avisos/1.png': kept, 'file:///D:/Avisos/1.png': kept }
  await store.write({ zolvavj_media_loop_meta_v65: JSON.stringify(before) })
  set((await startWith('C:'))[0], 'cover')
  // D: had an entry of its own with `contain`, but the newer setting made on C: goes before it.
  expect(fits(await startWith('D:'))).toEqual(['cover'])
  set(state.videoLoopsBank[0], 'stretch')
  expect(fits(await startWith('C:'))).toEqual(['stretch'])

  // Two such files at once cannot both be the one that was set. The first takes `stretch`, the
  // second begins with `contain`, and from then on each keeps its own.
  expect(fits(await startWith('E:/2025', 'E:/2026'))).toEqual(['stretch', 'contain'])
  set(state.videoLoopsBank[1], 'blur_mirror')
  expect(fits(await startWith('C:'))).toEqual(['stretch'])
  set(state.videoLoopsBank[0], 'cover')
  expect(fits(await startWith('E:/2025', 'E:/2026'))).toEqual(['cover', 'blur_mirror'])
})

test('a second folder of loops leaves loops of the same names as they are', async () => {
  await restart()
  const loop = item('ola')
  if (!loop) throw new Error('The loop is missing')
  persistMediaClipSettingsEverywhere({ ...loop, trimIn: 0.3 })
  loops.push({ ...onDisk('ola.mp4', `${clipUrl}?second/ola.mp4`), folder: 'Otra' })
  await importLoopsFolder()
  await restart()
  // The array is shared with the tests below, so the added file has to go again.
  loops.pop()
  const waves = state.videoLoopsBank.filter(({ name }) => name === 'ola')
  expect(waves.map(({ folder, trimIn }) => [folder, trimIn])).toEqual([
    ['Disco', 0.3],
    ['Otra', 0],
  ])
  expect(loopScenes().filter(({ name }) => name === '🔁 ola')).toHaveLength(2)
})

test('pictures of one name that come in again are as many in the playlist as they were', async () => {
  const pick = (...contents: string[]) =>
    importBrowserVideoFilesList(contents.map((content) => new File([content], '1.png', { type: 'image/png' })))
  // The entries get ids of their own, as a playlist has them, while the addresses are still those
  // of the first pick.
  const entries = (await pick('a', 'b')).map((each, index) => ({ ...each, id: `entry ${index}` }))
  const setlist = { id: 'e', name: 'Domingo', date: '', time: '', items: [] }
  Object.assign(state, {
    videoLoopsBank: [],
    eventVideosPlaylist: entries,
    events: [{ ...setlist, mediaPlaylist: entries }],
  })
  const [first] = await pick('a')
  findPickedFiles()
  // One file is back, so one entry can play. The other must wait for its own file and not take the
  // same one, or the playlist would show one picture twice.
  expect(state.eventVideosPlaylist.map((entry) => isMediaAssetOffline(entry))).toEqual([false, true])
  const [second] = await pick('b')
  const both = [{ url: first?.url }, { url: second?.url }]
  expect(state.eventVideosPlaylist).toMatchObject(both)
  expect(state.events[0]?.mediaPlaylist).toMatchObject(both)
})

test('files of any kind come in together: what has no picture is sound, and what is broken says so', async () => {
  // Decides the kind of videos that come in without one: with any tab but `media` they become
  // loops, hence the four loops below.
  state.activeMediaBankTab = 'loops'
  const film = await (await fetch(clipUrl)).blob()
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"/>'
  // All but the drawing come without a type, so the extension decides. Coro is sound under the
  // name of a video, and `notas.txt` is no media and gets no item.
  const files = [
    new File([film], 'Saludo.webm'),
    new File([silence()], 'Coro.mp4'),
    new File(['?'], 'rota.mp4'),
    new File([], 'vacía.webm'),
    new File(['?'], 'rota.png'),
    new File([drawing], 'Logo.svg', { type: 'image/svg+xml' }),
    new File(['?'], 'notas.txt'),
  ]
  expect((await importBrowserVideoFilesList(files)).map(({ kind }) => kind)).toEqual([
    'loop',
    'loop',
    'loop',
    'loop',
    'image',
    'image',
  ])
  // Coro is selected before its content is known. When it turns out to be sound it leaves the list
  // of loops, and the hint tells the operator where it went.
  state.selectedMediaBankId = item('Coro')?.id ?? ''
  await vi.waitFor(() => expect(item('Logo', 'image')?.naturalW).toBe(40))
  expect(item('Saludo')?.thumbDataUrl).toMatch(/^data:image/)
  expect(item('Coro', 'audio')).toMatchObject({ kind: 'audio', visualEnabled: false, duration: 1 })
  expect(statusHint()).toContain('"Coro" está en Audio')
  expect(state.mediaPvwTransform.visualEnabled).toBe(false)
  expect(state.videoLoopsBank.filter(({ isUnreadable }) => isUnreadable).map(({ name }) => name)).toEqual([
    'rota',
    'vacía',
    'rota',
  ])
  expect(loopScenes().some(({ name }) => name === '🔁 Coro')).toBe(false)
})

test('a large photo goes on air from the copy that was made with its thumbnail', async () => {
  const { canvas, ctx } = createSurface(4000, 3000)
  ctx.fillRect(0, 0, 2000, 3000)
  const photo = await new Promise<Blob | null>((drawn) => canvas.toBlob(drawn, 'image/jpeg'))
  const [added] = await importBrowserVideoFilesList([new File([photo ?? ''], 'Bautismo.jpg', { type: 'image/jpeg' })])
  await vi.waitFor(() => expect(item('Bautismo', 'image')?.naturalW).toBe(4000))
  // The original can no longer be loaded from its address now, so a picture that still comes must
  // be the smaller copy.
  URL.revokeObjectURL(added?.url ?? '')
  const { naturalWidth, naturalHeight } = await readyPicture(added?.url ?? '')
  expect(naturalWidth / naturalHeight).toBeCloseTo(4 / 3)
  expect(naturalWidth).toBeLessThan(4000)
})

test('a film that takes too long at a busy start gets its picture later', async () => {
  const wait = globalThis.setTimeout
  const waits = vi.spyOn(globalThis, 'setTimeout')
  // The first timer set from here on runs out at once, whatever delay was asked for; later ones
  // keep theirs. `wait` is the real function, taken before the spy covers it.
  waits.mockImplementationOnce((run, _, ...rest) => wait(run as () => void, 0, ...rest))
  await importBrowserVideoFilesList([new File([await (await fetch(clipUrl)).blob()], 'Saludo.webm')])
  await vi.waitFor(() => expect(item('Saludo')?.thumbDataUrl).toMatch(/^data:image/))
  waits.mockRestore()
})

test('a loop gets its picture before films that came in earlier', async () => {
  const film = await (await fetch(clipUrl)).blob()
  await importBrowserVideoFilesList(
    ['1', '2', '3', '4'].map((name) => new File([film], `${name}.webm`)),
    'media',
  )
  await importDirectLoopsIntoMainCatalog([new File([film], 'Ola.webm')])
  await vi.waitFor(() => expect(item('Ola')?.thumbDataUrl).toMatch(/^data:image/))
  // The fourth film came in before the loop and still has no picture, which shows that the loop
  // did not just wait its turn.
  expect(item('4')?.thumbDataUrl).toBeFalsy()
})

test('a card in sight gets its picture before those above it', async () => {
  // A function, because the card is not in the bank yet; its id can only be looked up once the
  // work begins.
  beginWithCardsInSight(() => [item('Cuatro')?.id])
  const film = await (await fetch(clipUrl)).blob()
  await importBrowserVideoFilesList(
    ['Uno', 'Dos', 'Tres', 'Cuatro'].map((name) => new File([film], `${name}.webm`)),
    'media',
  )
  await vi.waitFor(() => expect(item('Cuatro')?.thumbDataUrl).toMatch(/^data:image/))
  expect(item('Tres')?.thumbDataUrl).toBeFalsy()
})

test('the running order shows that a deleted clip is gone until it comes in again, and keeps others of its name', async () => {
  await restart()
  const [video, track] = [item('Intro'), item('Intro', 'audio')]
  if (!video || !track) throw new Error('The files are missing')
  state.eventVideosPlaylist = [
    { ...video, id: 'a' },
    { ...track, id: 'b' },
  ]
  const setlist = { id: 'e', name: 'Domingo', date: '', time: '' }
  state.events = [{ ...setlist, items: [{ kind: 'video', name: 'Intro', videoData: { ...video, id: 'a' } }] }]
  // The two playlist entries are asked anew each time, while the item in the setlist carries a
  // mark.
  const canPlay = () => [
    ...state.eventVideosPlaylist.map((entry) => !isMediaAssetOffline(entry)),
    !state.events[0]?.items[0]?._markedOffline,
  ]
  deleteBankItem(video)
  expect(item('Intro')).toBeUndefined()
  expect(canPlay()).toEqual([false, true, false])

  await importBrowserVideoFilesList([new File(['?'], 'Intro.mp4')])
  expect(canPlay()).toEqual([true, true, true])
  // The entry keeps its own id and takes only the address of the new file.
  expect(state.eventVideosPlaylist[0]).toMatchObject({ id: 'a', url: item('Intro')?.url })

  // As after a restart, which forgets what was picked.
  state.videoLoopsBank = []
  // The picked video is gone with the bank, but the track, which was not picked, still plays.
  // Emptying the bank this way sets no mark, so the setlist's item stays as it was.
  expect(canPlay()).toEqual([false, true, true])
})

/** One second of it, as a WAV file. */
function silence(): ArrayBuffer {
  // At 8000 samples a second and one byte for each, 8000 bytes behind a head of 44 last one
  // second, the `duration` that the test expects.
  const [rate, head] = [8000, 44]
  const file = new DataView(new ArrayBuffer(head + rate))
  const text = (at: number, word: string) => {
    for (const [index, letter] of [...word].entries()) file.setUint8(at + index, letter.charCodeAt(0))
  }
  text(0, 'RIFF')
  // Counts what follows this field: 44 - 8 + 8000 = 8036 bytes. `true` writes the low byte first,
  // as WAV demands.
  file.setUint32(4, head - 8 + rate, true)
  text(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  file.setUint16(20, 1, true)
  file.setUint16(22, 1, true)
  file.setUint32(24, rate, true)
  file.setUint32(28, rate, true)
  file.setUint16(32, 1, true)
  file.setUint16(34, 8, true)
  text(36, 'data')
  file.setUint32(40, rate, true)
  // Samples of 8 bits have no sign, so silence is the middle, 128. Zeros would be the lowest
  // value.
  for (let at = head; at < head + rate; at++) file.setUint8(at, 128)
  return file.buffer
}

test('a loop that was deleted in the catalogue does not come back at the next start', async () => {
  // `takeOutOfBank` reports only addresses that begin with `file:`, so the clip's own address
  // would never reach `forget`.
  const url = 'file:///Disco/ola.mp4'
  const forget = vi.fn()
  Object.assign(window.morvaneDesktop ?? {}, {
    pickMediaFolder: async () => ({ ok: true, folderPath: '/Disco', files: [onDisk('ola.mp4', url)] }),
    forgetMediaFiles: forget,
  })
  await importLoopsFolder()
  deleteScenes(loopScenes())
  expect(names()).toEqual([])
  // The bridge has to hear of it, since the folder would otherwise bring the file in again.
  expect(forget).toHaveBeenCalledWith([url])
})
