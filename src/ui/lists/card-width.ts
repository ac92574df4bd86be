import { html, type TemplateResult } from 'lit-html'
import { clamp } from '#model/basics/arithmetic'
import { store } from '#state/store'

export interface CardWidth {
  id: string
  title: string
  least: number
  most: number
  usual: number
  /** Where it is stored. Without one it begins anew with the window. */
  key?: string
  /** Draws the cards again. */
  change: () => void
}

/** The slider for the width of a grid's cards. */
export function cardWidth(
  grid: HTMLElement,
  { id, title, least, most, usual, key, change }: CardWidth,
): TemplateResult {
  const apply = (width: number) => grid.style.setProperty('--card-width', `${width}px`)
  const first = clamp(Number(key && store.text(key)) || usual, least, most)
  apply(first)
  return html`
    <input
      type="range"
      id=${id}
      title=${title}
      aria-label=${title}
      min=${least}
      max=${most}
      step="5"
      value=${first}
      @input=${({ target }: Event) => {
        const { value } = target as HTMLInputElement
        if (key) store.write({ [key]: value })
        apply(Number(value))
        change()
      }}
    />
  `
}
