import type { BusGroup, BusRouting, OutputScreen } from './output-records'

export const busGroups: readonly BusGroup[] = ['program', 'overlays', 'media']

/** A bus name as all of them are written: PULPITO, TV_PASILLO. Nothing but signs gives an empty one. */
export const busName = (typed: string | null): string =>
  (typed ?? '')
    .trim()
    .toUpperCase()
    .replace(/[^A-Z0-9_-]/g, '')

/** The buses that some screen listens to, in the order of the screens. */
export function busesInUse(screens: readonly OutputScreen[]): string[] {
  const tags = screens.filter(({ enabled }) => enabled !== false).map(({ tag }) => (tag ?? 'LED').trim())
  return [...new Set(tags.filter(Boolean))]
}

/** The routing with the entries of each group as they are answered. */
export const mapGroups = (
  routing: Partial<BusRouting>,
  answer: (entries: Record<string, boolean>) => Record<string, boolean>,
): BusRouting => ({
  program: answer(routing.program ?? {}),
  overlays: answer(routing.overlays ?? {}),
  media: answer(routing.media ?? {}),
})

export const withBus = (routing: BusRouting, tag: string): BusRouting =>
  mapGroups(routing, (entries) => ({ ...entries, [tag]: true }))

/**
 * Where only one bus is in use there is nothing to route, and no button to bring a muted one back.
 * Without any screen the outputs show the whole picture as "LED".
 */
export function withSoleBusOn(routing: BusRouting, screens: readonly OutputScreen[]): BusRouting {
  const [tag = 'LED', ...others] = busesInUse(screens)
  const isMuted = others.length === 0 && busGroups.some((group) => routing[group]?.[tag] === false)
  return isMuted ? withBus(routing, tag) : routing
}
