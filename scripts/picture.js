// Draws scenes and layers into PNG files, to look at them:
//   npm run picture -- out.png ref_led_tubes pkg_navidad
//   npm run picture -- out.png '{"type":"bg_curtains","density":32}' --time 3 --size 1280x720
// Several pictures are laid out as one sheet.
import { writeFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { openBrowserPage, sourceUrl } from './browser-page.js'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { time: { type: 'string', default: '2' }, size: { type: 'string', default: '768x432' } },
})
const [file, ...subjects] = positionals
if (!file || subjects.length === 0) throw new Error('Name a file and at least one scene or layer')
const [width = 768, height = 432] = values.size.split('x').map(Number)

const { page, close } = await openBrowserPage()
const png = await page.evaluate(
  async (sheet) => {
    const { renderSceneToContext } = await import(sheet.renderer)
    const { DEFAULT_PRESETS } = await import(sheet.catalogue)
    const { loadTypeFamilies } = await import(sheet.typeFamilies)
    await loadTypeFamilies()
    const columns = Math.ceil(Math.sqrt(sheet.subjects.length))
    const canvas = document.createElement('canvas')
    canvas.width = columns * sheet.width
    canvas.height = Math.ceil(sheet.subjects.length / columns) * sheet.height
    const ctx = /** @type {CanvasRenderingContext2D} */ (canvas.getContext('2d'))

    const cell = document.createElement('canvas')
    Object.assign(cell, { width: sheet.width, height: sheet.height })
    const asScene = (/** @type {string} */ subject) => {
      if (!subject.startsWith('{'))
        return DEFAULT_PRESETS.find((/** @type {{ id: string }} */ scene) => scene.id === subject)
      const record = JSON.parse(subject)
      return record.layers ? record : { layers: [{ id: 'l1', visible: true, ...record }] }
    }
    for (const [index, subject] of sheet.subjects.entries()) {
      const draw = () =>
        renderSceneToContext(cell.getContext('2d'), sheet.width, sheet.height, asScene(subject), sheet.time)
      draw()
      // Pictures that the first drawing asked for.
      await new Promise((resolve) => setTimeout(resolve, 300))
      draw()
      ctx.drawImage(cell, (index % columns) * sheet.width, Math.floor(index / columns) * sheet.height)
    }
    return canvas.toDataURL()
  },
  {
    subjects,
    width,
    height,
    time: Number(values.time),
    renderer: sourceUrl('scene/render-scene.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
    catalogue: sourceUrl('model/default-scenes.ts'),
  },
)
await close()
writeFileSync(file, Buffer.from(png.slice(png.indexOf(',') + 1), 'base64'))
