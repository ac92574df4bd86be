import type { KeyLike } from 'node:crypto'
import { existsSync } from 'node:fs'
import { cp, mkdir, rm, writeFile } from 'node:fs/promises'
import { dirname, join, posix } from 'node:path'
import { BASE_EXE_VERSION } from '#model/basics/product'
import type { Update } from '#model/desk/bridge'
import { phonePages } from '#model/phones/phone-pages'
import { type Bundle, contentOf, readBundle } from './bundle'
import { fetchUrlTextRaw } from './fetch-text'
import { META_FILE, type PageFolders } from './page-folders'

/** Of the shipped pages, what a bundle may leave out. */
const shippedParts = ['assets', 'packs', 'favicon.png', 'icon-192.png', ...phonePages.map((name) => `${name}.html`)]

/** Below the folder, wherever the path wants to lead. */
const placeIn = (folder: string, path: string) => join(folder, posix.normalize(`/${path.replaceAll('\\', '/')}`))

async function unpack({ files }: Bundle, folder: string): Promise<void> {
  for (const [path, file] of Object.entries(files)) {
    const place = placeIn(folder, path)
    await mkdir(dirname(place), { recursive: true })
    await writeFile(place, contentOf(file))
  }
}

/** Puts the pages of a bundle in place of the installed ones, and answers their version. The host goes on serving meanwhile. */
export async function installBundle(
  { bundleUrl, expectedVersion }: Update,
  folders: PageFolders,
  publicKey: KeyLike,
): Promise<string> {
  if (!bundleUrl) throw new Error('URL de actualización vacía.')
  const bundle = readBundle(await fetchUrlTextRaw(bundleUrl), expectedVersion, publicKey)
  const version = String(bundle.version || expectedVersion || BASE_EXE_VERSION)
  const staging = join(folders.dataFolder, `live_app_staging_${Date.now()}`)
  try {
    await mkdir(staging, { recursive: true })
    for (const part of shippedParts) {
      const shipped = join(folders.shippedPages, part)
      if (existsSync(shipped)) await cp(shipped, join(staging, part), { recursive: true })
    }
    await unpack(bundle, staging)
    const meta = { version, installedAt: new Date().toISOString() }
    await writeFile(join(staging, META_FILE), JSON.stringify(meta, null, 2))
    folders.replaceBy(staging)
  } finally {
    await rm(staging, { recursive: true, force: true })
  }
  return version
}
