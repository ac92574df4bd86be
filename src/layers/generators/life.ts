/** How strong an element is at an age of 0 to 1: it fades in over the first share of its life and out over the last. */
export function lifeFade(age: number, share: number): number {
  if (age < share) return age / Math.max(0.01, share)
  if (age > 1 - share) return (1 - age) / Math.max(0.01, share)
  return 1
}
