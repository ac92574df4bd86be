import { page } from '#draw/page'
import { or } from '#model/basics/arithmetic'
import { asText } from '#model/basics/plain-data'
import { formatClockSeconds } from '#model/scenes/clock-text'
import type { Layer } from '#model/scenes/layer'
import { rowsOf } from '#model/scenes/plate-rows'
import type { PlacaTextItem } from '#model/scenes/text-item'

/** What a clock item reads now. All clocks of a window share one countdown. */
export const countdownText = ({ clockSec, clockFormat }: Readonly<PlacaTextItem>): string =>
  formatClockSeconds(or(clockSec, 300) - page.countdownSeconds(), clockFormat)

/** The texts of a plate; the stream layout may bring its own, or move and resize the plate's. */
export function itemsOf(layer: Readonly<Layer>, inStreamLayout: boolean): readonly PlacaTextItem[] {
  const { textItems = [], streamOverride } = layer
  if (!inStreamLayout) return textItems
  if (streamOverride?.enabled && streamOverride.textItems?.length) return streamOverride.textItems
  return textItems.map((item) =>
    streamOverride?.enabled || item.streamSize || item.streamY !== undefined
      ? { ...item, size: item.streamSize || item.size, x: item.streamX ?? item.x, y: item.streamY ?? item.y }
      : item,
  )
}

const clockOf = (items: readonly PlacaTextItem[]): PlacaTextItem | undefined => items.find(({ isClock }) => isClock)

/** What the clock of a plate reads now. */
export function clockTextOf({ type, textItems = [] }: Readonly<Layer>): string {
  const clock = type === 'placa_text' && clockOf(textItems)
  return clock ? countdownText(clock) : ''
}

/** The lines that each item shows. Only the first clock of a plate counts; later ones show their text. */
export function linesOf(items: readonly PlacaTextItem[]): string[][] {
  const clock = clockOf(items)
  return items.map((item) => {
    const text = item === clock ? countdownText(item) : asText(item.text)
    return rowsOf(item.uppercase ? text.toUpperCase() : text)
  })
}
