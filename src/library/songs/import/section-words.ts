import { plainLetters } from '#model/basics/finder'

/** By the letters that they begin with. */
const ordinals = [
  'prim|first',
  'segund|second',
  'tercer|terceir|third',
  'cuart|quart|fourth',
  'quint|fifth',
  'sext|sixth',
]
const romans = ['i', 'ii', 'iii', 'iv', 'v', 'vi', 'vii', 'viii', 'ix', 'x']

const ordinal = `(?:${ordinals.join('|')})[a-z]*`
const chorus = 'coro|chorus|estribillo|refrao|refrain|refr'

/** The words with which sections are named and bands are told something, in the order in which they are tried. */
const kinds = Object.entries({
  times:
    '(?:x )?(?:\\d+|dos|tres|cuatro) (?:ve[cz]es|vez|times)|x \\d+|\\d+ x(?! \\d)|ve[cz]es \\d+|bis|x ?n|n(?! \\d)',
  name:
    `(?:pre|post?) ?(?:${chorus})|${chorus}|estrof[ae]|pte|verso|verse|stanza|(?:estr?|v)(?= \\d)|puente|bridge|` +
    'intro(?:duccion|ducao)?|interlud(?:io|e)|intermedio|instrumental|outro|coda|final',
  /** Lyrics have these, too. */
  doubtful: 'solo|entrada|salida|ponte|tag|vamp|break|hook|riff|ending|end|fin',
  played:
    'piano|guitarras?|bateria|teclados?|violin|saxo(?:fon)?|organo|flauta|armonica|acustic[ao]|electric[ao]|' +
    `mosaico|musical|inicial|principal|(?:${ordinal}|\\d+ (?:[rdt]a|era)) (?:vuelta|vez|parte)`,
  last: 'ultim[oa]',
  place: `(?:n[oº]? )?\\d+(?: (?:[rdt]?[ao]|er|[ªº])(?= ))?|${ordinal}|${romans.toReversed().join('|')}`,
  letter: '[a-g](?=$)',
  joint: 'y|de|con',
  remark:
    'hombres|varones|mujeres|damas|ninos|ninas|jovenes|tod[ao]s|junt[ao]s|men|women|lider|solista|voz|voces|unisono|' +
    'trompetas?|bajo|banda|palmas|suave|fuerte|lento|rapido|despacio|fondo|tono|capp?ella|' +
    'b|barras?|compas(?:es)?|compassos?|bars?|tiempos?|beats?|x|ve[cz]es|vez|vuelta|parte|times',
  filler: 'a|en|only|no|sin|sola|el|la|las|los|muy|mas|una?|otra|varias|subir|sube|bajar|baja',
}).map(([kind, words]) => ({ kind, pattern: new RegExp(`(?:${words})(?: |$)`, 'y') }))

export interface Word {
  kind: string
  text: string
}

/** What the words of a text tell the band, or nothing where one of them does not. */
function readWords(written: string): Word[] | undefined {
  const text = (plainLetters(written).match(/\p{L}+|\d+/gu) ?? []).join(' ')
  const words: Word[] = []
  for (let at = 0; at < text.length; ) {
    const found = kinds.find(({ pattern }) => {
      pattern.lastIndex = at
      return pattern.test(text)
    })
    if (!found) return undefined
    const end = found.pattern.lastIndex
    words.push({ kind: found.kind, text: text.slice(at, end).trim() })
    at = end
  }
  return words
}

/** "solo mujeres" and "4 compases" are for the band. In "Coro (Santo, santo)" these are words to sing. */
export function isRemark(text: string): boolean {
  const words = readWords(text)
  if (!words) return false
  return words.length === 0 || words.some(({ kind }) => !['joint', 'filler', 'doubtful'].includes(kind))
}

/** Which one "2", "II" or "Segunda" is. */
export const placeOf = (written = ''): number =>
  Number(/\d+/.exec(written)?.[0]) ||
  romans.indexOf(written) + 1 ||
  ordinals.findIndex((beginnings) => new RegExp(`^(?:${beginnings})`).test(written)) + 1

/** Whether nobody sings these words behind the name of a section. */
function isPlain(name: Word, after: readonly Word[]): boolean {
  const isKnown = after.every(({ kind, text }) => !['remark', 'filler', 'doubtful'].includes(kind) || text === 'solo')
  const isComplete = !['joint', 'doubtful'].includes(after.at(-1)?.kind ?? '')
  const isSure = after.some(({ kind, text }) => kind === 'played' || (kind === 'times' && /\d/.test(text)))
  return isKnown && isComplete && (name.kind === 'name' || isSure)
}

/** The words of a section's name, parted at what it is called. Behind a sure one, a mark allows more of them. */
export function readNameWords(written: string, isMarked: boolean) {
  const words = readWords(written) ?? []
  const at = words.findIndex(({ kind }) => kind === 'name' || kind === 'doubtful')
  const [before, after] = [words.slice(0, at), words.slice(at + 1)]
  const name = words[at]
  if (!name || !before.every(({ kind }) => ['times', 'last', 'place'].includes(kind))) return undefined
  const isSure = isMarked && (name.kind === 'name' || after.length === 0)
  return isSure || isPlain(name, after) ? { before, name: name.text, after } : undefined
}
