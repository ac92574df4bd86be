/** What tells where a line of a Spanish song may end, and where it had better. */

const words = (list: string): ReadonlySet<string> => new Set(list.split(' '))

/** No line ends with one of these. */
const bound = words(
  'el la los las un una unos unas al del lo de en por para con sin sobre entre hacia hasta desde ante bajo segun según ' +
    'contra tras a y e o u ni que qué quien quién cual cuál cuyo donde dónde cuando cuándo como cómo si no me te se nos ' +
    'os le les mi mis tu tus su sus nuestro nuestra nuestros nuestras tan muy mas más este esta estos estas ese esa ' +
    'aquel aquella todo toda todos todas cada gran san',
)
const clauseStarters = words(
  'en por para con sin sobre entre hacia hasta desde ante bajo delante cerca dentro fuera alrededor que quien donde ' +
    'cuando como mientras aunque porque pues y o pero sino a al del',
)
const clitics = words('no nunca jamas jamás ya me te se nos le les lo la')
const compoundStarters = words(
  'antes despues después delante detras detrás cerca lejos dentro fuera encima debajo alrededor aun aún',
)
const compoundEnds = words('de del que cuando')
const determiners = words('el la los las un una mi tu su')
const verbs = words(
  'es eres soy somos son era fue sere seré esta está estas estás estoy estamos hay tiene tienes tengo puedo puede ' +
    'puedes pudiera quiero quieres vengo viene voy vas va vamos canto canta adoro adora alabo alaba rindo entrego ' +
    'clamo creo vivo reina reinas abre abres llena llenas rompe sana salva vencio venció murio murió resucito ' +
    'resucitó derrama desciende',
)
const verbEnding = /(?:aste|iste|aron|ieron|aré|are|eré|ere|iré|ire|ará|ara|erá|irá|ira|ando|iendo|amos|emos|imos)$/

export const cleanWord = (word: string): string => word.toLowerCase().replaceAll(/[^a-záéíóúüñ]/g, '')

const isVerb = (word: string) => verbs.has(word) || (word.length >= 5 && verbEnding.test(word))

export const endsInPunctuation = (word: string): boolean => /[,;:—.!?)»"']$/.test(word)

/** Whether a line may end between these words, of which the first has no punctuation behind it. */
export const mayPart = (word: string, next: string): boolean =>
  !bound.has(word) && !(compoundStarters.has(word) && compoundEnds.has(next))

/** How good a line begins with these words. */
export function scoreOfStart(first: string, second: string): number {
  if (clitics.has(first) && (isVerb(second) || clitics.has(second))) return 17
  if (clauseStarters.has(first)) return 14
  return isVerb(first) ? 10 : 0
}

/** A verb and what it acts on belong together: "abre los | cielos", "abre | los cielos". */
export const partsVerbFromObject = (word: string, next: string): boolean => isVerb(word) && determiners.has(next)
