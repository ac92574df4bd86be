const wordsOf = (text: string): ReadonlySet<string> => new Set(text.split(/\s+/))

/** The words that slide texts may emphasise. */
export const SEMANTIC_KEY_WORDS = wordsOf(
  `JESÚS JESUS CRISTO DIOS SEÑOR SENOR SANTO GLORIA PODEROSO PODER AMOR PAZ VIDA LUZ FE REY ETERNO SALVADOR REDENTOR
  ESPÍRITU ESPIRITU CORAZÓN CORAZON ALELUYA AMÉN AMEN LIBERTAD SANIDAD MILAGRO CORDERO PADRE`,
)

/** Output windows emphasise only these. */
export const KEY_WORDS_OF_OUTPUTS = wordsOf(
  'JESÚS JESUS CRISTO DIOS SEÑOR SANTO GLORIA PODEROSO AMOR PAZ VIDA LUZ FE REY',
)
