// Measures the desk without a graphics card: `npm run bench`, or `npm run bench -- scenes` for one of the measurements.
// Each file in scripts/bench is one: it exports `title` and `measure`, which answers rows for a table and a summary.
import { readdirSync } from 'node:fs'
import { machinePauses } from './machine-pauses.js'

const folder = new URL('./bench/', import.meta.url)
const wanted = process.argv.slice(2)
const names = readdirSync(folder).map((file) => file.replace('.js', ''))

for (const name of names.filter((each) => wanted.length === 0 || wanted.includes(each))) {
  const { title, measure } = await import(new URL(`${name}.js`, folder).href)
  console.log(`\n${title}`)
  const { rows, summary } = await measure()
  console.table(rows)
  if (summary) console.log(summary)
}

const pauses = (await machinePauses()).map(({ from, to }) => Math.round(to - from))
if (pauses.length > 0) {
  console.log(`\nThe machine looked through its memory ${pauses.length} times, for up to ${Math.max(...pauses)} ms.`)
  console.log('Gaps between frames at these moments are left out.')
}
