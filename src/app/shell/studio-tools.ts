/*
 * Lists the tools of the "Estudio" menu and turns them into buttons, some with a pill for news.
 * The table holds functions rather than values, so each draw asks anew what is new and which
 * console this is.
 */
import { html, nothing } from 'lit-html'
import { newPacksText } from '#library/packs/online-packs'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { openPacksModal } from '#views/packs/store-dialog'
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
  /**
   * Id for the pill; without one, lit's nothing leaves the attribute out.
   */
  newsId?: string
  /** The second console has no part in it. */
  isMain?: true
}

/** What "Estudio" opens beside its views. */
const tools: readonly Tool[] = [
  { id: 'openDupCleanerMenuBtn', text: '🧹 Buscar & Limpiar Duplicados', open: openDuplicatesCleanerModal },
  {
    id: 'openOnlinePacksModalFromMenuBtn',
    text: '🌐 Galería Online & Crear Packs',
    open: openPacksModal,
    news: newPacksText,
    newsId: 'newOnlinePacksMenuPill',
  },
  { id: 'openDriveSyncMenuBtn', text: '☁️ Sincronizar con Google Drive', open: openGoogleDriveSyncModal, isMain: true },
  {
    id: 'openAppUpdaterMenuBtn',
    text: '🚀 Buscar Actualizaciones',
    open: openAppUpdaterModal,
    // Gives undefined, and so no pill, until a check has found a newer version; with latestVersion
    // 7.6.0 the pill reads "v7.6.0".
    news: () => newerVersion() && `v${newerVersion()?.remote.latestVersion}`,
  },
]

const newsPill = (news?: string, id?: string) =>
  news ? html`<b class="news" id=${id ?? nothing}>${news}</b>` : nothing

/**
 * In the second console a tool marked isMain yields nothing, so three of the four buttons remain.
 * The click calls open() without passing the event on.
 */
export const studioTools = () =>
  tools.map(({ id, text, open, news, newsId, isMain }) =>
    isMain && state.IS_COMPANION_CONTROL_WIN
      ? nothing
      : html`<button class="tab" id=${id} @click=${() => open()}>${label(text)} ${newsPill(news?.(), newsId)}</button>`,
  )
