/*
 * Draws streaks of light that fall in one of three ways. The chosen fall first works out what all
 * streaks share in this frame and returns a function that gives the streak of an index. Its values
 * are computed from the index and the time, without random numbers or stored state, so the same
 * moment gives the same picture.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { elementAlpha, elementCount } from '#layers/elements'
import { or, radians } from '#model/basics/arithmetic'
import { drawStreak, type Point, type Streak } from './streak'

type Fall = (frame: LayerFrame, lineWidth: number, trail: number) => (index: number) => Streak

/** Rain that bends onto a floor, which fans out towards the viewer. */
const ontoFloor: Fall = ({ w, h, layer, time }, lineWidth, trail) => {
  const bendStart = layer.bendStart ?? 0.55
  const horizon = h * bendStart
  const spread = w * (layer.floorSpread ?? 1.2)

  const onPath = (column: number, progress: number): Point => {
    const x = w * (0.5 + 1.08 * column)
    // Above the horizon the progress maps evenly onto the height; the least divisor of 0.05 avoids
    // a division by zero when `bendStart` is 0.
    if (progress <= bendStart) return { x, y: (progress / Math.max(0.05, bendStart)) * horizon }
    const near = (progress - bendStart) / Math.max(0.05, 1 - bendStart)
    // The power lets the path leave the vertical gently and spread faster towards the lower edge.
    // Columns left of the middle are negative and go left.
    return { x: x + column * spread * near ** 1.75, y: horizon + near * (h - horizon) }
  }

  return (i) => {
    // A fixed scatter from -0.5 to 0.5; index 0 gives 49297 / 233280 - 0.5, about -0.29.
    const column = ((9301 * i + 49297) % 233280) / 233280 - 0.5
    const scatter = ((4253 * i + 12345) % 10000) / 10000
    // The head runs from -0.12 to 1.23, so it enters from above the frame and passes the lower
    // edge before it starts again.
    const head = ((scatter + time * (0.24 + 0.045 * (i % 7))) % 1.35) - 0.12
    const tail = head - (0.14 + 0.045 * (i % 5)) * trail
    return {
      tail: onPath(column, tail),
      bend: onPath(column, 0.55 * (tail + head)),
      head: onPath(column, head),
      width: Math.max(1.2, lineWidth * (0.45 + 0.95 * scatter)),
      strength: 0.45 + 0.55 * scatter,
    }
  }
}

const straightDown: Fall = ({ w, h, time }, lineWidth, trail) => {
  return (i) => {
    const across = ((7919 * i + 104729) % 10000) / 10000
    const scatter = ((6271 * i + 32749) % 10000) / 10000
    const x = w * (0.02 + 0.96 * across)
    const y = h * (((scatter + time * (0.22 + 0.06 * (i % 6))) % 1.3) - 0.15)
    return {
      tail: { x, y: y - h * (0.12 + 0.055 * (i % 5)) * trail },
      head: { x, y },
      width: Math.max(1.2, lineWidth * (0.4 + 0.35 * (i % 4))),
      strength: 0.35 + 0.16 * (i % 5),
    }
  }
}

/** Streaks over the whole surface that bend outwards on their way. */
const outwards: Fall = ({ h, layer, time, overscan }, lineWidth, trail) => {
  const bendStart = layer.bendStart ?? 0.55
  const reach = 0.55 * h * Math.tan(0.65 * radians(layer.bendAngle ?? 45))

  return (i) => {
    const across = ((9301 * i + 49297) % 233280) / 233280
    const scatter = ((4253 * i + 12345) % 10000) / 10000
    const fallen = (across + time * (0.25 + 0.35 * scatter)) % 1
    const bent = Math.max(0, fallen - bendStart) / Math.max(0.05, 1 - bendStart)
    // Squared, so the bend begins softly: with `bendStart` at 0.55, a streak that has fallen 0.775
    // is halfway through the bend and a quarter of the reach aside.
    const aside = (across > 0.5 ? 1 : -1) * bent ** 2 * reach
    const x = overscan.x + across * overscan.w + aside
    const y = overscan.y + fallen * overscan.h
    // The tail has four fifths of the head's shift, which makes the streak lean outwards.
    return {
      tail: { x: x - 0.2 * aside, y: y - h * (0.14 + 0.22 * scatter) * trail },
      head: { x, y },
      width: Math.max(1.5, lineWidth * (0.5 + 1.2 * scatter)),
      strength: 1,
    }
  }
}

/** Streaks of light that fall like rain. */
export const starfall: Drawing = (frame) => {
  const { ctx, layer, colour } = frame
  const modes: Record<string, [Fall, ...light: [at: number, colour: string][]]> = {
    classic: [outwards, [0.7, colour(2)], [1, colour(3)]],
    perspective_floor: [ontoFloor, [0.55, colour(1)], [0.85, colour(2)], [1, '#ffffff']],
    vertical_rain: [straightDown, [0.5, colour(1)], [0.86, colour(2)], [1, colour(3)]],
  }
  // The first entry is the fall, the rest are the stops of the streak's gradient. Missing and
  // unknown modes both become `classic`.
  const [fall, ...light] = modes[layer.starfallMode ?? 'classic'] ?? modes.classic
  const streakAt = fall(frame, or(layer.lineWidth, 4), layer.trailScale ?? 1.1)

  const count = elementCount(layer.density, 120, 500)
  for (let i = 0; i < count; i++) {
    const streak = streakAt(i)
    ctx.globalAlpha = elementAlpha(frame, streak.strength)
    drawStreak(ctx, streak, light)
  }
}
