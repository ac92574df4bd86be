/** Rows above and below those in sight, for a wheel that turns faster than the page draws. */
const SPARE_ROWS = 2

export const columnsOf = (grid: HTMLElement): number => getComputedStyle(grid).gridTemplateColumns.split(' ').length

/** What a scrolling grid shows of its cards. */
export interface Sight {
  columns: number
  rowGap: number
  height: number
  top: number
}

/** Nothing while the grid is hidden. */
export function sightOf(grid: HTMLElement): Sight | undefined {
  if (grid.clientWidth === 0) return undefined
  const rowGap = Number.parseFloat(getComputedStyle(grid).rowGap)
  return { columns: columnsOf(grid), rowGap, height: grid.clientHeight, top: grid.scrollTop }
}

/** Where the cards stand, by their index: all are equally high. */
export function cardsInSight({ columns, rowGap, height, top: scrolled }: Sight, count: number, cardHeight: number) {
  const rowHeight = cardHeight + rowGap
  const rows = Math.ceil(count / columns)
  const rowsShown = height / rowHeight
  // A search may have left fewer cards than the grid was scrolled past.
  const top = Math.max(0, Math.min(scrolled / rowHeight, rows - rowsShown))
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

/** The ids of the cards that are seen: more are drawn. */
export function idsInSight({ children, scrollTop, clientHeight }: HTMLElement): string[] {
  const cards = [...children] as HTMLElement[]
  const seen = cards.filter(
    ({ offsetTop, offsetHeight }) => offsetTop + offsetHeight > scrollTop && offsetTop < scrollTop + clientHeight,
  )
  return seen.map(({ dataset }) => dataset.id ?? '')
}
