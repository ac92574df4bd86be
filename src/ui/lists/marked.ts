import { html } from 'lit-html'
import { highlightLyricSearchMatch } from '#library/songs/search-songs'

/** A text with its first match of what was searched marked, on the letters as they stand there. */
export function marked(text: string, query: string): unknown {
  const parts = highlightLyricSearchMatch(text, query)
  return parts ? html`${parts[0]}<mark class="lyric-hl">${parts[1]}</mark>${parts[2]}` : text
}
