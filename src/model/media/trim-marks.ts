import type { MediaClipSettings } from './media-records'

type TrimMarks = Pick<MediaClipSettings, 'trimIn' | 'trimOut'>
export type TrimMark = keyof TrimMarks

/** How close the marks may come, as a fraction of the clip. */
const APART = 0.02

/** The marks with room between them: the one that was moved gives way, else Out. */
export function keepMarksApart({ trimIn, trimOut }: TrimMarks, moved: TrimMark = 'trimOut'): TrimMarks {
  if (trimOut > trimIn + APART) return { trimIn, trimOut }
  return moved === 'trimIn'
    ? { trimIn: Math.max(0, trimOut - APART), trimOut }
    : { trimIn, trimOut: Math.min(1, trimIn + APART) }
}
