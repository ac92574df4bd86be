import { expect, test } from 'vitest'
import { drawings } from '#layers/drawings'
import type { Layer, LayerType } from '#model/scenes/layer'
import { createLayerObject } from '#model/scenes/layer-factory'
import { difference, drawAlone } from '#testing/draw-alone'
import type { Control } from '#ui/controls/rows'
import { kinds } from './kinds'

type Row = Control<Layer>

/** Three places of a slider, since a full turn ends where it began; both states of a box, each entry of a list. */
function valuesOf(row: Row): unknown[] {
  if (row.kind === 'slider') {
    const [least, most] = row.range
    return [least, least + 0.4 * (most - least), most]
  }
  if (row.kind === 'list') return (row.options as [string, string][]).map(([value]) => value)
  return [false, true]
}

/** What needs a video, the stream or a font of this computer is shown elsewhere. */
const drawn = (Object.keys(drawings) as (keyof typeof drawings)[]).filter(
  (type) => type !== 'gen_videoloop' && type !== 'placa_text' && type !== 'mod_png',
)

const settingsOf = (type: LayerType) =>
  kinds[type].rows.filter(
    (row): row is Row =>
      typeof row !== 'function' && row.kind !== 'text' && row.kind !== 'colour' && row.field !== 'font',
  )

test.each(drawn)('every control of %s changes the picture', (type) => {
  const rows = settingsOf(type)
  const added = { ...createLayerObject('fondos', type, ''), dofAmt: 0.5 }
  const styles = rows
    .filter(({ kind }) => kind === 'list')
    .flatMap((row) => valuesOf(row).map((value) => ({ ...added, [row.field]: value })))
  const isSeen = (row: Row) =>
    [added, ...styles]
      .filter((layer) => row.when?.(layer) ?? true)
      .some((layer) => {
        const [first, ...others] = valuesOf(row).map((value) =>
          drawAlone(drawings[type as keyof typeof drawings], { ...layer, [row.field]: value }, { time: 2.3 }),
        )
        return others.some((other) => first && difference(first, other).most > 2)
      })
  expect(rows.filter((row) => !isSeen(row)).map(({ text }) => text)).toEqual([])
})
