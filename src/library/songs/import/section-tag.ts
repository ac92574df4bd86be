import { normBibleSearchStr } from '../search-songs'

/** What sections are called, and the desk's name for them. What follows the name stays, where it tells them apart. */
const rules: readonly [name: RegExp, tag: string][] = [
  [/^INTRO.*/, 'INTRO'],
  [/^(?:INSTRUMENTA|INTERL[UÚ]D).*/, 'INSTRUMENTAL'],
  [/^(?:(?:OUTRO|FINAL).*|FIN$|END$)/, 'FINAL'],
  [/^(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O|REFRAIN)/, 'CORO'],
  [/^PR[EÉ][\s-]*(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O)/, 'PRE-CORO'],
  [/^POST?[\s-]*(?:CHORUS|CORO|ESTRIBILLO|REFR[AÃ]O)/, 'POST-CORO'],
  [/^(?:VERS[EO]|ESTROFA|ESTR?\.?(?= \d)|STANZA)/, 'VERSO'],
  [/^V\.? (?=\d)/, 'V'],
  [/^(?:BRIDGE|PUENTE|PONTE\b)/, 'PUENTE'],
]

/** By the letters that they begin with. */
const ordinals = [
  'prim|first',
  'segund|second',
  'tercer|terceir|third',
  'cuart|quart|fourth',
  'quint|fifth',
  'sext|sixth',
]
const romans = ['I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX', 'X']

const name =
  'estrofa|estr?\\.?(?=\\s*\\d)|verso|verse|v\\.?(?=\\s*\\d)|stanza|(?:pr[eé]|post?)[ -]?(?:coro|chorus|estribillo|refr[ãa]o)|coro|chorus|estribillo|refr[ãa]o|refrain|' +
  // Without a sign behind them, these are words to sing.
  'ponte(?=\\s*[:)*\\]])|(?:solo|tag|vamp|break|hook|riff|ending|end|fin)(?=[\\s\\d]*\\])|' +
  'puente|bridge|intro(?:ducci[oó]n|du[cç][aã]o)?|interl[uú]d(?:io|e)|instrumental|outro|coda|final'
const before = `(?:(\\d{1,2})(?:[ªº°]|r[ao]|d[ao]|t[ao]|er)|((?:${ordinals.join('|')})[a-z]*)|([uú]ltim[oa]))\\s+`
const after = `(?:\\s*(\\d{1,2})[ªº°]?|\\s+(${romans.join('|')})|\\s+(final))(?![\\wÀ-ÿ])`
const times = '[([]?(x\\s?\\d|\\d\\s?x|bis|\\d (?:veces|vezes|times))[)\\]]?'
const note = '\\s*(\\([^():[\\]]+\\))'
const sectionName = new RegExp(
  `^[\\s*_#=~<([–—-]*(?:${before})?(${name})(?:${after})?(?:[\\s*_:)\\]–—-]*${times})?(?:${note})?[\\s*_#=~>)\\]:.–—-]*$`,
  'i',
)

const numberOf = (ordinal: string) =>
  ordinals.findIndex((beginnings) => new RegExp(`^(?:${beginnings})`, 'i').test(ordinal)) + 1

function tagOf(name: string): string {
  const rule = rules.find(([pattern]) => pattern.test(name))
  return rule ? name.replace(...rule) : name.slice(0, 24)
}

const longestName = 60

const who = 'hombres|varones|mujeres|damas|ninos|ninas|jovenes|todos|todas|men|women|lider|solista|voz|voces|unisono'
const how = 'suave|fuerte|lento|rapido|despacio|piano|guitarras?|bajo|bateria|banda|palmas|instrumental|capp?ella|final'
const long = 'b|barras?|compas(?:es)?|compassos?|bars?|tiempos?|beats?|x|ve[cz]es|times'
const forBand = new RegExp(`^(?:${who}|${how}|${long})$`)
const between = /^(?:a|solo|only|sin|con|de|y|las?|los|el|muy|mas)$/

/** "(solo mujeres)" and "(4 compases)" are for the band. In "Coro (Santo, santo)" these are words to sing. */
function isRemark(text: string): boolean {
  const words = normBibleSearchStr(text).match(/\p{L}+/gu) ?? []
  return (
    (words.length === 0 || words.some((word) => forBand.test(word))) &&
    words.every((word) => forBand.test(word) || between.test(word))
  )
}

/** The section that a line names if it says nothing else: "Segunda estrofa.", "*Coro* (x2)". Its tag tells how often, too. */
export function readSectionName(line: string): { section: string; tag: string } | undefined {
  const [, count, ordinal = '', last = '', called, number, roman = '', end = '', repeats = '', remark = ''] =
    (line.length <= longestName && sectionName.exec(line)) || []
  if (!called || (remark && !line.startsWith('[') && !isRemark(remark))) return undefined
  const place = Number(count ?? number) || numberOf(ordinal) || romans.indexOf(roman.toUpperCase()) + 1
  const nameOf = (...words: (string | number)[]) => tagOf(words.filter(Boolean).join(' ').toUpperCase())
  const tag = nameOf(last, called, place, end, repeats)
  return { section: nameOf(called, place), tag: remark ? `${tag} ${remark.toUpperCase()}` : tag }
}

const repeat = new RegExp(`^(?:${times})$`, 'i')
const repeatWord = /^(?:se )?rep(?:et|it|eat)\p{L}*(?: (?:al|el|la|o|the|desde|todo))*(?: |$)/iu

/** What a line of lyrics tells the band alone: "[x2]", "(bis)", "Repetir coro". */
export function readBandNote(line: string): string | undefined {
  if (line.length > longestName) return undefined
  const [, bracket, note = ''] = /^([[(]?)([^[\]()]*)[\])]?$/.exec(line.trim()) ?? []
  const what = note.replace(repeatWord, '')
  const isRepeated = what !== note && (readSectionName(what) || (bracket && !what))
  return isRepeated || repeat.test(what) ? note.trim() : undefined
}

/** The tag for what another program calls a section: "Chorus 2:" is "CORO 2". */
export function normalizeHolyricsSectionTag(rawDesc: string, fallbackTag: string): string {
  const name = rawDesc.trim().toUpperCase().replace(/:$/, '').trim()
  if (!name || name === '.' || name === '-') return fallbackTag
  return readSectionName(name)?.tag ?? tagOf(name)
}
