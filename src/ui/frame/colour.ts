import { nothing } from 'lit-html'

/** A colour as a style, for texts whose colour may come from a foreign file: whatever else stands there is left out. */
export const colourStyle = (colour?: string): string | typeof nothing =>
  colour && CSS.supports('color', colour) ? `color: ${colour}` : nothing
