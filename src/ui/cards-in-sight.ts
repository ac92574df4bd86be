/** Rows above and below those in sight, for a wheel that turns faster than the page draws. */
const SPARE_ROWS = 2

export const columnsOf = (grid: HTMLElement): number => getComputedStyle(grid).gridTemplateColumns.split(' ').length

/** Where the cards of a scrolling grid stand, by their index: all are equally high. */
export function cardsInSight(grid: HTMLElement, count: number, cardHeight: number) {
  const columns = columnsOf(grid)
  const rowHeight = cardHeight + Number.parseFloat(getComputedStyle(grid).rowGap)
  const rows = Math.ceil(count / columns)
  const rowsShown = grid.clientHeight / rowHeight
  // A search may have left fewer cards than the grid was scrolled past.
  const top = Math.max(0, Math.min(grid.scrollTop / rowHeight, rows - rowsShown))
  return {
    height: rows * rowHeight,
    /** The first that is seen whole. */
    first: Math.ceil(top) * columns,
    isDrawn(index: number): boolean {
      const row = Math.floor(index / columns)
      return row > top - 1 - SPARE_ROWS && row < top + rowsShown + SPARE_ROWS
    },
    place({ style }: HTMLElement, index: number): void {
      const column = 1 + (index % columns)
      style.gridColumn = `${column} / ${column + 1}`
      style.top = `${Math.floor(index / columns) * rowHeight}px`
    },
  }
}
