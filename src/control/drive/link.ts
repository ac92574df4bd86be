import { newestOnly } from '#model/basics/newest'
import { isValidGoogleClientId } from '#model/desk/google-drive'
import { raise } from '#state/hub'
import { editDriveCfg, loadDriveCfg } from './config'
import { updateTopbarDriveStatusPill } from './status'

const NO_HOST = 'Google Drive se vincula en el programa de escritorio.'

let link = { isLinked: false, isKept: false }

/** Whether the desk can reach an account, and whether the next start can, too. */
export const driveLink = () => link

export async function askForLink(): Promise<void> {
  link = (await window.morvaneDesktop?.driveLink()) ?? link
  raise('drive')
}

/** The registration to sign in with: the program's own, else the one that was typed here. */
export async function resolveEffectiveClientId(): Promise<string> {
  const own = await window.morvaneDesktop?.driveGetBuiltInClientId()
  if (own) return own
  const { clientId } = loadDriveCfg()
  if (isValidGoogleClientId(clientId)) return clientId.trim()
  if (clientId) editDriveCfg({ clientId: '' })
  return ''
}

const beginSignIn = newestOnly()

/** Answers what went wrong, or nothing. One whose place a later sign-in has taken never answers. */
export async function signIn(clientId: string): Promise<string | undefined> {
  const isNewest = beginSignIn()
  const answer = (await window.morvaneDesktop?.driveStartOAuthLoopback(clientId)) ?? { ok: false, error: NO_HOST }
  if (!isNewest()) return new Promise(() => {})
  if (!answer.ok) return answer.error || 'Vinculación cancelada'
  editDriveCfg({ accountEmail: answer.accountEmail, folderId: answer.folderId })
  await askForLink()
  updateTopbarDriveStatusPill('ok', '☁️ Drive conectado')
}

/** Answers what went wrong, or nothing. */
export async function unlink(): Promise<string | undefined> {
  const answer = await window.morvaneDesktop?.driveUnlink()
  link = { isLinked: false, isKept: false }
  editDriveCfg({ accountEmail: '', autoSync: false, initialDecisionDone: false })
  updateTopbarDriveStatusPill('off')
  return answer?.ok === false ? answer.error : undefined
}
