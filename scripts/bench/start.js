/*
 * Compares the start of an empty desk with the start of one filled with years of material, then
 * times common actions in the full one. An output window is opened first, so that both starts
 * include its return. Between the starts, fill writes a Bible cache, songs, scenes and media
 * folders, which the next restart finds. The steps run last, on the console which that restart
 * leaves behind. The media lie in a temporary folder of their own, removed at the end.
 */
import { linkSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { runSource, startDesk, storeList } from '../started-desk.js'
import { timeAnswers } from '../time-answers.js'
import { storeSongs } from './songs.js'

export const title =
  'The desk after ten years: 3,000 songs, three Bibles, 2,000 scenes and 5,000 files, in milliseconds'

const SONGS = 3000
const SCENES = 2000
const VERSIONS = ['NTV', 'RVR60', 'NVI']
const FILES = { loops: 1000, videos: 1500, images: 2000, audio: 500 }

/** @typedef {import('puppeteer-core').Page} Page */

/** @type {Record<string, import('../time-answers.js').Step>} */
const steps = {
  'open a view': { selector: '[data-view="worship"], [data-view="home"], [data-view="alerts"]' },
  'search a scene': { selector: '#presetSearch', keys: ['a', 'r', 'Backspace', 'Backspace'] },
  'prepare a scene': { selector: '#presetGrid .picture-card:nth-of-type(-n + 4)' },
  'search a clip': { selector: '#mediaBankSearchInput', keys: ['1', '2', 'Backspace', 'Backspace'] },
  'search a song': { selector: '#worshipSearchInput', keys: ['p', 'a', 'Backspace', 'Backspace'] },
  'add a song to the list': { selector: '#worshipLibraryList .selected [title^="Sumar"]' },
}
/** What is clicked before a step. */
const places = {
  'search a scene': ['[data-view="home"]', '[data-home-sub="presets"]'],
  'search a clip': ['[data-home-sub="media"]'],
  'search a song': ['[data-view="worship"]'],
  'add a song to the list': ['#worshipLibraryList [data-id]'],
}

export async function measure() {
  const media = mkdtempSync(join(tmpdir(), 'zolva-media-'))
  const desk = await startDesk()
  try {
    await openHall(desk.main)
    // Has to come before fill, while there is nothing to load.
    const empty = await timeStart(desk)
    await fill(desk, media)
    const full = await timeStart(desk)
    // The files get their thumbnails meanwhile.
    return { rows: { 'start of an empty desk': empty, 'start with all of it': full, ...(await timeSteps(desk.main)) } }
  } finally {
    // The desk closes before its media folder goes, so that a running host doesn't lose files
    // under its hands.
    await desk.close()
    rmSync(media, { recursive: true })
  }
}

/** The output window that comes back with each start. */
async function openHall(/** @type {Page} */ main) {
  await main.waitForSelector('#blackoutBtn')
  // Calls the element's own click, which needs no free spot for a mouse pointer.
  await main.$eval('[data-view="setup"]', (button) => /** @type {HTMLElement} */ (button).click())
  await (await main.waitForSelector('[title="Abrir ventana dedicada Output 1 Master"]'))?.click()
  await wait(2000)
}

async function timeSteps(/** @type {Page} */ main) {
  /** @type {Record<string, { median: number, slowest: number }>} */
  const rows = {}
  for (const [name, step] of Object.entries(steps)) {
    for (const place of places[/** @type {keyof typeof places} */ (name)] ?? []) await main.click(place)
    // Lets the view that was just opened come to rest, so its work isn't counted in the first
    // answer.
    await wait(500)
    rows[name] = await timeAnswers(main, step)
  }
  return rows
}

/** From the start of the host to songs that a click has opened, and to a picture in the hall. */
async function timeStart(/** @type {Awaited<ReturnType<typeof startDesk>>} */ desk) {
  // The three results count from this one moment, so each includes the one before: with 900, 1000
  // and 1500 the picture came 500 ms after the click was answered.
  const begin = performance.now()
  const since = () => Math.round(performance.now() - begin)
  await desk.restart()
  // Taken from the desk after the restart, since a page held from before may be gone.
  const { main } = desk
  await main.waitForSelector('[data-view="worship"]')
  const stands = since()
  await main.click('[data-view="worship"]')
  await main.waitForSelector('#worshipLibraryList')
  const answers = since()
  const output = await desk.host.browser.waitForTarget((target) => target.url().includes('output.html'))
  await (await output.page())?.waitForFunction(() => {
    const canvas = document.querySelector('canvas')
    // Reads one row of pixels across the middle. Of each four values the fourth is alpha and is
    // passed over; a red, green or blue above 8 counts as a picture, so near black doesn't. Until
    // there is a canvas the result is undefined and the wait goes on.
    const pixels = canvas?.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, 1).data
    return pixels?.some((value, index) => index % 4 < 3 && value > 8)
  })
  return { 'console stands': stands, 'answers a click': answers, 'picture in the hall': since() }
}

async function fill(
  /** @type {Awaited<ReturnType<typeof startDesk>>} */ { main, dataFolder },
  /** @type {string} */ media,
) {
  /** @type {typeof import('../../src/testing/generated-bible')} */
  const { generatedBible } = await runSource('testing/generated-bible.ts')
  /** @type {typeof import('../../src/model/scenes/default-scenes')} */
  const { DEFAULT_PRESETS } = await runSource('model/scenes/default-scenes.ts')
  const writeJson = (/** @type {string} */ name, /** @type {unknown} */ value) =>
    writeFileSync(join(dataFolder, name), JSON.stringify(value))

  writeJson('zolva_bible_cache.json', { versions: VERSIONS, verses: generatedBible(VERSIONS) })
  writeJson('zolva_media_folders.json', await fillFolders(main, media))
  await storeSongs(main, SONGS)
  // Leaves out the first built-in scene; the others are repeated in turn until there are enough.
  const samples = DEFAULT_PRESETS.slice(1)
  // The speed climbs from 1 for the first scene to 1.9995 for the last, so copies of one sample
  // still differ.
  const scenes = Array.from({ length: SCENES }, (_, index) => ({
    ...samples[index % samples.length],
    id: `scene_${index}`,
    name: `Escena ${index}`,
    // No two share a picture.
    speed: 1 + index / SCENES,
  }))
  await storeList(main, 'zolvavj_presets_v40', scenes)
}

/** Files of each kind: one on the disk, with many names. */
async function fillFolders(/** @type {Page} */ main, /** @type {string} */ media) {
  // Hard links need one file system, so the samples are written into the media folder itself and
  // the kinds become folders beside them. The 5,000 names then take the room of three files. The
  // folders returned by kind are what the caller stores for the desk.
  const clip = fileURLToPath(new URL('../../src/testing/clip.webm', import.meta.url))
  const samples = { loops: 'clip.webm', videos: 'clip.webm', images: 'picture.jpg', audio: 'sound.wav' }
  // The console's own picture serves as the sample image.
  const picture = await main.screenshot({ type: 'jpeg', quality: 90 })
  const contents = { 'clip.webm': readFileSync(clip), 'picture.jpg': picture, 'sound.wav': second() }
  for (const [name, content] of Object.entries(contents)) writeFileSync(join(media, name), content)

  return Object.fromEntries(
    Object.entries(samples).map(([kind, sample]) => {
      const folder = join(media, kind)
      mkdirSync(folder)
      for (let number = 1; number <= FILES[/** @type {keyof typeof FILES} */ (kind)]; number++)
        linkSync(join(media, sample), join(folder, `${kind} ${number}${extname(sample)}`))
      return [kind, folder]
    }),
  )
}

/** A second of silence as a WAV file. */
function second() {
  const rate = 8000
  const head = Buffer.alloc(44)
  // The four spaces hold the place of the length, which the next line writes over them.
  head.write('RIFF    WAVEfmt ')
  // Counts what follows these first 8 bytes: 44 + 8000 - 8 = 8036.
  head.writeUInt32LE(36 + rate, 4)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  // Bytes a second; equal to the rate, because a sample is one channel of 8 bits.
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.write('data', 36)
  head.writeUInt32LE(rate, 40)
  // Samples of 8 bits have no sign, so silence is the middle value 128, not 0.
  return Buffer.concat([head, Buffer.alloc(rate, 128)])
}
