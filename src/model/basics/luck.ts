import { toTwoDecimals } from './arithmetic'
import { chance } from './chance'

/** True so often, from 0 to 1. */
export const luck = (probability: number): boolean => chance.random() < probability

/** With two decimals. */
export const between = (least: number, most: number): number => toTwoDecimals(least + chance.random() * (most - least))

/** Both ends can come out. */
export const whole = (least: number, most: number): number => least + Math.floor(chance.random() * (most - least + 1))

export const oneOf = <const T>(...values: readonly [T, ...T[]]): T => values[whole(0, values.length - 1)] ?? values[0]
