import { or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import type { OutputScreen } from '#model/screens/output-records'

/** The size of the master picture; a side without a length counts as that of full HD. */
export const masterSize = ({ masterWidth, masterHeight }: Readonly<ShownState>): [w: number, h: number] => [
  or(masterWidth, 1920),
  or(masterHeight, 1080),
]

/** The pixels of an output that fills this window: the shape of the master picture, and at least those of master and window. */
export function surfaceSize(live: Readonly<ShownState>): [w: number, h: number] {
  const [masterWidth, masterHeight] = masterSize(live)
  const w = Math.max(masterWidth, Math.round(innerWidth * Math.max(1, devicePixelRatio)))
  return [w, Math.max(masterHeight, Math.round((w * masterHeight) / masterWidth))]
}

/** The pixels of a picture in the shape of its window, at least so many across. */
export function windowSize(least: number): [w: number, h: number] {
  const ratio = Math.max(1, devicePixelRatio)
  const [width, height] = [Math.max(320, innerWidth * ratio), Math.max(200, innerHeight * ratio)]
  const factor = Math.max(1, least / width)
  return [Math.round(width * factor), Math.round(height * factor)]
}

/** The pixels of the master picture that one screen shows, and at least those of a window that people can see. */
export const screenSize = (screen: Readonly<OutputScreen>, live: Readonly<ShownState>): [w: number, h: number] => {
  const [masterWidth, masterHeight] = masterSize(live)
  return [Math.max(320, Math.round(screen.w * masterWidth)), Math.max(240, Math.round(screen.h * masterHeight))]
}
