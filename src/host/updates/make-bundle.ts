/*
 * Reads a folder of built pages into a bundle and signs it with the same function that the
 * reader's check relies on.
 */
import type { KeyLike } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { BUNDLE_TYPE, type Bundle, signatureOf } from './bundle'

const isText = (path: string) => /\.(html|js|mjs|css|json|svg|txt)$/.test(path)
const isFont = (path: string) => /\.woff2?$/.test(path)

/** Puts built pages into one signed file. Fonts that the base version has, too, stay out: an install copies them. */
export function makeBundle(pages: string, version: string, privateKey: KeyLike, basePages?: string): Bundle {
  // The recursive listing names folders too, hence the filter. Sorting keeps the signed bytes
  // independent of the order in which the system lists files.
  const paths = readdirSync(pages, { recursive: true, encoding: 'utf8' })
    .filter((path) => statSync(join(pages, path)).isFile())
    .filter((path) => !basePages || !isFont(path) || !existsSync(join(basePages, path)))
    .sort()
  const files = Object.fromEntries(
    paths.map((path) => {
      const bytes = readFileSync(join(pages, path))
      // Other files go as base64, since reading their bytes as text could change them.
      const file = isText(path) ? bytes.toString() : { encoding: 'base64', content: bytes.toString('base64') }
      return [path.replaceAll('\\', '/'), file]
    }),
  )
  return { type: BUNDLE_TYPE, version, files, signature: signatureOf({ version, files }, privateKey) }
}
