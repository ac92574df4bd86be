const partsOf = (version = '') =>
  (version || '0.0.0')
    .replace(/^v/i, '')
    .split('.')
    .map((part) => Number.parseInt(part, 10) || 0)

/** 1 when the first version is newer, -1 when the second one is, else 0: 7.5 and v7.5.0 are the same. */
export function compareSemver(one?: string, other?: string): number {
  const [a, b] = [partsOf(one), partsOf(other)]
  for (let at = 0; at < Math.max(a.length, b.length); at++) {
    const difference = (a[at] ?? 0) - (b[at] ?? 0)
    if (difference !== 0) return Math.sign(difference)
  }
  return 0
}
