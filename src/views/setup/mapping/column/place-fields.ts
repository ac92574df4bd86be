/*
 * Builds the number fields for the place of a screen, once for its slice of the master picture and
 * once for its stand in the hall. Positions are stored as shares of the master size but shown in
 * whole pixels, so they are multiplied for showing and divided for storing. The slice follows
 * lockOutput, the stand lockStage.
 */
import { html } from 'lit-html'
import { editScreen } from '#live/screens/edit-screens'
import { clamp } from '#model/basics/arithmetic'
import type { OutputScreen } from '#model/screens/output-records'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'
import { numberField } from '#ui/controls/number-field'

/** The slice in pixels of the master picture. Typed numbers are not held against each other: a slice may reach past the edge. */
export function sliceFields({ id, x, y, w, h, lockOutput }: OutputScreen) {
  const [masterWidth, masterHeight] = masterSize(state)
  const field = (text: string, name: 'x' | 'y' | 'w' | 'h', part: number, whole: number, least: number) =>
    numberField({
      text,
      value: Math.round(part * whole),
      step: 1,
      disabled: lockOutput,
      // On a master 1920 wide, typing 480 stores 0.25. Positions may go down to 0, but sides stop
      // at 0.05, here 96 pixels. Nothing goes above 1.
      set: (pixels) => editScreen(id, { [name]: clamp(pixels / whole, least, 1) }),
    })
  return html`
    ${field('Recorte X', 'x', x, masterWidth, 0)} ${field('Recorte Y', 'y', y, masterHeight, 0)}
    ${field('Ancho px', 'w', w, masterWidth, 0.05)} ${field('Alto px', 'h', h, masterHeight, 0.05)}
  `
}

/** Where the screen stands in the hall. */
export function stageFields({
  id,
  x,
  y,
  stageX = x,
  stageY = y,
  stageScale = 1,
  stageRot = 0,
  lockStage,
}: OutputScreen) {
  // A screen without a stand of its own is shown where its slice lies. Typing a Vista X then
  // stores stageX alone, and Vista Y goes on following y.
  const [masterWidth, masterHeight] = masterSize(state)
  // Takes a function for the change because the fields store differently: positions become shares
  // without a clamp, so a screen may stand outside the master's bounds, the scale is held at 0.2
  // or more, and the rotation is kept as typed.
  const field = (text: string, value: number, step: number, change: (typed: number) => Partial<OutputScreen>) =>
    numberField({ text, value, step, disabled: lockStage, set: (typed) => editScreen(id, change(typed)) })
  return html`
    ${field('Vista X', Math.round(stageX * masterWidth), 1, (typed) => ({ stageX: typed / masterWidth }))}
    ${field('Vista Y', Math.round(stageY * masterHeight), 1, (typed) => ({ stageY: typed / masterHeight }))}
    ${field('Escala', stageScale, 0.1, (typed) => ({ stageScale: Math.max(0.2, typed) }))}
    ${field('Rotación°', stageRot, 5, (typed) => ({ stageRot: typed }))}
  `
}
