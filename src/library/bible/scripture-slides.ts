const SENTENCE_MAY_END = 0.68
const LONGEST_TAIL = 1.15
const SHORT_TAIL = 22

const joined = (chunk: string, word: string) => (chunk ? `${chunk} ${word}` : word)

/** Cuts a text between words into parts of at most so many characters, after a sentence where one ends late enough. */
export function splitScriptureIntoSlideChunks(fullText: string, maxChars = 100): string[] {
  const text = fullText.replace(/\s+/g, ' ').trim()
  const limit = Math.max(40, Math.trunc(maxChars) || 100)
  if (text.length <= limit) return [text]

  const chunks: string[] = []
  let chunk = ''
  const words = text.split(' ')
  for (const [index, word] of words.entries()) {
    const longer = joined(chunk, word)
    if (longer.length > limit) {
      if (chunk) chunks.push(chunk)
      chunk = word
      continue
    }
    chunk = longer
    const endsSentence = chunk.length >= limit * SENTENCE_MAY_END && /[.;:?!]$/.test(word)
    if (endsSentence && index < words.length - 1) {
      chunks.push(chunk)
      chunk = ''
    }
  }
  if (chunk) chunks.push(chunk)
  return withoutShortTail(chunks, limit)
}

/** A last part of few letters joins the one before, or takes half of its words. */
function withoutShortTail(chunks: string[], limit: number): string[] {
  const [before, last] = chunks.slice(-2)
  if (!before || !last || last.length >= SHORT_TAIL) return chunks
  const tail = `${before} ${last}`
  if (tail.length <= limit * LONGEST_TAIL) return [...chunks.slice(0, -2), tail]
  const words = tail.split(' ')
  const half = Math.ceil(words.length / 2)
  return [...chunks.slice(0, -2), words.slice(0, half).join(' '), words.slice(half).join(' ')]
}

/** The text in lines of about the same length. */
export function balanceChunkIntoLines(chunkStr: string): string {
  const words = chunkStr.trim().split(/\s+/)
  const perLine = words.length > 18 ? 8 : words.length > 10 ? 6 : 5
  const lines: string[] = []
  for (let from = 0; from < words.length; from += perLine) lines.push(words.slice(from, from + perLine).join(' '))
  return lines.join('\n')
}
