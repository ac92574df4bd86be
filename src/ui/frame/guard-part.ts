/** Fills a part of the page. One that fails says so in its place, keeps what it showed, and leaves all others alone. */
export function guardPart(root: HTMLElement, fill: () => void): void {
  try {
    fill()
    root.removeAttribute('data-fault')
  } catch (error) {
    root.dataset.fault = 'Esta parte no se pudo mostrar. Lo demás sigue funcionando.'
    console.error(`The part "${root.id}" failed:`, error)
  }
}
