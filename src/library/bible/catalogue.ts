/** A Bible file that can be downloaded. */
export interface BibleCatalogEntry {
  /** The version under which its verses are stored. */
  code: string
  lang: string
  label: string
  /** Its name in the repository; no two are alike. */
  file: string
}

const entry = (code: string, lang: string, label: string, file: string): BibleCatalogEntry => ({
  code,
  lang,
  label,
  file,
})

export const PUBLIC_DOMAIN_BIBLES: readonly BibleCatalogEntry[] = [
  entry('RVR09', 'Español (Dominio Público)', 'Reina-Valera 1909 Completa (66 Libros)', 'SpanishBible.xml'),
  entry('RVR60', 'Español', 'Spanish RVR1960 XML', 'SpanishRVR1960Bible.xml'),
  entry('NTV', 'Español', 'Spanish NTV XML', 'SpanishNTVBible.xml'),
  entry('NVI', 'Español', 'Spanish NVI XML', 'SpanishNVIBible.xml'),
  entry('LBLA', 'Español', 'Spanish LBLA XML', 'SpanishLBLABible.xml'),
  entry('TLA', 'Español', 'Spanish TLA (Traducción Lenguaje Actual)', 'SpanishTLABible.xml'),
  entry('DHH', 'Español', 'Spanish DHH (Dios Habla Hoy)', 'SpanishDHHBible.xml'),
  entry('PDT', 'Español', 'Spanish PDT (Palabra de Dios para Todos)', 'SpanishPDTBible.xml'),
  entry('NBLA', 'Español', 'Spanish NBLA XML', 'SpanishNBLABible.xml'),
  entry('KJV', 'English (Public Domain)', 'King James Version 1769', 'EnglishKJVBible.xml'),
  entry('ARC09', 'Português', 'Almeida Revista e Corrigida', 'PortugueseBible.xml'),
]

/** The public repository that the catalogue lists. */
export const bibleRepository = {
  /** Answers the names of all its files. */
  list: 'https://api.github.com/repos/Beblia/Holy-Bible-XML-Format/git/trees/master?recursive=1',
  /** Stands before the name of each. */
  files: 'https://raw.githubusercontent.com/Beblia/Holy-Bible-XML-Format/master/',
}
