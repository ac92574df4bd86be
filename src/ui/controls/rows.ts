import { html, nothing, type TemplateResult } from 'lit-html'
import { textTo } from '#ui/controls/typed'
import { check } from './check'
import { colourField } from './colour-field'
import { label, titleOf } from './label'
import { numberField } from './number-field'
import { select } from './select'
import { slider } from './slider'
import { inUnit, type Unit } from './units'

/** The fields of a record that hold this kind of value, or nothing yet. */
export type FieldOf<R, Kind> = {
  [F in keyof R & string]-?: [NonNullable<R[F]>] extends [Kind] ? F : never
}[keyof R & string]

export type Range = readonly [least: number, most: number, step: number]
export type Options<V = string> = readonly (readonly [value: V, text: string])[]

interface Common<R> {
  id: string
  text: string
  title?: string
  /** Where it has an effect. Elsewhere it is hidden, and keeps its value. */
  when?: (record: Readonly<R>) => boolean
}

export interface SliderRow<R> extends Common<R> {
  kind: 'slider'
  field: FieldOf<R, number>
  range: Range
  /** Shown while the record has no value. */
  usual: number | ((record: Readonly<R>) => number)
  /** A stored 0 counts as none. */
  zeroIsMissing?: boolean
  unit?: Unit
  shownId?: string
}

interface NumberRow<R> extends Common<R> {
  kind: 'number'
  field: FieldOf<R, number>
  range: Range
  usual: number
  zeroIsMissing?: boolean
  /** Set with every step, not only when the field is left. */
  atOnce?: boolean
  /** What an emptied field means; without it the number before comes back. */
  emptied?: number
  read?: (typed: number) => number
}

export interface ListRow<R> extends Common<R> {
  kind: 'list'
  field: FieldOf<R, string>
  options: Options | ((record: Readonly<R>) => Options)
  /** Without it the first one. */
  usual?: string
  /** A value that is not offered reads as the usual one. Elsewhere it stays in sight until somebody chooses. */
  isClosed?: boolean
  /** What else is set with a choice. */
  along?: (value: string) => Partial<R>
}

/** A list whose values are numbers. */
interface ChoiceRow<R> extends Common<R> {
  kind: 'choice'
  field: FieldOf<R, number>
  options: Options<number>
  usual?: number
}

export interface ColourRow<R> extends Common<R> {
  kind: 'colour'
  field: FieldOf<R, string>
  /** Shown while the record has none. */
  usual: string | (() => string)
}

export interface CheckRow<R> extends Common<R> {
  kind: 'check'
  field: FieldOf<R, boolean>
  usual?: boolean
}

export interface TextRow<R> extends Common<R> {
  kind: 'text'
  field: FieldOf<R, string>
  usual?: string
  placeholder?: string
  /** More than one makes it a field of its own lines. */
  lines?: number
}

/** One setting of a record: what it is called, what it may be, and which control sets it. */
export type Control<R> =
  SliderRow<R> | NumberRow<R> | ListRow<R> | ChoiceRow<R> | ColourRow<R> | CheckRow<R> | TextRow<R>

/** How a studio writes: while something moves under the hand, and when it is chosen. */
export interface Writers<R> {
  drag: (changes: Partial<R>) => void
  /** Without it every step counts. */
  set?: (changes: Partial<R>) => void
  /** The record before anybody set something: what is still the same is drawn faint. */
  asNew?: Readonly<R>
}

/** What a row shows: the stored value, or the usual one. */
function shown<R, V>(record: Readonly<R>, field: keyof R, usual: V, zeroIsMissing = false): V {
  const value = (record[field] ?? usual) as V
  return zeroIsMissing && value === 0 ? usual : value
}

/** What a control stands at. */
function standsAt<R>(row: Control<R>, record: Readonly<R>): unknown {
  const usual = typeof row.usual === 'function' ? row.usual(record) : row.usual
  return shown<R, unknown>(record, row.field, usual, 'zeroIsMissing' in row && row.zeroIsMissing)
}

const isHidden = <R>({ when }: Common<R>, record: Readonly<R>) => when !== undefined && !when(record)

const isSet = <R>(row: Control<R>, record: Readonly<R>, asNew: Readonly<R>) =>
  !isHidden(row, record) && standsAt(row, record) !== standsAt(row, asNew)

/** What is set in a table, in one line: `Escala 0.62x · Glow 45%`. */
export function whatIsSet<R>(rows: readonly Control<R>[], record: Readonly<R>, asNew: Readonly<R>): string {
  const told = rows
    .filter((row) => isSet(row, record, asNew))
    .map((row) => {
      const value = standsAt(row, record)
      const words = row.text.replace(/\{.*?\}/g, '')
      if (row.kind === 'slider') return `${words} ${inUnit(row.unit ?? 'none', value as number)}`
      return row.kind === 'check' && !value ? `${words}: no` : words
    })
  return told.join(' · ')
}

/** What a row is drawn with, whatever its kind. */
interface Frame<R> {
  record: Readonly<R>
  hidden: boolean
  /** A class with a space before it, or nothing. */
  look: string
  drag: (value: unknown) => void
  set: (value: unknown, along?: Partial<R>) => void
}

function sliderOf<R>(row: SliderRow<R>, { record, hidden, look, drag, set }: Frame<R>): TemplateResult {
  const { id, text, shownId, unit = 'none' } = row
  const [least, most, step] = row.range
  const value = standsAt(row, record) as number
  return slider({
    id,
    text,
    least,
    most,
    step,
    value,
    shown: inUnit(unit, value),
    shownId,
    hidden,
    look,
    slide: drag,
    set,
  })
}

function numberOf<R>(row: NumberRow<R>, { record, hidden, set }: Frame<R>): TemplateResult {
  const { id, text, title, emptied, read, atOnce } = row
  const [least, most, step] = row.range
  const value = standsAt(row, record) as number
  return numberField({ id, text, title, value, least, most, step, emptied, read, atOnce, hidden, set })
}

function listOf<R>(row: ListRow<R> | ChoiceRow<R>, { record, hidden, look, set }: Frame<R>): TemplateResult {
  const { id, text, title } = row
  const options: Options<unknown> = typeof row.options === 'function' ? row.options(record) : row.options
  const stands = standsAt(row, record)
  const isOffered = stands === undefined || options.some(([value]) => value === stands)
  const isClosed = row.kind === 'list' && row.isClosed
  // What is no longer offered stays chosen until somebody chooses.
  const all = isOffered || isClosed ? options : [...options, [stands, String(stands)] as const]
  const choose = (value: unknown) => set(value, row.kind === 'list' ? row.along?.(value as string) : undefined)
  const chosen = isClosed && !isOffered ? (row.usual ?? options[0]?.[0]) : stands
  return html`
    <label class=${`named-choice${look}`} title=${title ?? titleOf(text) ?? nothing} ?hidden=${hidden}>
      ${text ? html`<span>${label(text)}</span>` : nothing} ${select({ id, options: all, chosen, choose })}
    </label>
  `
}

function colourOf<R>(row: ColourRow<R>, { record, hidden, look, drag, set }: Frame<R>): TemplateResult {
  const { id, text, title = text } = row
  const usual = typeof row.usual === 'function' ? row.usual() : row.usual
  const value = shown(record, row.field, '') || usual
  return html`
    <label class=${`named-colour${look}`} ?hidden=${hidden}>
      ${text ? label(text) : nothing} ${colourField({ id, title, value, drag, set })}
    </label>
  `
}

const checkOf = <R>(row: CheckRow<R>, { record, hidden, look, set }: Frame<R>): TemplateResult => html`
  <span class=${look.trim() || nothing} ?hidden=${hidden}>
    ${check({ id: row.id, text: row.text, title: row.title, isOn: shown(record, row.field, row.usual ?? false), set })}
  </span>
`

function textOf<R>(row: TextRow<R>, { record, hidden, drag, set }: Frame<R>): TemplateResult {
  const { id, text, title = text, placeholder = '', lines = 1 } = row
  const value = shown(record, row.field, row.usual ?? '')
  const field =
    lines > 1
      ? html`
          <textarea
            class="field"
            id=${id}
            rows=${lines}
            placeholder=${placeholder}
            .value=${value}
            @input=${textTo(drag)}
            @change=${textTo(set)}
          ></textarea>
        `
      : html`
          <input
            class="field small"
            id=${id}
            autocomplete="off"
            placeholder=${placeholder}
            .value=${value}
            @input=${textTo(drag)}
            @change=${textTo(set)}
          />
        `
  return html`
    <label class="named-text" title=${title} ?hidden=${hidden}>
      ${text ? html`<span>${label(text)}</span>` : nothing} ${field}
    </label>
  `
}

export function control<R>(
  row: Control<R>,
  record: Readonly<R>,
  { drag, set = drag, asNew }: Writers<R>,
): TemplateResult {
  const changed = (value: unknown) => ({ [row.field]: value }) as Partial<R>
  const frame: Frame<R> = {
    record,
    hidden: isHidden(row, record),
    look: asNew && !isSet(row, record, asNew) ? ' as-new' : '',
    drag: (value) => drag(changed(value)),
    set: (value, along) => set({ ...changed(value), ...along }),
  }
  switch (row.kind) {
    case 'slider':
      return sliderOf(row, frame)
    case 'number':
      return numberOf(row, frame)
    case 'list':
    case 'choice':
      return listOf(row, frame)
    case 'colour':
      return colourOf(row, frame)
    case 'check':
      return checkOf(row, frame)
    case 'text':
      return textOf(row, frame)
  }
}

/** The controls of a table, in its order. */
export const controls = <R>(rows: readonly Control<R>[], record: Readonly<R>, writers: Writers<R>): TemplateResult[] =>
  rows.map((row) => control(row, record, writers))
