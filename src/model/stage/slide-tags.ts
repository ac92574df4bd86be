import { asText, withFields } from '#model/basics/plain-data'
import { amount, colour, text } from '#model/basics/sound'
import type { CustomSlideTag } from '#model/songs/worship-records'

export const DEFAULT_CUSTOM_SLIDE_TAGS: readonly CustomSlideTag[] = [
  { code: 'ACORDES', label: 'Acordes / Cifrado', color: '#facc15' },
  { code: 'CUE', label: 'Cue / Indicación Director', color: '#fb7185' },
  { code: 'COMENTARIO', label: 'Comentario / Nota Púlpito', color: '#38bdf8' },
  { code: 'TAB', label: 'Tablatura / Arreglo', color: '#a78bfa' },
]

/** The tag of a code that somebody typed in a song. */
export const newSlideTag = (code: string): CustomSlideTag => ({ code, label: code, color: '#34d399' })

/** Chords and tablatures stand over the syllables they belong to, which takes letters of one width. */
const isAligned = (code: string) => code === 'ACORDES' || code === 'TAB'

export const readSlideTag = (tag: CustomSlideTag): CustomSlideTag =>
  withFields(tag, {
    code: asText(tag.code),
    label: asText(tag.label),
    color: colour(tag.color) || '#34d399',
    font: text(tag.font) ?? (isAligned(tag.code) ? 'Space Mono' : ''),
    scalePct: amount(0, 1000)(tag.scalePct) ?? (isAligned(tag.code) ? 60 : 54),
  })

const sectionColours: readonly [section: RegExp, colour: string][] = [
  [/CORO/, '#f43f5e'],
  [/PUENTE|BRIDGE/, '#a855f7'],
  [/PRE/, '#f59e0b'],
  [/INTRO|INSTR|FINAL|OUTRO/, '#10b981'],
  [/VACIO|^BLANK$/, '#6b7280'],
]

/** The colour of a section of a song: "CORO", "Verso 2" … */
export function getSectionTagColor(tagStr: string): string {
  const tag = tagStr.toUpperCase()
  return sectionColours.find(([section]) => section.test(tag))?.[1] ?? '#38bdf8'
}
