import { or } from '#model/arithmetic'
import type { ShownState } from '#model/shown-state'

/** The size of the master picture; a side without a length counts as that of full HD. */
export const masterSize = ({ masterWidth, masterHeight }: Readonly<ShownState>): [w: number, h: number] => [
  or(masterWidth, 1920),
  or(masterHeight, 1080),
]
