/** What a button writes into the text of a song: chords and lines for the stage stand above the caret's line. */
export interface TextButton {
  label: string
  text: string
  kind: 'chords' | 'stage' | 'section'
  title?: string
}

/** The letters from here to there give way to this text, and the caret goes behind it or into it. */
export interface Insertion {
  from: number
  to: number
  text: string
  caret: number
}

export function insertionOf({ kind, text }: Pick<TextButton, 'kind' | 'text'>, all: string, from: number, to = from) {
  const lineStart = all.lastIndexOf('\n', from - 1) + 1
  const lineEnd = all.indexOf('\n', from) < 0 ? all.length : all.indexOf('\n', from)
  const above = (line: string): Insertion => ({
    from: lineStart,
    to: lineStart,
    text: `${line}\n`,
    caret: lineStart + line.length,
  })

  if (kind === 'chords') return above('.')
  if (kind === 'stage') {
    const isEmpty = !all.slice(lineStart, lineEnd).trim()
    return isEmpty ? { from: lineStart, to: lineEnd, text, caret: lineStart + text.length } : above(text)
  }
  const isName = text.startsWith('[')
  const isLineBegun = from > 0 && all[from - 1] !== '\n'
  const before = isLineBegun ? '\n' : ''
  // Only on the first line of a slide is it a name; further down the hall would read it.
  const isInSlide = isName && !/(?:^|\n)\s*\n$|^\s*$/.test(all.slice(0, from) + before)
  const inserted = `${before}${isInSlide ? '\n' : ''}${text}${isName ? '\n' : ''}`
  return { from, to, text: inserted, caret: from + inserted.length }
}
