import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { state } from '#state/state'
import { label, titleOf } from '#ui/controls/label'

interface WindowButton {
  id?: string
  /** The window's name, by which it is found open. */
  name: string
  text?: string
  title?: string
  open: () => void
}

/** Opens an output's window, and is lit while it stands open. */
export const windowButton = ({ id, name, text = '⧉ Ventana', title = titleOf(text), open }: WindowButton) => {
  const isOpen = state.openOutputs.includes(name)
  return html`
    <button
      class=${classMap({ btn: true, small: true, 'on-air': isOpen })}
      id=${id ?? nothing}
      title=${title ?? nothing}
      aria-pressed=${isOpen}
      @click=${open}
    >
      ${label(text)}
    </button>
  `
}
