/** One line of the song editor's text, as both the slides and its colours read it. */

const headerLine = /^\[([^\]:]+)\]$/
const barsOfHeader = /\|\s*(\d+)\s*(?:b|barras?)$/i
const tagLine = /^\s*(?:\/\/)?#([A-Za-z0-9ÁÉÍÓÚáéíóúÑñ_-]+)(?: (.*))?$/
const tagStart = /^(?:\/\/)?#([A-Za-z0-9ÁÉÍÓÚáéíóúÑñ_-]+)/

/** "e|---0---2---|": a string of the guitar. */
const guitarString = /^(?:[a-g][#b]?|do|re|mi|fa|sol|la|si)?[ \t]*[|:][-\d\s|:.~^()<>*/\\hpbrstvx=]*$/i
const isTablature = (line: string) => line.includes('--') && guitarString.test(line.trim())

/** What stands in "[VERSO 1 | 8b]": the section and how many bars it lasts. */
export function readHeader(line: string): { section: string; bars?: number } | undefined {
  const content = headerLine.exec(line.trim())?.[1]?.trim()
  if (content === undefined) return undefined
  const bars = barsOfHeader.exec(content)
  if (!bars) return { section: content }
  return { section: content.slice(0, bars.index).trim(), bars: Number(bars[1]) || 4 }
}

/** "//#CUE Banda suave", or a tablature: a line for the stage. */
export function readTagLine(line: string): { code: string; text: string } | undefined {
  if (isTablature(line)) return { code: 'TAB', text: line.trimEnd() }
  const [, code, text = ''] = tagLine.exec(line) ?? []
  return code ? { code: code.toUpperCase(), text: text.trimEnd() } : undefined
}

/** The code that a line begins with, also while its text is not written yet. */
export const tagCodeAt = (line: string): string | undefined =>
  isTablature(line) ? 'TAB' : tagStart.exec(line)?.[1]?.toUpperCase()
