import { raise } from '#state/hub'

type DriveState = 'syncing' | 'error' | 'ok' | 'off'

interface DriveStatus {
  state: DriveState
  label: string
  tooltip: string
}

const USUAL = 'Clic para ver el informe de sincronización con Google Drive'

let status: DriveStatus = { state: 'off', label: '', tooltip: USUAL }

/** How the copy stands, in the words of the status bar. */
export const driveStatus = (): DriveStatus => status

export function updateTopbarDriveStatusPill(state: DriveState, label = '', tooltip = USUAL): void {
  status = { state, label, tooltip }
  raise('drive')
}
