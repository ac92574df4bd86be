// Reads the imports of every source file and fails where one looks up: a folder may import only from those above it here.
import { readdirSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'
import { pathToFileURL } from 'node:url'

/** From the ground up. Folders of one row may import one another, but for views. */
const rows = [
  ['model'],
  ['draw'],
  ['layers'],
  ['scene'],
  ['program'],
  ['outputs'],
  ['state'],
  ['library'],
  ['live'],
  ['control'],
  ['ui'],
  ['views'],
  ['app'],
  ['pages'],
]

/** Programs of their own, and what they may import. @type {Record<string, string[]>} */
const apart = {
  rooms: ['rooms', 'model'],
  phones: ['phones', 'model', 'styles', 'ui/controls/typed', 'ui/controls/press-once', 'ui/lists/refuse-strays'],
  gallery: ['gallery', 'program', 'scene', 'layers', 'draw', 'model', 'styles'],
  host: ['host', 'rooms', 'model'],
  relay: ['relay', 'host', 'rooms', 'model'],
}

const rowOf = (/** @type {string} */ file) => rows.findIndex((row) => row.includes(file.split('/')[0]))
const viewOf = (/** @type {string} */ file) => (file.startsWith('views/') ? file.split('/')[1] : '')

/**
 * What is wrong with an import, or nothing. Paths start at the source root.
 * @param {string} file
 * @param {string} imported
 */
export function faultOf(file, imported) {
  if (/\.test\.ts$|^testing\//.test(file)) return undefined
  if (imported.startsWith('testing/')) return 'only tests import what is there for tests'
  const allowed = apart[file.split('/')[0] ?? '']
  if (allowed) {
    return allowed.some((part) => `${imported}/`.startsWith(`${part}/`))
      ? undefined
      : `imports ${allowed.join(', ')} alone`
  }
  if (/^(host|relay|rooms)\//.test(imported)) return 'pages reach the host by its bridge'
  if (imported.startsWith('phones/') && !file.startsWith('pages/')) return 'phones have pages of their own'
  if (rowOf(imported) > rowOf(file)) return 'looks up: ask for it by a topic or by actions'
  if (viewOf(file) && viewOf(imported) && viewOf(file) !== viewOf(imported)) return 'views never import one another'
  return undefined
}

/** Before the name: `from`, `import`, `import(` with or without a comment, or the address of a worker. */
const imports = /(?:\bfrom|\bimport|\bimport\s*\(|\bnew URL\()\s*(?:\/\*.*?\*\/\s*)?(['"`])([#.].*?)\1/gs

/** As a path from the source root. */
const resolved = (/** @type {string} */ file, /** @type {string} */ name) =>
  name.startsWith('#') ? posix.normalize(name.slice(1)) : posix.join(posix.dirname(file), name)

/**
 * What a file imports of the desk's own, however it is written, as paths from the source root.
 * @param {string} file
 * @param {string} text
 */
export const importsOf = (file, text) => [...text.matchAll(imports)].map(([, , name = '']) => resolved(file, name))

/**
 * The names that a file uses of `live`, also by way of a whole module.
 * @param {string} file
 * @param {string} text
 */
export const usedOfLive = (file, text) =>
  [...text.matchAll(/\b(?:import|export)\s([^'"=(]*?)\sfrom\s*(['"])([#.].*?)\2/g)]
    .filter(([, , , name = '']) => resolved(file, name).startsWith('live/'))
    .flatMap(([, names = '']) => {
      const [, whole] = /\* as (\w+)/.exec(names) ?? []
      const used = whole ? text.matchAll(new RegExp(`\\b${whole}\\??\\.(\\w+)`, 'g')) : names.matchAll(/(\w+)/g)
      return [...used].map(([, name = '']) => name)
    })

/**
 * Whether a file puts another value in place of a list of the state.
 * @param {string} text
 * @param {string} list
 */
export const isSetIn = (text, list) => new RegExp(`\\bstate\\.${list}\\s*=(?!=)`).test(text)

const names = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => /\.(ts|js)$/.test(name))
const files = names.filter((name) => !name.endsWith('.test.ts')).map((file) => ({ file, text: textOf(file) }))

function textOf(/** @type {string} */ file) {
  return readFileSync(`src/${file}`, 'utf8')
}

function fail(/** @type {string} */ fault) {
  console.error(fault)
  process.exitCode = 1
}

function checkLayers() {
  for (const { file, text } of files) {
    for (const imported of importsOf(file, text)) {
      const fault = faultOf(file, imported)
      if (fault) fail(`src/${file} imports ${imported}: ${fault}`)
    }
  }
}

/** The functions that run in the main console alone, by the names under which `live` offers them. */
function ofMainConsole() {
  const [, presses = ''] = textOf('state/actions.ts').split(/^export interface Presses|^export interface MainActions/m)
  const actions = new Set([...presses.matchAll(/^ {2}(\w+): \(/gm)].map(([, name]) => name))
  const offers = files.flatMap(({ file, text }) =>
    file.startsWith('live/') ? [...text.matchAll(/Object\.assign\(actions,.*?satisfies/gs)].map(String) : [],
  )
  return new Set(
    [...offers.join().matchAll(/\b(\w+)(?:: (\w+))?(?=\s*[,}])/g)]
      .filter(([, action]) => actions.has(action))
      .map(([, action, run = action]) => run),
  )
}

/** In the second console a button that calls such a function itself does nothing. */
function checkPresses() {
  // The second one has a take of its own.
  const main = ofMainConsole().add('takePreviewToProgram')
  const above = rows.slice(rows.findIndex((row) => row.includes('live')) + 1).flat()
  for (const { file, text } of files) {
    if (!above.includes(file.split('/')[0] ?? '') || file === 'app/boot.ts') continue
    for (const name of usedOfLive(file, text).filter((each) => main.has(each)))
      fail(`src/${file} imports ${name}, which runs in the main console: ask for it by actions`)
  }
}

/** Lists of the state, and the one file that sets each. */
const doors = { presets: 'library/scenes/presets.ts', videoLoopsBank: 'library/media/bank-items.ts' }

function checkDoors() {
  for (const { file, text } of files) {
    for (const [list, door] of Object.entries(doors)) {
      if (file !== door && isSetIn(text, list)) fail(`src/${file} sets state.${list}: src/${door} does that`)
    }
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  checkLayers()
  checkPresses()
  checkDoors()
}
