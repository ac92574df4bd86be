/*
 * Lists, for songs and for texts, the buttons that write markup into the editor. The editor picks
 * a list by type and leaves the menu out when `rare` is empty; `insertionOf` goes by `kind` and
 * `text`.
 */
import type { SongType } from '#model/songs/worship-records'
import type { TextButton } from './insertion'

/**
 * A section by kind, but without a bracket in front: `insertionOf` then adds no empty line before
 * it and no line break after it.
 */
const empty: TextButton = {
  label: '[/vacio]',
  text: '/vacio',
  kind: 'section',
  title: 'Código /vacio o 2 saltos de línea crean un slide sin texto',
}
/**
 * The caret lands behind the blank, ready for the words.
 */
const cue: TextButton = { label: '#CUE', text: '//#CUE ', kind: 'stage' }

/**
 * The label may differ from what is written: `section('VERSO 1', '[VERSO]')` shows [VERSO] and
 * writes [VERSO 1].
 */
const section = (text: string, label = `[${text}]`): TextButton => ({ label, text: `[${text}]`, kind: 'section' })

/** What is often written in a song or text; the last ones stand in a menu. */
export const textButtons: Record<SongType, { usual: readonly TextButton[]; rare: readonly TextButton[] }> = {
  song: {
    usual: [
      section('VERSO 1', '[VERSO]'),
      section('CORO'),
      section('PUENTE'),
      empty,
      {
        label: '#ACORDES',
        text: '//#ACORDES ',
        kind: 'chords',
        title:
          '🎸 Acordes tipo Tablatura: una línea de acordes sobre la letra (con un punto adelante, con //#ACORDES o acordes solos) conserva su lugar sobre las sílabas en el retorno de los músicos y no sale en la pantalla principal.',
      },
      cue,
    ],
    rare: [
      { label: '#COMENT', text: '//#COMENTARIO ', kind: 'stage' },
      { label: '#TAB', text: '//#TAB ', kind: 'stage' },
    ],
  },
  text: {
    usual: [
      section('TÍTULO'),
      section('PUNTO 1', '[PUNTO]'),
      section('LECTURA'),
      section('LLAMADO'),
      empty,
      { label: '#NOTA PÚLPITO', text: '//#COMENTARIO ', kind: 'stage' },
      cue,
    ],
    rare: [],
  },
}
