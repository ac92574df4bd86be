import { clamp } from '#model/basics/arithmetic'
import { store } from '#state/store'

export interface Resizing {
  key: string
  /** What a drag gives, and the most that is taken over from the store. */
  least: number
  most: number
  mostStored: number
}

/** Lets the operator drag the width of a column that stands to the right of its resizer. */
export function makeResizable(
  column: HTMLElement,
  resizer: HTMLElement,
  { key, least, most, mostStored }: Resizing,
): void {
  const setWidth = (width: number) => {
    column.style.width = `${width}px`
  }
  const stored = Number(store.text(key))
  if (stored >= least && stored <= mostStored) setWidth(stored)

  const resizeTo = (wanted: number) => {
    const width = clamp(Math.round(wanted), least, most)
    setWidth(width)
    store.write({ [key]: String(width) })
  }

  resizer.addEventListener('pointerdown', (down) => {
    down.preventDefault()
    resizer.setPointerCapture(down.pointerId)
    resizer.classList.add('dragging')
    const startWidth = column.offsetWidth
    const follow = ({ clientX }: PointerEvent) => resizeTo(startWidth + down.clientX - clientX)
    resizer.addEventListener('pointermove', follow)
    resizer.addEventListener(
      'lostpointercapture',
      () => {
        resizer.classList.remove('dragging')
        resizer.removeEventListener('pointermove', follow)
      },
      { once: true },
    )
  })
  resizer.addEventListener('keydown', (event) => {
    const step = { ArrowLeft: 20, ArrowRight: -20 }[event.key]
    if (!step) return
    event.preventDefault()
    resizeTo(column.offsetWidth + step)
  })
}
