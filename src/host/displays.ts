import type { ScreenInfo, WindowBounds } from 'puppeteer-core'

export type Display = Pick<ScreenInfo, 'id' | 'left' | 'top' | 'width' | 'height'>

export const findDisplay = (displays: Display[], wanted?: string) => displays.find(({ id }) => id === wanted)

/** Goes by the middle of the window: the edges of a maximised one lie beyond its display on some systems. */
export function displayUnder(displays: Display[], { left = 0, top = 0, width = 0, height = 0 }: WindowBounds) {
  const [x, y] = [left + width / 2, top + height / 2]
  return displays.find((d) => x >= d.left && x < d.left + d.width && y >= d.top && y < d.top + d.height)
}

/** Changes when a display gets another size or place: some systems then leave windows on their neighbours. */
export const arrangementOf = (displays: Display[]): string =>
  displays.map(({ id, left, top, width, height }) => [id, left, top, width, height].join()).join(';')

/** The display at this place in the list, else a second one, else the only one. */
export const displayAt = (displays: Display[], index: number): Display | undefined =>
  displays[index] ?? displays.find(({ left, top }) => left !== 0 || top !== 0) ?? displays[0]

/** The one that the window filled last, if nobody uses it, else any that nobody uses. */
export function freeDisplay(displays: Display[], used: (string | undefined)[], lastFilled?: string) {
  const free = displays.filter(({ id }) => !used.includes(id))
  return findDisplay(free, lastFilled) ?? free[0]
}

interface OutputOnDisplay {
  name: string
  /** The display under it, which may be gone. */
  display?: string
  lastFilled?: string
  isFullScreen: boolean
}

/**
 * What outputs do when displays were plugged in or out: each one named here goes to its display, or aside when it has none.
 * A display that was free before stays free: the operator may have other things on it.
 */
export function followDisplays(
  before: Display[],
  now: Display[],
  outputs: OutputOnDisplay[],
  operatorDisplay?: string,
) {
  const added = now.filter(({ id }) => !findDisplay(before, id))
  const homes = now.filter(({ id }) => findDisplay(before, id) && id !== operatorDisplay)
  const used = [operatorDisplay]
  const moves = new Map<string, Display | undefined>()
  const homeless = outputs
    .filter(({ display }) => !findDisplay(homes, display))
    // Those whose own display is back choose first.
    .sort((a, b) => Number(!findDisplay(added, a.lastFilled)) - Number(!findDisplay(added, b.lastFilled)))
  for (const { name, display, lastFilled, isFullScreen } of homeless) {
    const next = freeDisplay(added, used, lastFilled)
    used.push(next?.id)
    if (next || (isFullScreen && !findDisplay(now, display))) moves.set(name, next)
  }
  return moves
}
