import { readXml } from '#model/basics/read-xml'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { withoutExtension } from '../without-extension'
import { versesInJson } from './read-json-bible'
import { titleInXml, versesInXml } from './read-xml-bible'
import { cleanVersionCode } from './version-code'
import { detectBibleVersionFromFilenameOrXml } from './version-of-file'

/** "Biblia de Estudio" as "BIBLIADEESTU". */
const codeOf = (name: string) =>
  name
    .normalize('NFD')
    .replace(/[^a-z0-9]/gi, '')
    .toUpperCase()
    .slice(0, 12)

/**
 * The verses of a file in any form, and the version that they are in: the given one, else the one that the file tells,
 * else one named after its title or itself. Fails when the file is broken; one of another kind has no verses.
 */
export function readBibleFile(
  text: string,
  fileName: string,
  forcedVersion: string,
  installed: readonly string[],
): { version: string; verses: BibleVerseRow[] } {
  const versionOf = (title = '') =>
    cleanVersionCode(
      forcedVersion ||
        detectBibleVersionFromFilenameOrXml(fileName, title) ||
        codeOf(title) ||
        codeOf(withoutExtension(fileName)) ||
        'BIBLIA',
    )
  const content = text.trim()
  if (content.startsWith('<')) {
    const root = readXml(content)
    const version = versionOf(titleInXml(root))
    return { version, verses: versesInXml(root, version) }
  }
  const version = versionOf()
  return { version, verses: /^[[{]/.test(content) ? versesInJson(JSON.parse(content), version, installed) : [] }
}
