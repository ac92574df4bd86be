/*
 * Writes a set of songs, slides and media into a given folder and answers their paths, along with
 * the `write` that made them. Text formats are put together here as strings, the slides come from
 * a source module run through `runSource`, and the posters are painted in the console's page,
 * whose canvas encodes the JPEG. prepare-service.js finds the results by their titles and file
 * names, so a new name here needs the same change there.
 */
import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { runSource } from '../started-desk.js'

const clip = fileURLToPath(new URL('../../src/testing/clip-1080p.webm', import.meta.url))

const songOf = (/** @type {string} */ title) => ({
  title,
  artist: 'Ministerio',
  bpm: 72,
  lyrics: {
    paragraphs: ['Verse 1', 'Chorus', 'Verse 2'].map((description) => ({
      description,
      text: `${title}, la lámpara encendida\ny el portón abierto\n${description}`,
    })),
  },
})

/**
 * The title goes into the XML unescaped, so it must hold no `&` or `<`.
 */
const openLyrics = (
  /** @type {string} */ title,
) => `<?xml version="1.0"?><song><properties><titles><title>${title}</title>
  </titles></properties><lyrics><verse name="v1"><lines>${title}<br/>todo lo que soy</lines></verse>
  <verse name="c"><lines>Gloria a ti<br/>por siempre</lines></verse></lyrics></song>`

/** What the church brings along on a Sunday: files of songs, the preacher's slides with notes, and a folder with a clip and announcements. */
export async function makeFiles(/** @type {import('puppeteer-core').Page} */ main, /** @type {string} */ folder) {
  const media = join(folder, 'Domingo')
  // Comes before the copy and the posters, because neither `copyFileSync` nor `write` makes a
  // missing folder.
  mkdirSync(media, { recursive: true })
  const write = (/** @type {string} */ name, /** @type {string | Uint8Array} */ content) => {
    writeFileSync(join(folder, name), content)
    return join(folder, name)
  }
  // A copy, because `deletePlayingFile` removes the clip whose path it gets.
  copyFileSync(clip, join(media, 'testimonio.webm'))
  for (const number of [1, 2, 3]) {
    write(`Domingo/anuncio ${number}.jpg`, Uint8Array.from(await main.evaluate(paintPoster, number)))
  }
  /** @type {typeof import('../../src/testing/made-pptx')} */
  const { pptxOf, shape } = await runSource('testing/made-pptx.ts')
  const box = '<a:xfrm><a:off x="100" y="300"/><a:ext cx="1400" cy="300"/></a:xfrm>'
  // Pairs for `Object.fromEntries`, which turns them into an object with the keys 1 to 4.
  const slides = [1, 2, 3, 4].map((number) => [
    number,
    {
      shapes: shape(`La gracia, punto ${number}`, ' sz="6000">', box),
      notes: shape(`Contar la historia ${number}`, '>'),
    },
  ])
  return {
    write,
    songs: [
      write('holyrics.json', JSON.stringify([songOf('Lugar en la mesa'), songOf('Firme fundamento')])),
      write('gloria.xml', openLyrics('Gloria por siempre')),
      write('puente de madera.txt', '[VERSO 1]\nCruje el puente\nbajo nuestros pasos\n\n[CORO]\nNadie cruza solo'),
    ],
    deck: write('prédica.pptx', pptxOf(Object.fromEntries(slides))),
    media,
    clip: join(media, 'testimonio.webm'),
  }
}

/** Runs in the console. */
async function paintPoster(/** @type {number} */ number) {
  // The function is sent to the page as text, so it can use nothing from this module.
  const canvas = new OffscreenCanvas(1920, 1080)
  const ctx = /** @type {OffscreenCanvasRenderingContext2D} */ (canvas.getContext('2d'))
  // Hues 110, 220 and 330 for posters 1 to 3, so they differ at a glance.
  ctx.fillStyle = `hsl(${number * 110} 70% 40%)`
  ctx.fillRect(0, 0, 1920, 1080)
  ctx.fillStyle = 'white'
  ctx.font = '160px sans-serif'
  ctx.fillText(`Anuncio ${number}`, 300, 600)
  // The result of `evaluate` travels as JSON: a plain array of numbers arrives whole, and the
  // caller makes bytes of it again.
  return Array.from(new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg' })).arrayBuffer()))
}
