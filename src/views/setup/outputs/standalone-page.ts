import { askWorker } from '#draw/ask-worker'
import { dataAddress } from '#draw/data-address'
import { page } from '#draw/page'
import { APP_VERSION, ZOLVA_FAVICON_DATA_URL } from '#model/basics/product'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { SOURCE_ID, type StandaloneSource } from '#model/desk/standalone-source'
import type { Layer } from '#model/scenes/layer'
import { state } from '#state/state'
import { download } from '#ui/frame/download'

/** Families that drawings use unasked. */
const usual = ['Inter', 'Syne', 'Cormorant Garamond', 'Space Mono', 'Playfair Display', 'DeskSymbols', 'DeskEmoji']

/** Gives the operator a page that animates the program scene of this moment by itself, for another machine. */
export async function downloadObsSourcePage(): Promise<void> {
  const { screens, outputColor, masterWidth, masterHeight } = state
  const scene = getEffectiveProgramScene(state)
  const { layers, loops } = await packLoops(scene.layers)
  const source = { scene: { ...scene, layers }, screens, outputColor, masterWidth, masterHeight }
  const script = await fetch('standalone.js')
  if (!script.ok) throw new Error(`standalone.js: ${script.status}`)
  const parts = [await headOf(source), ...loops, endOf(await script.text())]
  download(new File(parts, `zolvavj-obs-source-${APP_VERSION}.html`, { type: 'text/html' }))
}

/** Loops are files of this machine: the page takes each along in an element, which its layer names. */
async function packLoops(layers: readonly Layer[]): Promise<{ layers: Layer[]; loops: BlobPart[] }> {
  const loops: BlobPart[] = []
  const packed: Layer[] = []
  for (const [index, layer] of layers.entries()) {
    const film = layer.type === 'gen_videoloop' ? await filmOf(layer) : undefined
    const loopUrl = `loop-${index}`
    packed.push(film ? { ...layer, loopUrl } : layer)
    if (film) loops.push(`<script type="text/plain" id="${loopUrl}">`, film, '</script>\n')
  }
  return { layers: packed, loops }
}

/** The loop's file as text; nothing when it is gone, and its poster has to serve. */
async function filmOf({ loopId = '', loopUrl }: Layer): Promise<Blob | undefined> {
  const address = page.loopSource?.(loopId)?.url || loopUrl
  const reply = address ? await fetch(page.mediaAddress(address)).catch(() => undefined) : undefined
  if (!reply?.ok) return undefined
  const worker = new Worker(new URL('./file-as-text.ts', import.meta.url), { type: 'module' })
  return askWorker<Blob>(worker, await reply.blob()).finally(() => worker.terminate())
}

/** No name or text in the data can end the element that holds it. */
const dataOf = (source: StandaloneSource) => JSON.stringify(source).replaceAll('<', '\\u003c')

async function headOf(source: StandaloneSource): Promise<string> {
  const data = dataOf(source)
  return `<!doctype html>
<html lang="es">
<head>
<meta charset="utf-8">
<title>ZOLVA VJ OBS ${APP_VERSION}</title>
<link rel="icon" href="${ZOLVA_FAVICON_DATA_URL}">
<style>
body { margin: 0; overflow: hidden; background: #000000; }
canvas { display: block; width: 100vw; height: 100vh; }
${await familiesIn(data)}
</style>
</head>
<body>
<canvas width="${source.masterWidth}" height="${source.masterHeight}"></canvas>
<script type="application/json" id="${SOURCE_ID}">${data}</script>
`
}

const endOf = (script: string) => `<script>${script.replaceAll('</script', '<\\/script')}</script>
</body>
</html>
`

/** The type families that the scene names, and the usual ones, with their files in them. */
async function familiesIn(data: string): Promise<string> {
  const rules = [...document.styleSheets].flatMap((sheet) =>
    [...sheet.cssRules].filter((rule) => rule instanceof CSSFontFaceRule).map((rule) => ({ rule, sheet })),
  )
  const isUsed = ({ rule }: (typeof rules)[number]) => {
    const family = rule.style.getPropertyValue('font-family').replaceAll('"', '')
    return usual.includes(family) || data.includes(JSON.stringify(family))
  }
  const faces = rules.filter(isUsed).map(({ rule, sheet }) => withItsFile(rule, sheet.href ?? document.baseURI))
  return (await Promise.all(faces)).join('\n')
}

async function withItsFile({ style, cssText }: CSSFontFaceRule, base: string): Promise<string> {
  const source = style.getPropertyValue('src')
  const address = /url\("?([^")]+)"?\)/.exec(source)?.[1]
  if (!address) return cssText
  const file = await fetch(new URL(address, base))
  return cssText.replace(source, `url(${await dataAddress(await file.blob())})`)
}
