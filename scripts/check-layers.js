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

/**
 * What a file imports of the desk's own, however it is written, as paths from the source root.
 * @param {string} file
 * @param {string} text
 */
export const importsOf = (file, text) =>
  [...text.matchAll(imports)].map(([, , name = '']) =>
    name.startsWith('#') ? posix.normalize(name.slice(1)) : posix.join(posix.dirname(file), name),
  )

function check() {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => /\.(ts|js)$/.test(name))
  const faults = files.flatMap((file) =>
    importsOf(file, readFileSync(`src/${file}`, 'utf8')).flatMap((imported) => {
      const fault = faultOf(file, imported)
      return fault ? [`src/${file} imports ${imported}: ${fault}`] : []
    }),
  )
  for (const fault of faults) console.error(fault)
  if (faults.length > 0) process.exitCode = 1
}

/** Lists of the state, and the one file that sets each. */
const doors = { presets: 'library/scenes/presets.ts', videoLoopsBank: 'library/media/bank-items.ts' }

function checkDoors() {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => /\.ts$/.test(name))
  for (const file of files.filter((name) => !name.endsWith('.test.ts'))) {
    const text = readFileSync(`src/${file}`, 'utf8')
    for (const [list, door] of Object.entries(doors)) {
      if (file === door || !text.includes(`state.${list} = `)) continue
      console.error(`src/${file} sets state.${list}: src/${door} does that`)
      process.exitCode = 1
    }
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  check()
  checkDoors()
}
