import { html, type TemplateResult } from 'lit-html'

/** A text after its sign. This one is for what people wrote. */
export const signed = (sign: string, text: unknown): TemplateResult =>
  html`<i class="icon">${sign}</i> <span>${text}</span>`

/** A sign, and the words after it. */
const withSign = /^([^\p{L}\p{N}\s{}()[\]¿¡"'+−-]+) (.+)$/u

/** Every second part stood in braces. */
const words = (text: string) =>
  text.split(/[{}]/).map((part, index) => (index % 2 ? html`<span class="long">${part}</span>` : part))

/** What a button says: `🎬 {Ir a }Logo`. The part in braces goes where there is little room, so the title says it all. */
export function label(text: string): TemplateResult {
  const [, sign, rest = text] = withSign.exec(text) ?? []
  return sign ? signed(sign, words(rest)) : html`<span>${words(rest)}</span>`
}

/** The whole of a label that may lose a part. */
export const titleOf = (text: string): string | undefined =>
  text.includes('{') ? text.replaceAll(/[{}]/g, '') : undefined
