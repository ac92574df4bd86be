/*
 * Snapshots the program scene with its output settings, fetches the script that animates it, and
 * downloads both as one HTML text. The same escaped JSON becomes the page's data and is searched
 * for font names, so that font files are embedded only for matching families. If a fetch rejects,
 * nothing is downloaded.
 */
import { dataAddress } from '#draw/data-address'
import { APP_VERSION, ZOLVA_FAVICON_DATA_URL } from '#model/product'
import { getEffectiveProgramScene } from '#model/shown-state'
import { SOURCE_ID, type StandaloneSource } from '#model/standalone-source'
import { state } from '#state/state'
import { download } from '#ui/download'

/** Families that drawings use unasked. */
const usual = ['Inter', 'Syne', 'Cormorant Garamond', 'Space Mono', 'Playfair Display', 'DeskSymbols', 'DeskEmoji']

/** Gives the operator a page that animates the program scene of this moment by itself, for another machine. */
export async function downloadObsSourcePage(): Promise<void> {
  const { screens, outputColor, masterWidth, masterHeight } = state
  const source = { scene: getEffectiveProgramScene(state), screens, outputColor, masterWidth, masterHeight }
  const script = await fetch('standalone.js')
  // `fetch` also resolves for a 404, and the error text would otherwise be embedded as the script.
  if (!script.ok) throw new Error(`standalone.js: ${script.status}`)
  const page = await pageOf(source, await script.text())
  download(new File([page], `zolvavj-obs-source-${APP_VERSION}.html`, { type: 'text/html' }))
}

/** No name or text in the data can end the element that holds it. */
const dataOf = (source: StandaloneSource) => JSON.stringify(source).replaceAll('<', '\\u003c')

async function pageOf(source: StandaloneSource, script: string): Promise<string> {
  const data = dataOf(source)
  // An inline script runs as soon as it is parsed, so the canvas and the data must stand above it.
  // The backslash keeps a closing script tag in the code from ending the element; within a
  // JavaScript string it changes nothing.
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
<script>${script.replaceAll('</script', '<\\/script')}</script>
</body>
</html>
`
}

/** The type families that the scene names, and the usual ones, with their files in them. */
async function familiesIn(data: string): Promise<string> {
  const rules = [...document.styleSheets].flatMap((sheet) =>
    [...sheet.cssRules].filter((rule) => rule instanceof CSSFontFaceRule).map((rule) => ({ rule, sheet })),
  )
  const isUsed = ({ rule }: (typeof rules)[number]) => {
    const family = rule.style.getPropertyValue('font-family').replaceAll('"', '')
    // The quotes from `JSON.stringify` demand a whole name: a scene with "Roboto Slab" does not
    // bring in "Roboto".
    return usual.includes(family) || data.includes(JSON.stringify(family))
  }
  // A relative address counts from its stylesheet; an inline sheet has no `href`, so the
  // document's base serves.
  const faces = rules.filter(isUsed).map(({ rule, sheet }) => withItsFile(rule, sheet.href ?? document.baseURI))
  return (await Promise.all(faces)).join('\n')
}

async function withItsFile({ style, cssText }: CSSFontFaceRule, base: string): Promise<string> {
  const source = style.getPropertyValue('src')
  // Only the first address is followed, and its data replaces the whole `src`, other formats
  // included.
  const address = /url\("?([^")]+)"?\)/.exec(source)?.[1]
  if (!address) return cssText
  const file = await fetch(new URL(address, base))
  return cssText.replace(source, `url(${await dataAddress(await file.blob())})`)
}
