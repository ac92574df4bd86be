/*
 * Builds plain row descriptions for the settings of a record R, each tagged with its kind; nothing
 * is drawn or read here. One builder makes ids from a prefix, the other takes them as given. No
 * argument carries R, so the caller has to name it.
 */
import type { CheckRow, ColourRow, FieldOf, ListRow, Options, Range, SliderRow, TextRow } from './rows'
import type { Unit } from './units'

/** Short words for long tables of rows. Ids are made of the prefix and the field. */
export function tableOf<R>(prefix: string) {
  // Prefix "clock" and field "size" give "clock-size". Two rows for one field under the same
  // prefix share that id unless `more` brings another.
  const idOf = (field: string) => `${prefix}-${field}`
  return {
    slider: (
      text: string,
      field: FieldOf<R, number>,
      range: Range,
      usual: SliderRow<R>['usual'],
      unit: Unit = 'none',
      more: Partial<SliderRow<R>> = {},
    ): SliderRow<R> => ({ kind: 'slider', id: idOf(field), text, field, range, usual, unit, ...more }),

    /** Shows its first entry for what it doesn't offer. */
    list: (
      text: string,
      field: FieldOf<R, string>,
      options: Options | (() => Options),
      more: Partial<ListRow<R>> = {},
    ): ListRow<R> => ({ kind: 'list', id: idOf(field), text, field, options, isClosed: true, ...more }),

    // As in the other rows of this table, `more` is spread last and wins over what stands before
    // it, the id included.
    check: (text: string, field: FieldOf<R, boolean>, usual = false, more: Partial<CheckRow<R>> = {}): CheckRow<R> => ({
      kind: 'check',
      id: idOf(field),
      text,
      field,
      usual,
      ...more,
    }),

    colour: (
      text: string,
      field: FieldOf<R, string>,
      usual: string,
      more: Partial<ColourRow<R>> = {},
    ): ColourRow<R> => ({ kind: 'colour', id: idOf(field), text, field, usual, ...more }),

    text: (text: string, field: FieldOf<R, string>, more: Partial<TextRow<R>> = {}): TextRow<R> => ({
      kind: 'text',
      id: idOf(field),
      text,
      field,
      ...more,
    }),
  }
}

/** The same for controls with names of their own; a slider's value stands in `…Val`. */
export const namedTableOf = <R>() => ({
  // Only the first "Slider" in the id is replaced: "sizeSlider" shows its value in "sizeVal". An
  // id without that word is its own shownId.
  slider: (
    id: string,
    text: string,
    field: FieldOf<R, number>,
    range: Range,
    usual: number,
    unit: Unit,
  ): SliderRow<R> => ({ kind: 'slider', id, text, field, range, usual, unit, shownId: id.replace('Slider', 'Val') }),
  // Takes a usual value and leaves isClosed unset, unlike the list made with a prefix.
  list: (
    id: string,
    text: string,
    field: FieldOf<R, string>,
    options: Options | (() => Options),
    usual: string,
  ): ListRow<R> => ({ kind: 'list', id, text, field, options, usual }),
  colour: (id: string, text: string, field: FieldOf<R, string>, usual: string): ColourRow<R> => ({
    kind: 'colour',
    id,
    text,
    field,
    usual,
  }),
  check: (id: string, text: string, field: FieldOf<R, boolean>, usual: boolean, title?: string): CheckRow<R> => ({
    kind: 'check',
    id,
    text,
    field,
    usual,
    title,
  }),
})
