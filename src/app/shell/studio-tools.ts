import { html, nothing } from 'lit-html'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { openDuplicatesCleanerModal } from '../duplicates/cleaner'
import { newerVersion } from '../updates/check'
import { openAppUpdaterModal } from '../updates/updater'
import { openGoogleDriveSyncModal } from './drive/drive-dialog'

interface Tool {
  id: string
  text: string
  open: () => void
  /** What is new there. */
  news?: () => string | undefined
  /** The second console has no part in it. */
  isMain?: true
}

/** What "Estudio" opens beside its views. */
const tools: readonly Tool[] = [
  { id: 'openDupCleanerMenuBtn', text: '🧹 Buscar & Limpiar Duplicados', open: openDuplicatesCleanerModal },
  { id: 'openDriveSyncMenuBtn', text: '☁️ Sincronizar con Google Drive', open: openGoogleDriveSyncModal, isMain: true },
  {
    id: 'openAppUpdaterMenuBtn',
    text: '🚀 Buscar Actualizaciones',
    open: openAppUpdaterModal,
    news: () => newerVersion() && `v${newerVersion()?.remote.latestVersion}`,
  },
]

const newsPill = (news?: string) => (news ? html`<b class="news">${news}</b>` : nothing)

export const studioTools = () =>
  tools.map(({ id, text, open, news, isMain }) =>
    isMain && state.IS_COMPANION_CONTROL_WIN
      ? nothing
      : html`<button class="tab" id=${id} @click=${open}>${label(text)} ${newsPill(news?.())}</button>`,
  )
