/**
 * Replaces character references in a text, looking names up in a table and turning numbers into
 * code points. The names in this list stand in the order of their codes from 160 on, so one left
 * out or moved shifts those after it: copy, at index 9, gives 169, "©". The text is gone through
 * once, so "&amp;lt;" ends as "&lt;".
 */
const latin =
  'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute micro ' +
  'para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring AElig Ccedil ' +
  'Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml times Oslash Ugrave ' +
  'Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil egrave eacute ecirc euml ' +
  'igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash ugrave uacute ucirc uuml yacute ' +
  'thorn yuml'

const signs: ReadonlyMap<string, string> = new Map([
  ...latin.split(' ').map((name, index) => [name, String.fromCharCode(160 + index)] as const),
  ...Object.entries({
    ...{ amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", ndash: '–', mdash: '—', hellip: '…', bull: '•', euro: '€' },
    ...{ lsquo: '‘', rsquo: '’', sbquo: '‚', ldquo: '“', rdquo: '”', bdquo: '„', lsaquo: '‹', rsaquo: '›' },
    ...{ OElig: 'Œ', oelig: 'œ', Scaron: 'Š', scaron: 'š', ensp: ' ', emsp: ' ', thinsp: ' ' },
  }),
])

/** Reads "&ntilde;" and "&#241;" as "ñ". Signs that nobody defined stay as they are written. */
export const readSigns = (text: string): string =>
  text.includes('&')
    ? text.replace(/&(?:#x([\da-f]+)|#(\d+)|(\w+));/gi, (written, hex, decimal, name) => {
        // The pattern ignores case but the table does not: Ntilde and ntilde are two letters.
        if (name) return signs.get(name) ?? written
        const code = hex ? Number.parseInt(hex, 16) : Number(decimal)
        // String.fromCodePoint throws above this limit, so "&#1114112;" stays as written.
        return code <= 0x10ffff ? String.fromCodePoint(code) : written
      })
    : text
