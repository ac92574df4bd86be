/*
 * Joins sign-in, stored grant, access token and file transfers into the drive operations that
 * pages may call. A sign-in or handed-over tokens fill grant and access; each transfer then asks
 * files() for a client with a valid token, which refreshes through the relay when needed.
 * Transfers run in one queue, and their errors become answers with ok: false instead of
 * rejections. Before a backup is overwritten, the copy in Drive is compared with the one the
 * sender knows and with what this computer last sent. Whatever reads or changes the grant must
 * first await recalled.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { isRecord } from '#model/basics/plain-data'
import { relay } from '#model/control/control-records'
import type { HostOperations } from '#model/desk/bridge'
import {
  CLIENT_ID_SUFFIX,
  google,
  isSameCopy,
  isValidGoogleClientId,
  type SnapshotHead,
} from '#model/desk/google-drive'
import { parseJson } from '../read-body'
import { getBundledOauthConfig, keepClientId } from './client-id'
import { driveFiles } from './drive-files'
import { keepLastSent, LONGEST_FAREWELL } from './last-sent'
import { signInAtGoogle } from './sign-in'
import { postOauthTokenViaServerProxy, type Tokens } from './token-proxy'
import { openVault } from './vault'

/** Where Google and the relay answer. */
export interface GoogleService {
  signIn: string
  api: string
  /** Beside those that every program trusts. */
  ca?: string
  config: Record<string, unknown>
}

const googleItself = (): GoogleService => ({ ...google, config: getBundledOauthConfig() })

interface Services {
  dataFolder: string
  openOutside: (address: string) => Promise<unknown>
  service?: GoogleService
}

/** What lets the desk into the account for good. It belongs to the registration that asked for it. */
interface Grant {
  refreshToken: string
  clientId: string
}

const RELAY = `${relay.apiUrl}?action=google_oauth_token`
/** Milliseconds before a token ends in which it is no longer used. */
const RESERVE = 30_000

/**
 * Its type is what counts: failure turns it into needsSignIn: true, while other errors leave that
 * false.
 */
class NeedsSignIn extends Error {
  override message = 'Sesión de Google Drive expirada. Tocá Vincular Cuenta Google.'
}

const failure = (error: unknown) =>
  ({ ok: false, error: (error as Error).message, needsSignIn: error instanceof NeedsSignIn }) as const

/**
 * Only refreshToken is checked. An empty or invalid clientId is acceptable, because clientIdFor
 * falls back to the configured one at refresh.
 */
const readGrant = (secret: string | undefined): Grant | undefined => {
  const grant = parseJson(secret ?? '')
  return isRecord(grant) && grant.refreshToken ? (grant as unknown as Grant) : undefined
}

export type DriveOperations = Pick<HostOperations, Extract<keyof HostOperations, `drive${string}`>>

/** The church's Drive: whose it is, and the copies in it. Pages get no token. */
export function openDrive({ dataFolder, openOutside, service = googleItself() }: Services) {
  const { config, ca } = service
  const vault = openVault(`Google Drive: ${dataFolder}`)
  const clientIds = keepClientId(dataFolder, config)
  // A blank address in the config also leads to the relay, since the test comes after trimming.
  const proxy = String(config.oauthTokenProxyUrl ?? '').trim() || RELAY

  const lastSent = keepLastSent(dataFolder)

  let grant: Grant | undefined
  let access = { token: '', expiresAt: 0 }
  /** Whether the next start finds the account linked. */
  let isKept = false
  // Reading starts here without waiting, because openDrive itself is synchronous. The ??= keeps a
  // grant that was set in the meantime.
  const recalled = vault.read().then((secret) => {
    grant ??= readGrant(secret)
    isKept = grant !== undefined
  })

  function takeAccess({ access_token, expires_in }: Tokens): void {
    // With expires_in 3600 the token is used for 3570 seconds, after the reserve is taken off;
    // without a value, for 3470.
    access = { token: access_token, expiresAt: Date.now() + 1000 * (expires_in ?? 3500) }
  }

  async function takeGrant(newest: Grant): Promise<void> {
    // Set before the write, so the session works in this run even if the vault refuses; isKept
    // then tells that it will not outlast it.
    grant = newest
    isKept = await vault.write(JSON.stringify(newest))
  }

  async function ensureValidDriveToken(): Promise<string> {
    await recalled
    // Checked before the grant, so an access token without a refresh token works until it runs
    // out.
    if (access.token && Date.now() < access.expiresAt - RESERVE) return access.token
    if (!grant) throw new NeedsSignIn()
    // A refresh token is valid only for the client id that obtained it, so the grant's own id goes
    // before the one configured now.
    const request = {
      grant_type: 'refresh_token',
      client_id: clientIds.clientIdFor(grant.clientId),
      refresh_token: grant.refreshToken,
    }
    const answer = await postOauthTokenViaServerProxy(proxy, request, ca)
    // Offline gives a plain error, as a later try may work with the same grant. A refusal by the
    // relay or Google asks for a new sign-in.
    if (!answer.ok) throw answer.isOffline ? new Error(answer.error) : new NeedsSignIn()
    takeAccess(answer.tokens)
    return access.token
  }

  // Called anew for each transfer, because a client keeps the token it was made with.
  const files = async () =>
    driveFiles(await ensureValidDriveToken(), {
      api: service.api,
      ca,
      refused: () => {
        // Makes the next ensureValidDriveToken refresh, although by the clock the token would
        // still be good.
        access.expiresAt = 0
      },
    })

  let turn: Promise<unknown> = Promise.resolve()

  /** Transfers go one after the other. */
  function inTurn<Answer>(transfer: () => Promise<Answer>): Promise<Answer | ReturnType<typeof failure>> {
    // The catch comes before the answer becomes the new turn, so the queue never rejects and a
    // failed transfer does not stop the next. It also keeps one transfer's search and creation
    // from mixing with another's.
    const answer = turn.then(transfer).catch(failure)
    turn = answer
    return answer
  }

  const link = async () => {
    await recalled
    return { isLinked: Boolean(grant || access.token), isKept }
  }

  const send = (parcel: Blob) =>
    inTurn(async () => {
      const bytes = Buffer.from(await parcel.arrayBuffer())
      // For {"churchSpace":"A"} and a line break, end is 19: bytes 0 to 18 are the head and the
      // snapshot starts at byte 20. The search runs on bytes, so the snapshot is never decoded.
      const end = bytes.indexOf('\n')
      const { churchSpace, replaces, work }: SnapshotHead = JSON.parse(bytes.toString('utf8', 0, end))
      const snapshot = bytes.subarray(end + 1)
      const drive = await files()
      const folderId = await drive.ensureDriveBackupFolderId()
      const there = await drive.findRemoteBackupFileInFolder(folderId, churchSpace)
      // With 'any' the copy found there counts as known, so the check below passes whatever it is.
      const known = replaces === 'any' ? there : replaces
      // The second candidate covers a sender that never heard its last answer: if it knows copy A
      // and this computer has since put B in its place, finding B is no conflict.
      const isKnown = [known, lastSent.follower(known)].some((copy) => there && copy && isSameCopy(copy, there))
      if (there && !isKnown) {
        const error = 'En Drive hay una copia de otra computadora.'
        return { ok: false, error, isForeign: true } as const
      }
      // With nothing in Drive a new file is made, even when the sender names a copy that it
      // replaces.
      const copy = there
        ? await drive.replaceFile(there.id, snapshot)
        : await drive.createFile(folderId, churchSpace, snapshot)
      // Noted only after the upload succeeded, together with the copy it replaced, so that
      // follower can lead from the old one to the new.
      lastSent.note({ ...copy, work }, known)
      return { ok: true, folderId, copy } as const
    })

  /** What a console that closed has left. */
  let left: Promise<unknown> = Promise.resolve()

  const operations: DriveOperations = {
    driveGetBuiltInClientId: clientIds.getOauthClientIdFromConfig,
    driveSaveBuiltInClientId: clientIds.save,

    async driveStartOAuthLoopback(wanted) {
      const clientId = clientIds.clientIdFor(wanted)
      if (!clientId) {
        return { ok: false, missingClientId: true, error: `Falta un Client ID válido (${CLIENT_ID_SUFFIX}).` }
      }
      const outcome = await signInAtGoogle({
        clientId,
        signInAddress: service.signIn,
        openOutside,
        exchange: async (request) => {
          const answer = await postOauthTokenViaServerProxy(proxy, request, ca)
          if (!answer.ok) return answer
          // The stored grant must be loaded first, or its late arrival could set isKept over the
          // result of takeGrant.
          await recalled
          takeAccess(answer.tokens)
          const { refresh_token: refreshToken } = answer.tokens
          if (refreshToken) await takeGrant({ refreshToken, clientId })
          return { ok: true }
        },
      })
      if (!outcome.ok) return outcome
      // The account is linked by now, so a failure in these lookups gives empty texts and not a
      // failed sign-in.
      const drive = await files().catch(() => undefined)
      const accountEmail = (await drive?.fetchDriveAccountEmail()) ?? ''
      const folderId = (await drive?.ensureDriveBackupFolderId().catch(() => '')) ?? ''
      return { ok: true, accountEmail, folderId }
    },

    driveLink: link,

    // Fills only what is missing: a grant or access token that the host already has is not
    // replaced by the one handed over.
    async driveTakeTokens({ refreshToken, accessToken, expiresAt, clientId }) {
      await recalled
      if (!grant && refreshToken) {
        await takeGrant({ refreshToken, clientId: isValidGoogleClientId(clientId) ? clientId : '' })
      }
      if (!access.token && accessToken) access = { token: accessToken, expiresAt }
      return link()
    },

    async driveUnlink() {
      await recalled
      grant = undefined
      access = { token: '', expiresAt: 0 }
      // A vault that clears nothing is a failure only if something was kept. In that case isKept
      // stays true, as the next start would find the account linked again.
      const isGone = (await vault.clear()) || !isKept
      isKept = !isGone
      return isGone ? { ok: true } : { ok: false, error: 'El sistema no dejó borrar la sesión guardada de Google.' }
    },

    driveFindBackup: (churchSpace) =>
      inTurn(async () => {
        // Even a mere search makes the backup folder when there is none, since the answer carries
        // its id.
        const drive = await files()
        const folderId = await drive.ensureDriveBackupFolderId()
        return { ok: true, folderId, copy: await drive.findRemoteBackupFileInFolder(folderId, churchSpace) } as const
      }),

    driveSendBackup: send,

    async driveLeaveBackup(parcel) {
      // Marked before the send is queued, so that another host reading the file waits. The answer
      // goes out at once, and left holds the newest send, which ends after those queued before it.
      lastSent.setBusy(true)
      left = send(parcel).finally(() => lastSent.setBusy(false))
      return { ok: true }
    },

    async driveFollowerOf(known) {
      // Reading sooner could miss a copy that a closing console is still sending.
      await lastSent.settled()
      return lastSent.follower(known)
    },

    driveReadBackup: (id) =>
      inTurn(async () => new Blob([new Uint8Array(await (await files()).readFile(await id.text()))])),
  }
  return {
    ...operations,
    /** Is done when all that was left has been sent, or has had its time. */
    farewell: () => Promise.race([left, wait(LONGEST_FAREWELL)]),
  }
}
