/** The noise that clouds are made of, on a small field: it is enlarged and blurred anyway. */
export const FIELD_WIDTH = 112
export const FIELD_HEIGHT = 64

const OCTAVES = 4

/** A number from 0 to 1 for each crossing of a lattice. */
function chanceAt(i: number, j: number): number {
  const value = 43758.5453 * Math.sin(127.1 * i + 311.7 * j)
  return value - Math.floor(value)
}

const smooth = (part: number) => part * part * (3 - 2 * part)

/**
 * Layered noise: each octave is finer and half as strong; x and y tell where each column and row of the field lies.
 * Columns and rows lie straight, so a lattice row is joined once for each field row, not for each of its pixels.
 */
export function cloudNoise(x: Float64Array, y: Float64Array, time: number): Float32Array {
  const noise = new Float32Array(x.length * y.length)
  let strength = 0.52
  let columns = x
  let rows = y
  for (let octave = 0; octave < OCTAVES; octave++) {
    addOctave(noise, columns, rows, strength)
    columns = columns.map((at) => 2.03 * at + 13.7 + 0.04 * time * (octave + 1))
    rows = rows.map((at) => 2.01 * at + 7.3)
    strength /= 2
  }
  return noise
}

function addOctave(noise: Float32Array, columns: Float64Array, rows: Float64Array, strength: number): void {
  const first = Math.floor(columns[0] ?? 0)
  const crossings = Math.floor(columns[columns.length - 1] ?? 0) - first + 2
  const latticeRow = (j: number) => Float64Array.from({ length: crossings }, (_, i) => chanceAt(first + i, j))
  const joined = new Float64Array(crossings)

  let upper = latticeRow(Math.floor(rows[0] ?? 0))
  let lower = upper
  let current: number | undefined
  let pixel = 0
  for (const at of rows) {
    const j = Math.floor(at)
    if (j !== current) {
      upper = j - 1 === current ? lower : latticeRow(j)
      lower = latticeRow(j + 1)
      current = j
    }
    const down = smooth(at - j)
    for (let i = 0; i < crossings; i++) {
      const above = upper[i] ?? 0
      joined[i] = strength * (above + ((lower[i] ?? 0) - above) * down)
    }
    for (const across of columns) {
      const i = Math.floor(across)
      const left = joined[i - first] ?? 0
      const right = joined[i - first + 1] ?? 0
      noise[pixel] = (noise[pixel] ?? 0) + left + (right - left) * smooth(across - i)
      pixel++
    }
  }
}
