import { html, nothing } from 'lit-html'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { openGoogleDriveSyncModal } from './drive/drive-dialog'

interface Tool {
  id: string
  text: string
  open: () => void
  /** The second console has no part in it. */
  isMain?: true
}

/** What "Estudio" opens beside its views. */
const tools: readonly Tool[] = [
  { id: 'openDriveSyncMenuBtn', text: '☁️ Sincronizar con Google Drive', open: openGoogleDriveSyncModal, isMain: true },
]

export const studioTools = () =>
  tools.map(({ id, text, open, isMain }) =>
    isMain && state.IS_COMPANION_CONTROL_WIN
      ? nothing
      : html`<button class="tab" id=${id} @click=${open}>${label(text)}</button>`,
  )
