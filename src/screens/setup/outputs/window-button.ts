import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { outputWindows } from '#live/outputs/windows'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { label, titleOf } from '#ui/label'
import { pressOnce } from '#ui/press-once'

interface WindowButton {
  id?: string
  /** The window's name, by which it is found open. */
  name: string
  text?: string
  title?: string
  open: () => void
}

async function moveOn(name: string): Promise<void> {
  if (!(await outputWindows.moveOn?.(name))) showStatusHint('No hay otra pantalla conectada para esta salida.')
}

const moveButton = (name: string) => html`
  <button
    class="btn quiet square small"
    title="Pasar a la otra pantalla"
    aria-label="Pasar a la otra pantalla"
    @click=${pressOnce(() => moveOn(name))}
  >
    ⇄
  </button>
`

/** Opens an output's window, and is lit while it stands open: then it can go to another display, too. */
export const windowButton = ({ id, name, text = '⧉ Ventana', title = titleOf(text), open }: WindowButton) => {
  const isOpen = state.openOutputs.includes(name)
  return html`
    ${isOpen && outputWindows.moveOn ? moveButton(name) : nothing}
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
