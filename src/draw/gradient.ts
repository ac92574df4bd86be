/** The gradient with its colours: `withStops(ctx.createLinearGradient(…), [0, 'black'], [1, 'white'])`. */
export function withStops(gradient: CanvasGradient, ...stops: [at: number, colour: string][]): CanvasGradient {
  for (const [at, colour] of stops) gradient.addColorStop(at, colour)
  return gradient
}
