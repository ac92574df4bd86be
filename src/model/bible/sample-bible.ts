import type { BibleVerseRow } from './bible-records'

/**
 * Each code becomes a field of each sample verse, so one added here gives all samples a further
 * text.
 */
export const DEFAULT_BIBLE_VERSIONS = ['NTV', 'RVR60', 'NVI', 'LBLA', 'NBLA']

/**
 * It is both written and looked for, its last space included. After a change here, samples made
 * with the former sign no longer count as samples.
 */
const SIGN = '(Muestra) '

/** Whether a text only stands in for a verse. */
export const isSampleText = (text: unknown): boolean => typeof text === 'string' && text.startsWith(SIGN)

/** To try the desk before a Bible is installed: what each passage is about, in our own words. The translations belong to their publishers. */
const samples: readonly [book: string, ch: number, v: number, about: string][] = [
  ['Génesis', 1, 1, 'Así empieza todo: el origen del mundo.'],
  ['Éxodo', 20, 3, 'El primero de los diez mandamientos.'],
  ['Salmos', 23, 1, 'Un canto de confianza: quien cuida del rebaño.'],
  ['Salmos', 23, 2, 'El canto sigue con un descanso junto al agua.'],
  ['Salmos', 23, 3, 'Después vienen las fuerzas nuevas y el buen camino.'],
  ['Salmos', 23, 4, 'Y en el valle oscuro, alguien acompaña.'],
  ['Proverbios', 3, 5, 'Un consejo sobre en quién apoyarse.'],
  ['Isaías', 40, 8, 'Lo que se marchita y lo que permanece.'],
  ['Mateo', 11, 28, 'Una invitación para la gente cansada.'],
  ['Juan', 3, 16, 'El amor de Dios y la vida que ofrece, en una sola frase.'],
  ['Juan', 14, 6, 'Jesús contesta a Tomás cómo se llega al Padre.'],
  ['Hechos', 16, 31, 'La respuesta al carcelero que pregunta qué hacer.'],
  ['Romanos', 8, 31, 'Una pregunta que quita el miedo.'],
  ['2 Corintios', 5, 7, 'Cómo se camina cuando todavía no se ve.'],
  ['Filipenses', 4, 4, 'Un llamado a la alegría, dicho dos veces.'],
  ['Filipenses', 4, 13, 'De dónde vienen las fuerzas de Pablo.'],
  ['1 Tesalonicenses', 5, 16, 'Tres consejos breves: el primero, la alegría.'],
  ['1 Tesalonicenses', 5, 17, 'El segundo de los consejos: la oración.'],
  ['Hebreos', 13, 8, 'Lo que no cambia con el tiempo.'],
  ['1 Juan', 4, 8, 'Quién es Dios, dicho por Juan.'],
]

/**
 * All versions of a verse get the same text: Juan 3:16 holds "(Muestra) El amor de Dios…" under
 * NTV as under NBLA. The codes are spread last, so one called "book", "ch" or "v" would overwrite
 * the place.
 */
export const DEFAULT_BIBLE_VERSES: readonly BibleVerseRow[] = samples.map(([book, ch, v, about]) => ({
  book,
  ch,
  v,
  ...Object.fromEntries(DEFAULT_BIBLE_VERSIONS.map((version) => [version, SIGN + about])),
}))
