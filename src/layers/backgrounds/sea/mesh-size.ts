import type { LayerFrame } from '#draw/drawing'
import { elementCount } from '#layers/elements'

/** How finely the sea is meshed; silk has more folds, too, where the mesh has more rows. */
export function meshSize({ layer }: LayerFrame): { columns: number; rows: number } {
  const columns = elementCount(layer.meshCols, 72, 140)
  return { columns, rows: Math.max(16, Math.round(0.62 * columns)) }
}
