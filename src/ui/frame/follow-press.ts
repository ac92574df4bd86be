/** Pixels within which a hand that only clicks may tremble. */
const STILL = 3

export interface Drag {
  /** Called once the hand has moved, with how far it came from the press. */
  move: (event: PointerEvent, dx: number, dy: number) => void
  end: (hasMoved: boolean) => void
}

/** Follows a press wherever it goes, also outside the window, until it is released. */
export function followPress(down: PointerEvent, { move, end }: Drag): void {
  const target = down.currentTarget as HTMLElement
  let hasMoved = false
  const follow = (event: PointerEvent) => {
    const [dx, dy] = [event.clientX - down.clientX, event.clientY - down.clientY]
    hasMoved ||= Math.hypot(dx, dy) > STILL
    if (hasMoved) move(event, dx, dy)
  }
  down.stopPropagation()
  target.setPointerCapture(down.pointerId)
  target.addEventListener('pointermove', follow)
  target.addEventListener(
    'lostpointercapture',
    () => {
      target.removeEventListener('pointermove', follow)
      end(hasMoved)
    },
    { once: true },
  )
}

/** Where the pointer is over an element, in parts of its size. */
export function partsAt({ clientX, clientY }: MouseEvent, over: HTMLElement): [x: number, y: number] {
  const { left, top, width, height } = over.getBoundingClientRect()
  return [(clientX - left) / width, (clientY - top) / height]
}
