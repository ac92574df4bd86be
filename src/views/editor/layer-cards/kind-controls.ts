import type { TemplateResult } from 'lit-html'
import type { Layer } from '#model/scenes/layer'
import type { Control, Writers } from '#ui/controls/rows'

/** What is no setting of its own: a button that asks for a file, or a part with its own layout. */
export type Piece = (layer: Readonly<Layer>, writers: Writers<Layer>) => TemplateResult

/** What only one kind of layer has. */
export interface KindControls {
  title: string
  rows: readonly (Control<Layer> | Piece)[]
}
