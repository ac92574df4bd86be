import { html, nothing } from 'lit-html'
import { driveLink } from '#control/drive/link'
import { driveStatus } from '#control/drive/status'
import { openGoogleDriveSyncModal } from './drive-dialog'

/** How the copy in the church's Drive stands; nothing while no account is linked. */
export function drivePill() {
  const { state, label, tooltip } = driveStatus()
  if (!label || (!driveLink().isLinked && state !== 'syncing')) return nothing
  return html`
    <button class="drive-pill ${state}" id="zolvaTopDriveSyncPill" title=${tooltip} @click=${openGoogleDriveSyncModal}>
      ${label}
    </button>
  `
}
