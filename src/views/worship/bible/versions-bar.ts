import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { removeBibleVersion } from '#library/bible/remove-version'
import { versionInUse } from '#library/bible/versions'
import { switchLiveBibleVersion } from '#live/worship/verses'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { askConfirm } from '#ui/dialogs/messages'

async function askToRemove(event: Event, code: string): Promise<void> {
  event.preventDefault()
  if (state.BIBLE_VERSIONS_LIST.length < 2) return
  if (await askConfirm(`¿Quitar el botón rápido "${code}" de la barra de versiones?`)) removeBibleVersion(code)
}

export const versionsBar = () => html`
  <span>VERSIÓN:</span>
  ${state.BIBLE_VERSIONS_LIST.map(
    (code) => html`
      <button
        class=${classMap({ btn: true, small: true, active: code === versionInUse() })}
        aria-pressed=${code === versionInUse()}
        title="Cambiar en vivo a versión ${code} (Clic derecho para quitar botón de la barra)"
        @click=${pressOnce(() => switchLiveBibleVersion(code))}
        @contextmenu=${(event: Event) => askToRemove(event, code)}
      >
        ${code}
      </button>
    `,
  )}
`
