// Builds the desk when its sources are newer than the last build. A second start must not
// replace the pages under the desk that is running.
import { execSync } from 'node:child_process'
import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const sources = [
  'package-lock.json',
  'vite.config.ts',
  'src',
  ...readdirSync('src', { recursive: true, encoding: 'utf8' }).map((name) => join('src', name)),
]
const changedAt = Math.max(...sources.map((path) => statSync(path).mtimeMs))
// The host is built last.
const builtAt = existsSync('dist/host/main.js') ? statSync('dist/host/main.js').mtimeMs : 0

if (changedAt > builtAt) execSync('npm run --silent build', { stdio: 'inherit' })
