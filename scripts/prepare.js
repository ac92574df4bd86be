// Makes a fresh machine ready: the packages of the lock file, and a browser to draw with.
import { execSync, spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { findBrowser } from '../src/host/find-browser.js'

const modifiedAt = (/** @type {string} */ path) => (existsSync(path) ? statSync(path).mtimeMs : 0)

if (modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')) {
  execSync('npm ci --no-audit --no-fund', { stdio: 'inherit' })
}

if (!findBrowser() && existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
  const aptGet = (/** @type {string[]} */ ...args) => spawnSync('apt-get', ['-q', ...args], { stdio: 'inherit', env })
  aptGet('update')
  // Debian's name for it, then Ubuntu's.
  if (aptGet('install', '-y', 'chromium').status !== 0) aptGet('install', '-y', 'chromium-browser')
}

if (!findBrowser()) {
  console.error('Zolva VJ Studio needs Chrome, Edge or Chromium: install one of them and start again.')
  process.exit(1)
}
