import { clamp, toTwoDecimals } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import type { ScenePreset } from './scene'

/** What was learned of the scenes that the operator liked. */
export interface AdminTasteModel {
  likes: number
  dislikes: number
  /** How much each feature of a scene is liked, from -12 to 12. One that is absent weighs nothing. */
  weights: Record<string, number>
}

/** What can be liked in a scene: its kinds of layer, their styles and blends, its texture and its frame. */
function getSceneTasteKeys({ layers = [], texType, vignette }: Readonly<Partial<ScenePreset>>): string[] {
  const ofLayers = layers
    .filter(({ isBase }) => !isBase)
    .flatMap(({ type, style, blend }) => [
      `type:${type}`,
      ...(style ? [`style:${type}:${style}`] : []),
      ...(blend ? [`blend:${blend}`] : []),
    ])
  const texture = texType && texType !== 'none' ? [`tex:${texType}`] : []
  const frame = vignette?.type && vignette.type !== 'none' ? [`vig:${vignette.type}`] : []
  return [...ofLayers, ...texture, ...frame]
}

/** A model from another computer may hold anything. */
const weightIn = (weights: AdminTasteModel['weights'], key: string): number => {
  const weight = weights[key]
  return Number.isFinite(weight) ? Number(weight) : 0
}

/** A liked feature comes up to five times as often as one that nobody knows; a disliked one still comes. */
const scoreOf = (weight: number): number =>
  weight >= 0 ? Math.min(5, 1 + 0.45 * weight) : Math.max(0.05, Math.exp(0.42 * weight))

/** Chooses by luck, and by taste. */
export function pickWeightedChoice<const T>(
  { weights }: Readonly<AdminTasteModel>,
  choices: readonly [T, ...T[]],
  keyOf: (choice: T) => string,
): T {
  const scores = choices.map((choice) => scoreOf(weightIn(weights, keyOf(choice))))
  let left = chance.random() * scores.reduce((sum, score) => sum + score, 0)
  const chosen = scores.findIndex((score) => {
    left -= score
    return left <= 0
  })
  return choices.at(chosen) ?? choices[0]
}

/** The taste after one more scene was liked or not. */
export function learnTaste(taste: Readonly<AdminTasteModel>, scene: ScenePreset, isLike: boolean): AdminTasteModel {
  const weights = { ...taste.weights }
  for (const key of getSceneTasteKeys(scene)) {
    weights[key] = clamp(toTwoDecimals(weightIn(weights, key) + (isLike ? 1.4 : -2.2)), -12, 12)
  }
  const { likes, dislikes } = taste
  return { likes: likes + Number(isLike), dislikes: dislikes + Number(!isLike), weights }
}
