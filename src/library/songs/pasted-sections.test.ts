/*
 * Holds markPastedSections to three promises: names, chords and cues written in many ways come out
 * in the one way of the song editor, sung lines that merely look like them stay as they are, and
 * huge texts are read in bounded time. The first table compares whole texts, the second looks for
 * one line among changing neighbours, and the third measures the clock.
 */
import { expect, test } from 'vitest'
import { markPastedSections } from './pasted-sections'

// Each row is a pasted text and all of what it becomes. A name with nothing below it calls its
// section again: in the row with "1" and "2.", the second "Coro" and "CORO x2" both get "Grande"
// and "es Él", while "Mi vida" stays a stanza of its own. An empty line below a name goes, as
// between "Verse 2" and "Holy", but "[INTRO]" stays empty before words and draws only the chords
// "(G) (D)" up to it. A dot marks chords that may be words, so "[La]hoy" becomes ".La" above
// "hoy".
test.each([
  ['Estrofa 1:\nSanto\nCoro:\nGloria', '[VERSO 1]\nSanto\n\n[CORO]\nGloria'],
  ['Verse 2\r\n\r\nHoly\r\n\r\nPre-Chorus\r\nLord', '[VERSO 2]\nHoly\n\n[PRE-CORO]\nLord'],
  [
    '(Coro)\nGloria\nPUENTE x2\nDigno\nCoro (bis):\nGloria',
    '[CORO]\nGloria\n\n[PUENTE X2]\nDigno\n\n[CORO BIS]\nGloria',
  ],
  [
    '1\nSeñor\n\nCoro\nGrande\nes Él\n\n2.\nAl ver\n\nCoro\n\nMi vida\n\nCORO x2',
    '[VERSO 1]\nSeñor\n\n[CORO]\nGrande\nes Él\n\n[VERSO 2]\nAl ver\n\n[CORO]\nGrande\nes Él\n\nMi vida\n\n[CORO X2]\nGrande\nes Él',
  ],
  ['[Coro]\nCoro de ángeles\nAl final:', '[CORO]\nCoro de ángeles\nAl final:'],
  ['[Verse 1: Ana & Juan]\nHoy\n[Coro: x2]\nGloria\n[CUE:Ya]', '[VERSO 1]\nHoy\n\n[CORO X2]\nGloria\n[CUE:Ya]'],
  ['Gloria\n\n\nAleluya\n', 'Gloria\n\n\nAleluya\n'],
  ['Santo\vSanto\n\u00a0\nGloria\u2028Amén', 'Santo\nSanto\n\nGloria\nAmén'],
  ['   ', '   '],
  ['[Intro] C  G/B  Am\n\nCoro 2: | G | D |\nGloria', '[INTRO]\nC  G/B  Am\n\n[CORO 2]\n| G | D |\nGloria'],
  [
    'Primera estrofa.\nhoy\nEstrofa II\nya\n*Coro*\nven\nÚltimo coro',
    '[VERSO 1]\nhoy\n\n[VERSO 2]\nya\n\n[CORO]\nven\n\n[ÚLTIMO CORO]\nven',
  ],
  ['CORO: ven, ven\nRefrão:\nvem', '[CORO]\nven, ven\n\n[CORO]\nvem'],
  ['[Coro] ven\nMt 5: paz\nFinal de la noche\nPonte', '[CORO]\nven\nMt 5: paz\nFinal de la noche\nPonte'],
  ['Ma&ntilde;ana&nbsp;voy &constructor;', 'Mañana voy &constructor;'],
  ['[G]Hoy [bis] can[D/F#]to\n[Re] [La]', '.G            D/F#\nHoy [bis] canto\n.Re La'],
  ['DIOS [LA] VISTE ASÍ', 'DIOS [LA] VISTE ASÍ'],
  ['[La]hoy', '.La\nhoy'],
  ['[C]\nven\n\n[G]\nya', '[C]\nven\n\n.G\nya'],
  [
    '{title: Pan}\n{key: G}\n# nota\n\n{soc}\n{c: suave}\nven\n{eoc}\n\n{sot}\ne|-3-\n{eot}\nhoy\n{chorus}',
    '[CORO]\n//#CUE suave\nven\n\n//#TAB e|-3-\n\nhoy\n\n[CORO]\n//#CUE suave\nven',
  ],
  [
    '[Coro]\n\nSOL\nGloria\n\n[Verso 1]\n\nDO  RE\nhoy\nLa\nnoche\n\n[Coro]\n\n[Final]\n\nSOL',
    '[CORO]\n.SOL\nGloria\n\n[VERSO 1]\nDO  RE\nhoy\n.La\nnoche\n\n[CORO]\n.SOL\nGloria\n\n[FINAL]\n.SOL',
  ],
  ['[INTRO]\n\nven\n\n[Intro]\n\n(G) (D)\n\nya', '[INTRO]\n\nven\n\n[INTRO]\n(G) (D)\n\nya'],
  [
    'ven [x2]\n\n(bis)\n\n[Repetir Coro]\nV2\n(Repite) \n\nRepite conmigo',
    'ven\n//#CUE x2\n//#CUE bis\n//#CUE Repetir Coro\n\n[V2]\n//#CUE Repite\nRepite conmigo',
  ],
  [
    'INTRO (4 compases)\nEst. 1\nhoy\nVerso 2 (solo mujeres)\nya\nPost-Coro\noh\nCoda\nfin\n[Solo]\n\nSolo\ntú',
    '[INTRO (4 COMPASES)]\n\n[VERSO 1]\nhoy\n\n[VERSO 2 (SOLO MUJERES)]\nya\n\n[POST-CORO]\noh\n\n[CODA]\nfin\n\n[SOLO]\nSolo\ntú',
  ],
  [
    'ven (x2)\nya (bis)\nRey (de reyes) [Repite su nombre]\nG  D (x2)',
    'ven\n//#CUE x2\nya\n//#CUE bis\nRey (de reyes) [Repite su nombre]\nG  D (x2)',
  ],
  [
    'Coro (Santo, santo)\nven\n(solo mujeres)\nya\n*Puente (7 veces santo)*\nFinal (todos, fuerte)\nfin',
    '[CORO (SANTO, SANTO)]\nven\n(solo mujeres)\nya\n\n[PUENTE]\n(7 veces santo)\n\n[FINAL (TODOS, FUERTE)]\nfin',
  ],
  [
    '[Primera parte]\n\nhoy\n\n[Solo] Em7  C9\nSOLO: G D\n\n[Intro | 4b]\n\nya\n\n[vacio]\n\nfin',
    '[Primera parte]\nhoy\n\n[SOLO]\nEm7  C9\n\n[SOLO]\nG D\n\n[Intro | 4b]\n\nya\n\n[vacio]\n\nfin',
  ],
  [
    'Coro\nven\n\nVerso 1 (Ana Ruiz)\nhoy\n\nCoro (todos juntos)\n\nCoro (se repite)\n(x2)\n\nPuente\nya\n\nCoro\nG  D',
    '[CORO]\nven\n\n[VERSO 1 (ANA RUIZ)]\nhoy\n\n[CORO (TODOS JUNTOS)]\nven\n\n[CORO (SE REPITE)]\nven\n//#CUE x2\n\n[PUENTE]\nya\n\n[CORO]\nven\nG  D',
  ],
  [
    'Intro\noh\n\nInterludio\nla la\n\nFinal\nfin\n\nIntro\n\nInterludio\n\nFinal\n\nVerso\nhoy\n\nInterludio\nG  D',
    '[INTRO]\noh\n\n[INSTRUMENTAL]\nla la\n\n[FINAL]\nfin\n\n[INTRO]\noh\n\n[INSTRUMENTAL]\nla la\n\n[FINAL]\nfin\n\n[VERSO]\nhoy\n\n[INSTRUMENTAL]\nG  D',
  ],
  [
    'Coro (Parte 1)\nven\nCoro (Parte 2)\nya\nVerso\nhoy\nCoro (Parte 1)\nCoro\nCoro (Parte 2)',
    '[CORO (PARTE 1)]\nven\n\n[CORO (PARTE 2)]\nya\n\n[VERSO]\nhoy\n\n[CORO (PARTE 1)]\nven\n\n[CORO]\nven\n\n[CORO (PARTE 2)]\nya\n\n[CORO (PARTE 2)]\nya',
  ],
  [
    'Interludio\nla la\n\nInstrumental\nG  D\n\nInterludio',
    '[INSTRUMENTAL]\nla la\n\n[INSTRUMENTAL]\nG  D\n\n[INSTRUMENTAL]\nla la',
  ],
  // So the desk ends a song, with an empty slide.
  ['[FINAL]\nfin\n\n[FINAL]', '[FINAL]\nfin\n\n[FINAL]'],
  [
    'BPM 72\n//CORO\nven\n//Verso II (Parte 1)\nhoy\n::Coro::  ::3 Veces::\nI ESTROFA\nya\nIntro. Solm, Fa\nFinal Am',
    '[CORO]\n//#CUE BPM 72\nven\n\n[VERSO 2 (PARTE 1)]\nhoy\n\n[CORO 3 VECES]\nven\n\n[VERSO 1]\nya\n\n[INTRO]\nSolm, Fa\n\n[FINAL]\nAm',
  ],
  [
    'hoy\nSOLO\nEm  C\nven\n\nSolo\nG  D\n\nSolo\nG  D\ntú',
    'hoy\n\n[SOLO]\nEm  C\nven\n\n[SOLO]\nG  D\n\nSolo\nG  D\ntú',
  ],
  // In a song all in capitals the first word is sung.
  ['SOLO\nG  D\nTÚ ERES', 'SOLO\nG  D\nTÚ ERES'],
  ['\n\n[CORO]\nven\n', '\n[CORO]\nven\n'],
  [`{a${' '.repeat(500)}b`, `{a${' '.repeat(500)}b`],
])('of %j it makes %j', (pasted, expected) => {
  // The whole string is compared, so empty lines count as well: "Gloria" and "Aleluya" keep both
  // of those between them, and the line break at the end.
  expect(markPastedSections(pasted)).toBe(expected)
  // The search for lyrics reads its own text once more.
  expect(markPastedSections(expected)).toBe(expected)
})

// These begin like a name, a chord or a call to repeat, and are words all the same: "Solo en Ti",
// "mi sol", "Repite su nombre". A looser rule for names or chords shows here first, as a sung line
// that was changed or taken away.
test.each([
  ...['Solo en Ti', 'solo una vez', 'Solo tú voz', 'Coro de ángeles', 'la final trompeta', 'Tuyo hasta el final'],
  ...[
    'Intro-dúceme, Señor',
    'Puente de amor',
    'Muchas veces caí',
    '//Santo, Santo//',
    'Repite su nombre',
    'Tono de paz',
  ],
  ...['Solo una voz:', '*Solo una vez más*', '*Solo* Tú'],
  ...['(todos)', 'A re - di - mir', 'La - la - la', 'mi sol', 'A, a, a', 'AMA', 'ABBA', 'E a mim', 'Dom de amar'],
])('%j is sung, whatever stands around it', (line) => {
  // Neighbours may decide how a line is read, so each one is tried in a section between lines of
  // chords, alone in its stanza, and last below chords and words. The result is split first
  // because toContain then wants an equal line: one with a dot before it or brackets around it
  // fails.
  for (const around of [`Coro\nSol  Re7\n${line}\nG  D/F#\nven`, `hoy\n\n${line}\n\nya`, `G  D\nven\n${line}`])
    expect(markPastedSections(around).split('\n')).toContain(line)
})

// Each row repeats one thing so often that work growing with the square of the length would show.
// With 20,000 lines of a chorus and 20,000 calls for it, writing it out in full each time would
// make 400 million lines; a pattern that starts anew at each of 200,000 blanks and runs to their
// end would take some 20 billion steps.
test.each([
  ['blanks', `1${' '.repeat(200_000)}x`],
  ['names', 'Coro\n\n'.repeat(20_000)],
  ['a chorus and its name', `Coro\n${'ven\n'.repeat(20_000)}${'\nCoro\n'.repeat(20_000)}`],
  ['chords', 'SOL\nhoy\n'.repeat(20_000)],
  ['refrains asked for by their words', 'Coro\nven\nya\n\nCoro: Ven...\n\n'.repeat(10_000)],
  ['chords below a name', `Coro\n\n${'G\n\n'.repeat(40_000)}`],
])('a huge text of %s takes no longer than it has to', (_, text) => {
  const start = performance.now()
  markPastedSections(text)
  // The limit is in milliseconds and wide on purpose: it tells apart kinds of growth, not fast
  // machines from slow ones.
  expect(performance.now() - start).toBeLessThan(5000)
})
