import type { CheckRow, ColourRow, FieldOf, ListRow, Options, Range, SliderRow, TextRow } from './rows'
import type { Unit } from './units'

/** Short words for long tables of rows. Ids are made of the prefix and the field. */
export function tableOf<R>(prefix: string) {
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
