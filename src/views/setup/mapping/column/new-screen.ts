/*
 * Draws the head of the list of screens, with a menu of sizes and a button that adds a screen. The
 * menu only sets a module variable, which add reads when the button is pressed; for 'custom' it
 * asks for the two sides first. The id of the new screen then becomes the selected one.
 */
import { html } from 'lit-html'
import { addScreen } from '#live/screens/edit-screens'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { sectionHead } from '#ui/frame/section-head'

const sizes = [
  ['1920x1080', 'Full HD (1920×1080)'],
  ['1280x720', 'HD (1280×720)'],
  ['3840x1080', 'Doble LED (3840×1080)'],
  ['1080x1920', 'Tótem Vert. (1080×1920)'],
  ['1024x768', 'Proyector 4:3 (1024×768)'],
  ['custom', 'Custom...'],
] as const

/**
 * Has to match the first entry of sizes: no option is marked as selected, so the browser shows the
 * first one at the start.
 */
let chosen = '1920x1080'

/** Two sides, each with what stands in for it where it can't be read. */
function sidesOf(text: string, fallback: readonly [number, number]): [number, number] {
  const [width, height] = text.toLowerCase().split(/[x×*]/)
  // parseInt stops at the first character that isn't a digit, so "800px" counts as 800. Unreadable
  // text gives NaN and a negative number becomes 0; both are falsy and make way for the other
  // side. With 800×600 to fall back on, "1024x" gives 1024×600.
  const side = (part: string | undefined, other: number) => Math.max(0, Number.parseInt(part ?? '', 10)) || other
  return [side(width, fallback[0]), side(height, fallback[1])]
}

async function add(): Promise<void> {
  const size =
    chosen === 'custom'
      ? sidesOf((await zolvaPromptModal('Ancho x Alto px (ej: 800x600):', '800x600')) || '800x600', [800, 600])
      : sidesOf(chosen, [1920, 1080])
  state.selectedScreenId = addScreen(...size)
}

const addOnce = pressOnce(add)

export const screensHead = () =>
  sectionHead(
    '🖥 Pantallas{, Tags & Escalador}',
    html`
      <select
        class="field small"
        id="screenSizePresetSelect"
        title="Tamaño de la pantalla nueva"
        @change=${({ target }: Event) => {
          chosen = (target as HTMLSelectElement).value
        }}
      >
        ${sizes.map(([value, text]) => html`<option value=${value}>${text}</option>`)}
      </select>
      <button class="btn small" id="addScreenBtn" @click=${addOnce}>+ Añadir</button>
    `,
  )
