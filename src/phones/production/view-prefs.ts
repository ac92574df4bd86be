/*
 * Keeps one device's rundown settings in localStorage and works out from them which columns appear
 * and in what order. The functions that change a setting take the old settings and return the next
 * ones; nothing is stored until the caller hands them to keepPrefs.
 */
import { clamp } from '#model/basics/arithmetic'
import { asRecord, withFields } from '#model/basics/plain-data'
import { texts } from '#model/basics/sound'
import type { ProductionColumn } from '#model/production/production-records'

/** How one device shows the rundown. The others don't hear of it. */
export interface ProductionViewPrefs {
  fontSizePx: number
  hiddenCols: readonly string[]
  columnOrder: readonly string[]
}

type Before = ProductionViewPrefs

const KEY = 'zolva_online_prod_prefs_v1'

function kept(): unknown {
  try {
    return JSON.parse(localStorage.getItem(KEY) ?? '')
  } catch {
    // Blocked storage and text that does not parse both end here, so a page can still open.
    return undefined
  }
}

export function readPrefs(): ProductionViewPrefs {
  const { fontSizePx, hiddenCols, columnOrder } = asRecord(kept())
  return {
    fontSizePx: Number(fontSizePx) || 13,
    hiddenCols: texts(hiddenCols) ?? [],
    columnOrder: texts(columnOrder) ?? [],
  }
}

export function keepPrefs(prefs: ProductionViewPrefs): void {
  try {
    localStorage.setItem(KEY, JSON.stringify(prefs))
  } catch {}
}

type Columns = readonly ProductionColumn[]

/** The columns in this device's order; those that it has not placed follow. */
export function getOrderedAllColumns(columns: Columns, { columnOrder }: Before): ProductionColumn[] {
  // An id whose column no longer exists yields an empty list, which flatMap drops.
  const placed = columnOrder.flatMap((id) => columns.find((column) => column.id === id) ?? [])
  // A Set keeps the first place of each column: order c, a over columns a, b, c gives c, a, b.
  return [...new Set([...placed, ...columns])]
}

export const getVisibleColumns = (columns: Columns, prefs: Before): ProductionColumn[] =>
  getOrderedAllColumns(columns, prefs).filter(({ id }) => !prefs.hiddenCols.includes(id))

/** Swaps a column with its neighbour, also with a hidden one. */
export function moveColumnOrder(before: Before, columns: Columns, id: string, direction: -1 | 1): Before {
  const order = getOrderedAllColumns(columns, before).map((column) => column.id)
  const from = order.indexOf(id)
  const neighbour = order[from + direction]
  // An unknown id has from = -1, and with direction 1 the neighbour would be order[0], so from
  // needs its own check. At either end the neighbour is undefined and nothing moves.
  if (from < 0 || neighbour === undefined) return before
  return { ...before, columnOrder: order.with(from, neighbour).with(from + direction, id) }
}

export const toggleColumnVisibility = (before: Before, id: string): Before => ({
  ...before,
  hiddenCols: before.hiddenCols.includes(id)
    ? before.hiddenCols.filter((hidden) => hidden !== id)
    : [...before.hiddenCols, id],
})

export const adjustLocalFontSize = (before: Before, pixels: -1 | 1): Before =>
  withFields(before, { fontSizePx: clamp(before.fontSizePx + pixels, 10, 22) })
