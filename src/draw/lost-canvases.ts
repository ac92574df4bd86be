const listeners: (() => void)[] = []

/**
 * The browser hands all canvases back empty when the graphics driver starts anew, as it may when a display
 * is unplugged or a laptop wakes up. Whoever keeps finished drawings forgets them then.
 */
export const onCanvasesLost = (forget: () => void): void => void listeners.push(forget)

/** Tells of a loss as soon as this canvas can be drawn on again. */
export const watchForLoss = (canvas: HTMLCanvasElement): void =>
  canvas.addEventListener('contextrestored', () => {
    for (const forget of listeners) forget()
  })
