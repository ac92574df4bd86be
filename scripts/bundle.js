// Makes the update that running desks install: node scripts/bundle.js VERSION PRIVATE_KEY.pem [PAGES OF THE BASE VERSION]
import { execSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { runSource } from './started-desk.js'

const [version, keyFile, basePages] = process.argv.slice(2)
if (!version || !keyFile) {
  console.error('npm run bundle -- VERSION PRIVATE_KEY.pem [PAGES OF THE BASE VERSION]')
  process.exit(1)
}
execSync('npm run --silent build', { stdio: 'inherit' })
/** @type {typeof import('../src/host/updates/make-bundle')} */
const { makeBundle } = await runSource('host/updates/make-bundle.ts')
const text = JSON.stringify(makeBundle('dist/pages', version, readFileSync(keyFile), basePages))
const file = `dist/update-${version}.json`
writeFileSync(file, text)
console.log(`${file}: ${(text.length / 1e6).toFixed(1)} MB`)
