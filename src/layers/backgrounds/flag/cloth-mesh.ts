/*
 * Cuts the cloth into separate triangles and writes them into one flat array for the vertex
 * buffer. The size comes from the layer, and the rows follow from the columns.
 */
import { clamp, or } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'

export const floatsPerVertex = 7

/** How many cells the cloth has. */
export function meshSize({ polyCols }: Readonly<Layer>): { columns: number; rows: number } {
  // 32 columns give 20 rows; the least, 8, would give 5 and is raised to 6.
  const columns = clamp(Math.round(or(polyCols, 32)), 8, 80)
  return { columns, rows: Math.max(6, Math.round(0.62 * columns)) }
}

/** Two triangles a cell; each corner carries its place, its mark and the centre of its triangle. */
export function clothMesh(columns: number, rows: number): Float32Array {
  const mesh = new Float32Array(columns * rows * 6 * floatsPerVertex)
  let end = 0
  const triangle = (...corners: [u: number, v: number][]) => {
    const centre = [0, 1].map((axis) => corners.reduce((sum, corner) => sum + (corner[axis] ?? 0), 0) / 3)
    corners.forEach((corner, i) => {
      // The marks are 1 at one corner each. Blended across the triangle, each falls to 0 at the
      // opposite edge, which is how the shader finds the lines.
      mesh.set([...corner, i === 0 ? 1 : 0, i === 1 ? 1 : 0, i === 2 ? 1 : 0, ...centre], end)
      end += floatsPerVertex
    })
  }
  for (let r = 0; r < rows; r++) {
    for (let c = 0; c < columns; c++) {
      const [left, right, top, bottom] = [c / columns, (c + 1) / columns, r / rows, (r + 1) / rows]
      triangle([left, top], [right, top], [left, bottom])
      triangle([right, top], [right, bottom], [left, bottom])
    }
  }
  return mesh
}
