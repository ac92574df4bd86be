// Draws scenes, layers and slides into PNG files, to look at them:
//   npm run picture -- out.png ref_led_tubes pkg_navidad
//   npm run picture -- out.png '{"type":"bg_curtains","density":32}' --time 3 --size 1280x720
//   npm run picture -- out.png '{"text":"Santo, santo","theme":"th_gloria_oro","reference":"Isaías 6:3"}'
//   npm run picture -- out.png slides --stream
//   npm run picture -- out.png packs/pack_01_primera_luz.zolvapack.json
// Several pictures are laid out as one sheet. "slides" are a lyric, a passage and a blank one in each built-in text
// theme. Of a pack all is drawn that it holds, with --stream its styles for
// the stream. With --stream slides look as on the stream.
import { readFileSync, writeFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { openBrowserPage, sourceUrl } from './browser-page.js'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    time: { type: 'string', default: '2' },
    size: { type: 'string', default: '768x432' },
    stream: { type: 'boolean', default: false },
  },
})
const [file, ...named] = positionals
const subjects = named.flatMap((name) => (name.endsWith('.zolvapack.json') ? contentOf(name) : name))
if (!file || subjects.length === 0) throw new Error('Name a file and at least one scene, layer or slide')
const [width = 768, height = 432] = values.size.split('x').map(Number)

/** @param {string} name */
function contentOf(name) {
  const { presets, overlays, textThemes, streamTextThemes } = JSON.parse(readFileSync(name, 'utf8'))
  const text = 'Cada mañana canta\nla ciudad despierta'
  const reference = 'Libro 12:3'
  const slides = values.stream
    ? streamTextThemes.map((/** @type {object} */ preset) => ({ text, reference, preset }))
    : textThemes.map((/** @type {object} */ theme) => ({ text, reference, theme }))
  return [...presets, ...overlays, ...slides].map((subject) => JSON.stringify(subject))
}

const { page, close } = await openBrowserPage()
const png = await page.evaluate(drawSheet, {
  subjects,
  width,
  height,
  time: Number(values.time),
  isStream: values.stream,
  urls: {
    scene: sourceUrl('scene/render-scene.ts'),
    program: sourceUrl('program/program-picture.ts'),
    page: sourceUrl('draw/page.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
    scenes: sourceUrl('model/scenes/default-scenes.ts'),
    themes: sourceUrl('model/songs/default-text-themes.ts'),
    shown: sourceUrl('model/media/program-media.ts'),
  },
})
await close()
writeFileSync(file, Buffer.from(png.slice(png.indexOf(',') + 1), 'base64'))

/**
 * Runs in the page.
 * @param {{ subjects: string[], width: number, height: number, time: number, isStream: boolean, urls: Record<string, string> }} sheet
 */
async function drawSheet({ subjects, width, height, time, isStream, urls }) {
  const load = (/** @type {string} */ name) => import(/** @type {string} */ (urls[name]))
  const { renderSceneToContext } = await load('scene')
  const { renderProgramComposite } = await load('program')
  const { page } = await load('page')
  const { nothingOnAir } = await load('shown')
  const { DEFAULT_PRESETS } = await load('scenes')
  const { DEFAULT_WORSHIP_THEMES } = await load('themes')
  await (await load('typeFamilies')).loadTypeFamilies()
  page.hasStreamThemes = true

  /** @typedef {{ text: string, theme?: string | { id: string }, preset?: object, reference?: string }} SlideSubject */
  /** @type {SlideSubject[]} */
  const samples = [
    { text: 'Hay pan en la mesa,\nuna silla más\ny la lámpara encendida' },
    {
      text: 'El que llegó tarde encontró la mesa puesta,\nuna lámpara encendida junto a la puerta\ny a los vecinos que lo esperaban despiertos',
      reference: 'LIBRO 12:3',
    },
    { text: '' },
  ]
  const allSlides = DEFAULT_WORSHIP_THEMES.flatMap((/** @type {{ id: string }} */ { id }) =>
    samples.map((sample) => ({ ...sample, theme: id })),
  )
  const pictures = subjects.flatMap((subject) => {
    if (subject === 'slides') return allSlides
    if (!subject.startsWith('{'))
      return DEFAULT_PRESETS.find((/** @type {{ id: string }} */ scene) => scene.id === subject)
    const record = JSON.parse(subject)
    const isWhole = record.layers || !record.type
    return isWhole ? record : { layers: [{ id: 'l1', visible: true, ...record }] }
  })

  const ground = DEFAULT_PRESETS.find((/** @type {{ id: string }} */ { id }) => id === 'ref_blue_stepped_arches')
  /** A slide as if it were on air. */
  const onAir = (/** @type {SlideSubject} */ { text, theme, preset, reference = '' }) => {
    const shown = nothingOnAir()
    const slides = [{ tag: '', text, isBlank: !text, metaTags: {} }]
    const item = {
      slides,
      themeId: typeof theme === 'object' ? theme.id : theme,
      itemType: reference ? 'verse' : 'song',
      authorOrRef: reference,
    }
    const worshipThemes = typeof theme === 'object' ? [theme] : DEFAULT_WORSHIP_THEMES
    const liveWorshipState = { ...shown.liveWorshipState, ...item, active: true, masterFadeAlpha: 1 }
    return {
      ...shown,
      liveWorshipState,
      worshipThemes,
      streamTextThemes: preset ? [preset] : shown.streamTextThemes,
      programScene: ground,
    }
  }

  const columns = pictures.length === 15 ? 3 : Math.ceil(Math.sqrt(pictures.length))
  const canvas = document.createElement('canvas')
  canvas.width = columns * width
  canvas.height = Math.ceil(pictures.length / columns) * height
  const cell = Object.assign(document.createElement('canvas'), { width, height })
  for (const [index, subject] of pictures.entries()) {
    const draw = () =>
      'text' in subject
        ? renderProgramComposite(cell.getContext('2d'), width, height, onAir(subject), time, { isStream })
        : renderSceneToContext(cell.getContext('2d'), width, height, subject, time)
    draw()
    // Pictures that the first drawing asked for.
    await new Promise((resolve) => setTimeout(resolve, 300))
    draw()
    canvas.getContext('2d')?.drawImage(cell, (index % columns) * width, Math.floor(index / columns) * height)
  }
  return canvas.toDataURL()
}
