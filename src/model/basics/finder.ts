/** A text without capitals and accents. */
export const plainLetters = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')

/** Whether one of some texts has in it what was typed. Capitals and accents don't count; nothing is in all of them. */
export type Finder = (...texts: readonly (string | undefined)[]) => boolean

export function finder(typed: string): Finder {
  const wanted = plainLetters(typed.trim())
  return (...texts) => !wanted || texts.some((text) => text && plainLetters(text).includes(wanted))
}
