// Makes a fresh machine ready: the packages of the lock file, and a browser to draw with.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { findBrowser } from '../src/host/find-browser.js'

const modifiedAt = (/** @type {string} */ path) => (existsSync(path) ? statSync(path).mtimeMs : 0)

/** Runs a command whose output only matters when it fails, and tells whether it did its work. */
function runs(/** @type {string} */ command) {
  try {
    execSync(command, {
      stdio: 'pipe',
      maxBuffer: Number.POSITIVE_INFINITY,
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    })
    return true
  } catch (error) {
    console.error(String(error))
    return false
  }
}

const [major = 0, minor = 0] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(
    `Zolva VJ Studio needs Node 20.19 or newer, and this is ${process.version}: get it from https://nodejs.org`,
  )
  process.exit(1)
}

if (modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')) {
  console.log('Installing the packages of the desk: this takes a minute.')
  if (!runs('npm ci --no-audit --no-fund')) {
    console.error('The packages could not be installed: the first start needs the internet.')
    process.exit(1)
  }
}

const hasApt = existsSync('/usr/bin/apt-get')
if (!findBrowser() && hasApt && process.getuid?.() === 0) {
  console.log('Installing Chromium, which draws the desk: this takes a few minutes.')
  const install = 'apt-get install -qy --no-install-recommends'
  runs('apt-get update -q')
  // Debian's name for it, then Ubuntu's.
  runs(`${install} chromium`) || runs(`${install} chromium-browser`)
}

if (!findBrowser()) {
  console.error('Zolva VJ Studio needs Chrome, Edge or Chromium: install one of them and start again.')
  if (hasApt) console.error('    sudo apt install chromium            (on Ubuntu: chromium-browser)')
  process.exit(1)
}
