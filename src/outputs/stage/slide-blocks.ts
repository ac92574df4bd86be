/*
 * Turns one slide into the list of text blocks that a display stacks from top to bottom: the
 * reference, then the notes, then the words. One decision, `hasChords`, shapes the rest: with it
 * the words come from the interleaved lines together with their chords, and without it from the
 * plain text of the slide. Nothing is measured here; sizes are starting values in pixels for the
 * fitting done afterwards.
 */
import { or } from '#model/basics/arithmetic'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import type { CustomSlideTag, InterleavedLine, LiveWorshipState, Slide } from '#model/songs/worship-records'
import type { FittedTextBlock } from './fitted-text'
import { MONO } from './frame'

/** The song, text or passage that a slide belongs to. */
export type StageItem = Pick<
  LiveWorshipState,
  'active' | 'slides' | 'slideIdx' | 'itemType' | 'title' | 'authorOrRef' | 'key'
>

/**
 * The slide's own reference is enough, even if the item is of another type.
 */
export const isVerse = (slide: Slide, { itemType }: StageItem): boolean => itemType === 'verse' || !!slide.verseRef

const isChordCode = (code?: string) => code === 'ACORDES' || code === 'TAB'
const isChordLine = ({ kind, code }: InterleavedLine) =>
  kind === 'chords_plain' || (kind === 'tag' && isChordCode(code))

/** What one profile shows of a slide: the passage's reference, the notes that it wants, and the words, with chords above them if it wants those. */
export function buildSecondarySlideBlocks(
  slide: Slide,
  item: StageItem,
  profile: SecondaryOutputProfile,
  tags: readonly CustomSlideTag[],
  scale: number,
): FittedTextBlock[] {
  const { font, enabledTags = {} } = profile
  const mainSize = Math.max(11, Math.round(or(profile.mainSize, 50) * scale))
  const tagSize = or(profile.tagSize, 26)
  const tagOf = (code: string) => tags.find((tag) => tag.code === code)
  const family = or(font, 'Inter')
  const lines = slide.interleavedLines ?? []
  // Needs both the profile's wish and at least one chord line in the slide; otherwise chords can
  // appear only as a note.
  const hasChords = enabledTags.ACORDES === true && lines.some(isChordLine)

  const isPassage = isVerse(slide, item)
  const reference = isPassage ? slide.verseRef || item.authorOrRef || item.title : ''
  const blocks: FittedTextBlock[] = reference
    ? [
        {
          text: reference,
          font: family,
          basePx: Math.max(12, Math.round(1.05 * Math.max(10, Math.round(tagSize * scale)))),
          color: '#38bdf8',
          gapAfter: Math.round(6 * scale),
        },
      ]
    : []

  for (const [code, text] of Object.entries(slide.metaTags ?? {})) {
    // Chords and tabs are skipped as notes when they already stand among the words, or they would
    // show twice.
    if (!text || !enabledTags[code] || (hasChords && isChordCode(code))) continue
    // A comment that only repeats the reference above it is dropped.
    if (reference && code === 'COMENTARIO' && text.trim() === reference.trim()) continue
    const tag = tagOf(code)
    // The note's share of the main size. With sizes 26 and 50 and no `scalePct` it is 0.52, so at
    // scale 1 `basePx` becomes 50 * 0.52 * 26 / 26 = 26; beside chords it is 28.
    const part = hasChords
      ? 0.56
      : tag?.scalePct
        ? tag.scalePct / 100
        : tagSize / Math.max(20, or(profile.mainSize, 50))
    // Other notes get their code before each line, as in "[CUE] Suave". Chords stay bare because a
    // prefix would shift their columns.
    const isPlain = isChordCode(code) || (!hasChords && isPassage)
    blocks.push({
      text: isPlain ? text : text.replaceAll(/^/gm, `[${code}] `),
      font: hasChords ? family : tag?.font || (isChordCode(code) ? MONO : family),
      weight: '700',
      basePx: Math.max(hasChords ? 10 : 9, Math.round((mainSize * part * tagSize) / 26)),
      color: tag?.color ?? '#38bdf8',
      lineHeight: hasChords ? 1.22 : 1.24,
      gapAfter: Math.round(6 * scale),
      preserveSpaces: isChordCode(code),
    })
  }

  if (hasChords) return [...blocks, ...linesWithChords()]
  return [
    ...blocks,
    {
      text: slide.isBlank ? '— (SLIDE INSTRUMENTAL / VACÍO) —' : slide.text,
      font: family,
      basePx: mainSize,
      color: slide.isBlank ? '#6b7280' : '#ffffff',
      lineHeight: 1.2,
    },
  ]

  /** Both in one face and size, so that each chord stands above its syllable. */
  function linesWithChords(): FittedTextBlock[] {
    const chords = tagOf('ACORDES')
    const common = {
      font: or(chords?.font, MONO),
      basePx: Math.max(12, Math.round(0.78 * mainSize)),
      preserveSpaces: true,
    }
    // Tabs need their own permission, and lines that are neither chords nor lyrics are left out.
    const shown = lines.filter((line) =>
      isChordLine(line) ? line.code !== 'TAB' || enabledTags.TAB : line.kind === 'lyric',
    )
    const set = shown.map((line, index): FittedTextBlock => {
      if (!isChordLine(line)) {
        return { ...common, text: line.text, color: '#ffffff', lineHeight: 1.18, gapAfter: Math.round(10 * scale) }
      }
      const color = tagOf(or(line.code, 'ACORDES'))?.color ?? chords?.color ?? '#facc15'
      // Looked up in the filtered list, so a hidden tab between chords and lyric does not part
      // them. Chords followed by more chords, or by nothing, stand alone.
      const isAbove = shown[index + 1]?.kind === 'lyric'
      return { ...common, text: line.text || ' ', color, lineHeight: 1.08, gapAfter: Math.round(scale), isAbove }
    })
    // An instrumental slide without lyrics gets a label below its chords, so that the missing
    // words are seen to be intended.
    if (!slide.isBlank || lines.some(({ kind }) => kind === 'lyric')) return set
    return [
      ...set,
      {
        text: '— (INSTRUMENTAL) —',
        font: family,
        weight: '700',
        basePx: Math.round(0.65 * mainSize),
        color: '#6b7280',
        lineHeight: 1.2,
      },
    ]
  }
}
