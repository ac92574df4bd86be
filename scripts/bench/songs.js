/*
 * Times typing and stepping in a desk that holds a large song library. The songs are stored first
 * and the console is reloaded, so that it starts with them. Then letters are typed into the search
 * and into the opened song, and at last an output window is watched while arrow keys step through
 * the slides. The order matters: the steps use the song that the double click has opened.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { rounds, runSource, startDesk, storeList, timeLetter } from '../started-desk.js'

export const title = 'The texts with 3,000 songs, 27 MB with their chords, in milliseconds'

const SONGS = 3000

/** @typedef {import('puppeteer-core').Page} Page */

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    await storeSongs(main, SONGS)
    await main.reload()
    await main.waitForSelector('[data-view="worship"]')
    await main.click('[data-view="worship"]')
    await main.waitForSelector('#worshipLibraryList [data-id]')
    await wait(3000)

    await main.focus('#worshipSearchInput')
    // One letter a round; the text has eight, and a later round would pass an empty string.
    const search = await rounds((round) => timeLetter(main, 'pan en l'[round] ?? ''))
    await main.click('#worshipLibraryList [data-id]', { count: 2 })
    await main.focus('#edSongSlidesRaw')
    const editor = await rounds(() => timeLetter(main, 'x'))

    const output = await desk.openOutput()
    // With the editor still focused, the arrow keys would move its cursor instead of stepping a
    // slide.
    await main.evaluate(() => /** @type {HTMLElement} */ (document.activeElement).blur())
    // Two steps right, then two left: after four rounds the song is back where it began, so no
    // number of rounds runs past its end.
    const step = await rounds((round) => timeStep(main, output, round % 4 < 2 ? 'ArrowRight' : 'ArrowLeft'))
    return {
      rows: {
        'a letter in the search (goal: below 50)': search,
        'a letter in the song on air (goal: below 50)': editor,
        'from a step to the first changed pixel in an output window (goal: below 100)': step,
      },
    }
  } finally {
    await desk.close()
  }
}

async function slidesOfOneSong() {
  /** @type {typeof import('../../src/library/songs/parse-editor-text')} */
  const { parseEditorTextToSlides } = await runSource('library/songs/parse-editor-text.ts')
  const lines = '.G    D/F#    Em7   C\nHay pan en la mesa grande\n'.repeat(3)
  return parseEditorTextToSlides(
    Array.from({ length: 12 }, (_, index) => `[VERSO ${index + 1}]\n${lines}canta ${index}`).join('\n\n'),
  )
}

/** So many songs for the console's next start. */
export async function storeSongs(/** @type {Page} */ main, /** @type {number} */ count) {
  // Parsed once and shared by the songs, which differ in id and title.
  const slides = await slidesOfOneSong()
  const songs = Array.from({ length: count }, (_, index) => ({
    id: `song_${index}`,
    title: `Canción ${index}`,
    // Black, so that nothing moves under the text
    bgPresetId: 'preset_fixed_empty',
    slides,
  }))
  await storeList(main, 'zolvavj_songs_v55', songs)
}

async function timeStep(
  /** @type {Page} */ main,
  /** @type {Page} */ output,
  /** @type {'ArrowRight' | 'ArrowLeft'} */ key,
) {
  // The watcher has to take its first sum before the key is pressed, so it starts here and is
  // awaited later.
  const changed = output.evaluate(untilPictureChanges)
  await wait(300)
  const pressed = main.evaluate(
    () =>
      new Promise((resolve) => {
        // Each window counts from its own timeOrigin. Adding it makes the two times comparable:
        // 1000 + 50 in the console and 1020 + 90 in the output are 60 ms apart.
        addEventListener('keydown', ({ timeStamp }) => resolve(performance.timeOrigin + timeStamp), { once: true })
      }),
  )
  await wait(100)
  await main.keyboard.press(key)
  const time = (await changed) - Number(await pressed)
  // Gives the slide time to settle, or the next round would take its first sum from a moving
  // picture.
  await wait(900)
  return time
}

/** Runs in the output window. Under the text the picture stands still; slides differ in the line below its middle. */
function untilPictureChanges() {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  const sum = () => ctx?.getImageData(660, 540, 600, 240).data.reduce((total, value) => total + value, 0)
  const before = sum()
  return new Promise((/** @type {(time: number) => void} */ resolve) => {
    const look = () => {
      if (sum() === before) requestAnimationFrame(look)
      else resolve(performance.timeOrigin + performance.now())
    }
    requestAnimationFrame(look)
  })
}
