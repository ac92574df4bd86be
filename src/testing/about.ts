import { expect } from 'vitest'

/** A colour give or take five steps, since browsers round in their own ways. */
export const about = (...colour: number[]) => colour.map((value) => expect.closeTo(value, -1))
