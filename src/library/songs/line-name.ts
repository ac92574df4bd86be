import { readHeader } from './editor-lines'
import { isCutShort } from './first-words'
import { readBandNote, readSectionName, type SectionName } from './import/section-tag'

/** "[Verso 1: Ana y Juan]" names who sings it, too, and "[Coro: Gloria...]" what. */
const singers = /^\[([^\]:]+):([^\]]*)\]$/
/** Hymnals number their verses: "2" or "2." on a line of its own. */
const numberLine = /^(\d{1,2}) ?[.):ºª°-]{0,2}$/

/** In brackets any words are a name: "[Primera parte]", "[Coro | 8b]". */
export function readName(line: string): SectionName | undefined {
  const [, number] = numberLine.exec(line) ?? []
  if (number) return readSectionName(`Verso ${number}`)
  const [, name, rest = ''] = singers.exec(line) ?? []
  if (name) return readSectionName(`${name} ${rest}`) ?? readSectionName(isCutShort(rest) ? `${name} (${rest})` : name)
  const known = readSectionName(line)
  const { section = '' } = (!known && !readBandNote(line) && readHeader(line)) || {}
  if (!section || /^vac[ií]o$/i.test(section)) return known
  const named = readSectionName(`[${section}]`)?.section ?? section.toUpperCase()
  return { section: named, tag: line.slice(1, -1).trim(), remark: '' }
}
