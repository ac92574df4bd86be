import { or } from '#model/basics/arithmetic'
import { asText, mapChanged, withFields } from '#model/basics/plain-data'
import type { PlacaTextItem } from './text-item'

type Item = Readonly<PlacaTextItem>

/** From one row of a text to the next, in sizes of its letters. */
export const LINE_HEIGHT = 1.22

/** The rows of a text; empty ones take no room. */
export const rowsOf = (text: string): string[] => text.split('\n').filter((row) => row !== '')

const sizeOf = ({ size }: Item) => or(size, 48)

/** How much further a text reaches up and down from its middle than one row would, in a frame 720 high. */
export function reachOfRows(item: Item): number {
  const { isClock, text, lineHeight = LINE_HEIGHT } = item
  const more = isClock ? 0 : Math.max(0, rowsOf(asText(text)).length - 1)
  return Math.round((more * sizeOf(item) * lineHeight) / 2)
}

/** Whether the rows of one text leave the other its place. In older overlays they stand across it. */
function hasRoomBeside(item: Item, other: Item): boolean {
  const capitals = 0.7 * (sizeOf(item) + sizeOf(other))
  return Math.abs((other.y ?? 0) - (item.y ?? 0)) - reachOfRows(item) >= capitals / 2
}

/** Changes one text of a plate. Where it gets more rows or fewer, those above and below it move along. */
export function changeItem(items: PlacaTextItem[], changed: Item, changes: Partial<PlacaTextItem>): PlacaTextItem[] {
  const item = withFields(changed, changes)
  const room = reachOfRows(item) - reachOfRows(changed)
  const { y: middle = 0 } = changed
  return mapChanged(items, (each) => {
    if (each === changed) return item
    const { y = 0 } = each
    const stays = room === 0 || y === middle || (room < 0 && !hasRoomBeside(changed, each))
    return stays ? each : { ...each, y: y + Math.sign(y - middle) * room }
  })
}
