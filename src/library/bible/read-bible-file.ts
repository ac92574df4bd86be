import type { BibleVerseRow } from '#model/bible/bible-records'
import { readXml } from '../read-xml'
import { versesInJson } from './read-json-bible'
import { titleInXml, versesInXml } from './read-xml-bible'
import { cleanVersionCode } from './version-code'
import { detectBibleVersionFromFilenameOrXml } from './version-of-file'

/** The versions that the desk has when a file comes in. */
export interface KnownVersions {
  installed: readonly string[]
  inUse: string
}

/**
 * The verses of a file in any form, and the version that they are in: the given one, else the one that the file tells,
 * else the one in use. Fails when the file is broken; one of another kind has no verses.
 */
export function readBibleFile(
  text: string,
  fileName: string,
  forcedVersion: string,
  { installed, inUse }: KnownVersions,
): { version: string; verses: BibleVerseRow[] } {
  const versionOf = (title?: string) =>
    cleanVersionCode(forcedVersion || detectBibleVersionFromFilenameOrXml(fileName, title) || inUse)
  const content = text.trim()
  if (content.startsWith('<')) {
    const root = readXml(content)
    const version = versionOf(titleInXml(root))
    return { version, verses: versesInXml(root, version) }
  }
  const version = versionOf()
  return { version, verses: /^[[{]/.test(content) ? versesInJson(JSON.parse(content), version, installed) : [] }
}
