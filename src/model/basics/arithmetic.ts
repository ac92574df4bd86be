/** The value, or the fallback when it is absent, 0 or empty. Where a stored 0 must stay 0, use `??`. */
export const or = <T extends string | number>(value: T | null | undefined, fallback: T): T => value || fallback

export const clamp = (value: number, low: number, high: number): number => Math.min(high, Math.max(low, value))

export const toOneDecimal = (value: number): number => Math.round(value * 10) / 10

export const toTwoDecimals = (value: number): number => Number(value.toFixed(2))

/** The value brought into 0 to size, also when it is negative. */
export const wrap = (value: number, size: number): number => ((value % size) + size) % size

/** The value moved by one step, without passing the target. */
export const towards = (value: number, target: number, step: number): number =>
  value < target ? Math.min(target, value + step) : Math.max(target, value - step)

export const radians = (degrees: number): number => (degrees * Math.PI) / 180

/** For places on the master picture: a ten-thousandth is less than half a pixel of any display. */
export const toFourDecimals = (value: number): number => Number(value.toFixed(4))
