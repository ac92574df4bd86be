import { parseEditorTextToSlides } from '#library/songs/parse-editor-text'
import { serializeSlidesToEditorText } from '#library/songs/serialize-slides'
import { findSong } from '#library/songs/song-library'
import { editSong } from '#live/worship/edit-song'
import { asText } from '#model/basics/plain-data'
import type { Slide, Song } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { mergePlaces } from '#state/merge'
import { state } from '#state/state'

/** What is typed about a song. */
const typed = ['title', 'author', 'key', 'bpm'] as const
const fields = [...typed, 'defaultThemeId', 'defaultStreamThemeId', 'bgPresetId'] as const

export type TypedField = (typeof typed)[number]

type Form = Record<(typeof fields)[number] | 'text', string>

const formOf = (song?: Song): Form => ({
  ...(Object.fromEntries(fields.map((field) => [field, asText(song?.[field])])) as Form),
  text: serializeSlidesToEditorText(song?.slides ?? []),
})

/** What stands in the editor, as it was typed: a record has no blank at its end, and a name when there is none. */
export let form = formOf()
/** What the record had when the editor last looked. */
let known = { openId: '', song: undefined as Song | undefined, form }

/** Another one each time the text is changed by others than its field. */
export let textFromElsewhere = {}

export const openSong = (): Song | undefined => {
  const open = state.editingWorshipItem
  return open ? findSong(open.catType, open.id) : undefined
}

/** The typed text with what others changed in the record's: a blank at its end stays, for the next word. */
const withChangeOf = (text: string): string =>
  text === known.form.text ? form.text : mergePlaces([...known.form.text], [...form.text], [...text]).join('')

/** Brings in what was changed of the song elsewhere, else the next letter would undo it. What is being typed stays. */
export function followRecord(): void {
  const openId = state.editingWorshipItem?.id ?? ''
  const song = openSong()
  if (song === known.song && openId === known.openId) return
  const now = formOf(song)
  if (openId !== known.openId) {
    form = now
  } else if (song) {
    const changed = Object.entries(now).filter(([field, value]) => value !== known.form[field as keyof Form])
    form = { ...form, ...Object.fromEntries(changed), text: withChangeOf(now.text) }
    if (now.text !== known.form.text) textFromElsewhere = {}
  }
  known = { openId, song, form: now }
}

/** Slides that say what they did stay the records they are: what two people change in different ones goes together. */
function slidesOf(text: string): Slide[] {
  const nameOf = (slide: Slide) => `${slide.tag} ${serializeSlidesToEditorText([slide])}`
  const before = new Map(known.song?.slides.map((slide) => [nameOf(slide), slide]))
  return parseEditorTextToSlides(text).map((slide) => before.get(nameOf(slide)) ?? slide)
}

const nameless = { song: 'Canción sin título', text: 'Texto sin título' } as const

/** Puts what was typed into the library, the preview and on air. Answers whether the store kept it; an empty text changes nothing. */
export function applySongEditorChangesRealtime(changes: Partial<Form> = {}): Promise<boolean> | undefined {
  form = { ...form, ...changes }
  const open = state.editingWorshipItem
  // The text has no place for the section of a blank slide: only who changes it goes by it.
  const slides = form.text === known.form.text ? (known.song?.slides ?? []) : slidesOf(form.text)
  raise('worship')
  if (!open || slides.length === 0) return undefined
  const { text, ...written } = form
  for (const field of typed) written[field] = written[field].trim()
  const isKept = editSong(open.catType, open.id, {
    ...written,
    title: written.title || nameless[open.catType],
    slides,
  })
  const song = openSong()
  known = { openId: open.id, song, form: formOf(song) }
  return isKept
}
