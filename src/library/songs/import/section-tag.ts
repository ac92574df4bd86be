import { chordsIn } from '../chord'
import { isRemark, placeOf, readNameWords, type Word } from './section-words'

/** What sections are called, and the desk's name for them. What follows the name stays, where it tells them apart. */
const rules: readonly [name: RegExp, tag: string][] = [
  [/^INTRO.*/, 'INTRO'],
  [/^(?:INSTRUMENTA|INTERL[UÚ]D).*/, 'INSTRUMENTAL'],
  [/^(?:(?:OUTRO|FINAL).*|FIN$|END$)/, 'FINAL'],
  [/^(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O|REFRAIN|REFR\b)/, 'CORO'],
  [/^PR[EÉ][\s-]*(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O)/, 'PRE-CORO'],
  [/^POST?[\s-]*(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O)/, 'POST-CORO'],
  [/^(?:VERS[EO]|ESTROF[AE]|ESTR?\.?(?= \d)|STANZA)/, 'VERSO'],
  [/^V\.? (?=\d)/, 'V'],
  [/^(?:BRIDGE|PUENTE|PTE\b|PONTE\b)/, 'PUENTE'],
]

function tagOf(name: string): string {
  const rule = rules.find(([pattern]) => pattern.test(name))
  return rule ? name.replace(...rule) : name.slice(0, 24)
}

export interface SectionName {
  section: string
  /** Tells also how often. */
  tag: string
  /** What else is said of it. */
  remark: string
}

/** As it stands above the section. */
export const titleOf = ({ tag, remark }: SectionName): string => (remark ? `${tag} (${remark.toUpperCase()})` : tag)

export const longestName = 60
const brackets = /[([{<]([^()[\]{}<>]*)[)\]}>]/g
const signOfWords = /,(?!\s*[\dIVX])|[;!?¡¿+]|[^\s|]\s*\|\s*[^\s|]/
/** "[Solo]", "Solo:", "::Solo::", "Coro - todos" */
const mark = /^\W*[[<*#=]|::|--|:\W*$| [-–] \p{L}/u
const timesAlone = /^(?:x ?\d|\d ?x|bis|\d (?:veces|vezes|times))$/i

const textOf = (words: readonly Word[], wanted: string) => words.find(({ kind }) => kind === wanted)?.text

/** The section that a line names if it says nothing else: "Segunda estrofa.", "*Coro* (x2)", "//Verso II (Parte 1)". */
export function readSectionName(line: string): SectionName | undefined {
  if (line.length > longestName) return undefined
  const inside = [...line.matchAll(brackets)].map(([, text = '']) => text.trim())
  const outside = line.replace(brackets, ' ')
  // "(Coro) x2"
  const isInBrackets = inside.length > 0 && isRemark(outside) && !readNameWords(outside, true)
  const said = outside.replace(/^[^\p{L}\d]+|[^\p{L}\d]+$/gu, '')
  const [written = '', ...beside] = isInBrackets ? [...inside, said] : [outside, ...inside]
  const words = signOfWords.test(written) ? undefined : readNameWords(written, mark.test(isInBrackets ? line : outside))
  if (!words) return undefined

  const { before, name, after } = words
  const all = [...before, ...after]
  const place = all.find(({ kind }) => kind === 'place')
  const end = after.find(({ text }) => text === 'final')
  const times = textOf(all, 'times') ?? beside.find((text) => timesAlone.test(text))
  const others = after.filter((word) => word !== place && word !== end && word.kind !== 'times')
  const remarks = [others.map(({ text }) => text).join(' '), ...beside.filter((text) => !timesAlone.test(text))]

  const nameOf = (...parts: (string | number | undefined)[]) => tagOf(parts.filter(Boolean).join(' ').toUpperCase())
  const last = textOf(before, 'last')?.replace('u', 'ú')
  return {
    section: nameOf(name, placeOf(place?.text)),
    tag: nameOf(last, name, placeOf(place?.text), end?.text, times?.replace(/ ?x ?/i, 'x')),
    remark: remarks.filter(Boolean).join(', '),
  }
}

const aboutSong =
  /^(?:bpm|tempo|tom|ton[oe]|tonalidad|capo(?:traste)?|cejilla|acordes|comp[aá]s|ritmo|afinaci[oó]n|key)(?: (?:original|de|en))?(?:\s*[:=]|\s+(\S+)(?: (?:bpm|mayor|menor|traste))?$)/i

/** "BPM 72", "Tono original: Re mayor", "Ritmo: balada" */
function isAboutSong(note: string): boolean {
  const [told, value = ''] = aboutSong.exec(note) ?? []
  return told !== undefined && (!value || /^\d/.test(value) || chordsIn(value).length > 0)
}

const sound =
  /^(?:melisma|vocali[sz]aci[oó]n|improvisaci[oó]n|ad lib(?:itum)?|instrumental|hablado|palmas|pausa|(?:dos|tres|cuatro) veces)$/i
const repeatWord = /^(?:se )?rep(?:et|it|eat)\p{L}*(?: (?:al|el|la|o|the|desde|todo))*(?: |$)/iu

/** Whether "Repetir" and these words are for the band. "Repite conmigo" is sung. */
function isRepeated(what: string, isInBrackets: boolean): boolean {
  if (!what) return isInBrackets
  return readSectionName(what) !== undefined || (isRemark(what) && (isInBrackets || /\d/.test(what)))
}

/** What a line of lyrics tells the band alone: "[x2]", "(bis)", "Repetir coro". */
export function readBandNote(line: string): string | undefined {
  if (line.length > longestName) return undefined
  const written = line.trim()
  const note = written.replace(/^[([{]([^[\](){}]*)[\])}]$/, '$1').trim()
  const isInBrackets = note !== written
  const what = note.replace(repeatWord, '')
  const isForBand =
    (what !== note && isRepeated(what, isInBrackets)) ||
    (isInBrackets && sound.test(note)) ||
    timesAlone.test(what) ||
    /^(?:\d+ ?(?:bpm|BPM)|REPET[Ii]R)$/.test(note) ||
    isAboutSong(note)
  return isForBand ? note : undefined
}

/** The tag for what another program calls a section: "Chorus 2:" is "CORO 2". */
export function normalizeHolyricsSectionTag(rawDesc: string, fallbackTag: string): string {
  const name = rawDesc.trim().toUpperCase().replace(/:$/, '').trim()
  if (!name || name === '.' || name === '-') return fallbackTag
  const known = readSectionName(name)
  return known ? titleOf(known) : tagOf(name)
}
