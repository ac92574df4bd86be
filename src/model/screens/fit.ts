import type { OutputScreen } from './output-records'

/** How a screen stretches, shifts and turns the picture in its slice. */
export const fitOf = ({
  outScaleX = 1,
  outScaleY = 1,
  outOffsetX = 0,
  outOffsetY = 0,
  outRot = 0,
}: Readonly<OutputScreen>) => ({
  scaleX: outScaleX,
  scaleY: outScaleY,
  offsetX: outOffsetX,
  offsetY: outOffsetY,
  turn: outRot,
})

/** Whether the screen shows its slice just as it is. */
export function isPlainFit(screen: Readonly<OutputScreen>): boolean {
  const { scaleX, scaleY, offsetX, offsetY, turn } = fitOf(screen)
  return scaleX === 1 && scaleY === 1 && !offsetX && !offsetY && !turn
}
