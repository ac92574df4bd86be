/** From where to where lines may reach, in pixels across. */
export interface Zone {
  left: number
  right: number
}

/** How wide a line may be. */
export const roomIn = ({ left, right }: Zone): number => Math.max(40, right - left)

export const middleOf = ({ left, right }: Zone): number => (left + right) / 2

export const inside = (zone: Zone, left: number, right = left): Zone => ({
  left: zone.left + left,
  right: zone.right - right,
})

/** Where something of this width begins in the zone. */
export function startOf(align: string, zone: Zone, width: number): number {
  if (align === 'left') return zone.left
  if (align === 'right') return zone.right - width
  return middleOf(zone) - width / 2
}
