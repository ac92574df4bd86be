/*
 * Wraps one bearer token in a handful of Drive operations: reading the account's address, finding
 * or making the backup folder, and finding, creating, replacing and reading backup files. They all
 * go through ask, which returns the raw body of a 2xx reply and otherwise throws an Error with
 * text for the operator; askRecord, find and create build JSON parsing, first-match lookup and an
 * id check on it. The token stays fixed for the life of the returned object, so a 401 can only be
 * passed on through refused. Finding and creating are separate requests, so callers that overlap
 * could both create.
 */
import { isRecord, records } from '#model/basics/plain-data'
import { BACKUP_FOLDER, type DriveCopy, getSpaceFilename } from '#model/desk/google-drive'
import { askWeb, MEGABYTE, MINUTE } from '../ask-web'
import { parseJson } from '../read-body'

const FOLDER_TYPE = 'application/vnd.google-apps.folder'
const JSON_TYPE = 'application/json; charset=UTF-8'

/** Milliseconds in which nothing moves. */
const PATIENCE = 60_000
/** A church's whole work, also over a slow line. */
const limits = { most: 512 * MEGABYTE, longest: 60 * MINUTE }

interface Request {
  method?: string
  type?: string
  body?: string | Uint8Array
  /** What the operator reads when Google gives no reason. */
  otherwise: string
  /** Google's reason would tell her nothing. */
  always?: boolean
}

interface Service {
  api: string
  ca?: string
  /** Google no longer takes this token. */
  refused: () => void
}

/**
 * Both fields must be named in the request's fields list, because a missing one would become the
 * text "undefined".
 */
const copyOf = ({ id, modifiedTime }: Record<string, unknown>): DriveCopy => ({
  id: String(id),
  modifiedTime: String(modifiedTime),
})

/** The desk's folder and files in the Drive of whoever has this token. What fails throws the text for the operator. */
export function driveFiles(token: string, { api, ca, refused }: Service) {
  async function ask(path: string, { method = 'GET', type, body, otherwise, always }: Request): Promise<Buffer> {
    const headers = {
      Authorization: `Bearer ${token}`,
      ...(type && { 'Content-Type': type }),
      ...(body && { 'Content-Length': Buffer.byteLength(body) }),
    }
    const reply = await askWeb(api + path, { method, headers, timeout: PATIENCE, ca, ...limits }, body)
    if (reply.status >= 200 && reply.status < 300) return reply.body
    // This request still fails and is not repeated; the callback makes the next operation fetch a
    // new token.
    if (reply.status === 401) refused()
    // A reason is found in a body such as {"error":{"message":"Quota"}}. With another shape it is
    // falsy, and the caller's own text is thrown.
    const answer = parseJson(reply.body.toString())
    const reason = isRecord(answer) && isRecord(answer.error) && answer.error.message
    throw new Error(reason && !always ? String(reason) : otherwise)
  }

  async function askRecord(path: string, request: Request): Promise<Record<string, unknown>> {
    const answer: unknown = JSON.parse((await ask(path, request)).toString())
    return isRecord(answer) ? answer : {}
  }

  // Gives the first match or undefined. Drive allows several files with one name, so further
  // matches go unnoticed.
  async function find(q: string, fields: string, otherwise: string) {
    const query = new URLSearchParams({ q, spaces: 'drive', fields: `files(${fields})` })
    const { files } = await askRecord(`/drive/v3/files?${query}`, { otherwise })
    return records<Record<string, unknown>>(files)[0]
  }

  // A success without an id counts as a failure, because callers address the new file or folder by
  // it.
  async function create(path: string, request: Request) {
    const made = await askRecord(path, { method: 'POST', ...request })
    if (!made.id) throw new Error(request.otherwise)
    return made
  }

  return {
    /** Who the account belongs to, or an empty text. */
    async fetchDriveAccountEmail(): Promise<string> {
      try {
        const query = new URLSearchParams({ fields: 'user(displayName,emailAddress)' })
        const { user } = await askRecord(`/drive/v3/about?${query}`, { otherwise: '' })
        return isRecord(user) ? String(user.emailAddress || user.displayName || '') : ''
      } catch {
        // A failed lookup gives an empty text, so it cannot spoil a sign-in that has already
        // succeeded. A 401 has still been reported through refused.
        return ''
      }
    },

    /** The folder of all churches, made when there is none. */
    async ensureDriveBackupFolderId(): Promise<string> {
      const found = await find(
        `name = '${BACKUP_FOLDER}' and mimeType = '${FOLDER_TYPE}' and trashed = false`,
        'id,name',
        'No se pudo consultar la carpeta en Google Drive',
      )
      // The query leaves out the bin; otherwise a deleted folder would be found and new backups
      // would land in it.
      if (found) return String(found.id)
      const made = await create('/drive/v3/files', {
        type: JSON_TYPE,
        body: JSON.stringify({ name: BACKUP_FOLDER, mimeType: FOLDER_TYPE }),
        otherwise: `No se pudo crear la carpeta ${BACKUP_FOLDER}`,
      })
      return String(made.id)
    },

    async findRemoteBackupFileInFolder(folderId: string, churchSpace: string): Promise<DriveCopy | undefined> {
      const found = await find(
        `'${folderId}' in parents and name = '${getSpaceFilename(churchSpace)}' and trashed = false`,
        'id,name,modifiedTime',
        `Error buscando archivo en ${BACKUP_FOLDER}`,
      )
      return found && copyOf(found)
    },

    async replaceFile(id: string, snapshot: Uint8Array): Promise<DriveCopy> {
      // A media upload replaces the content and keeps the id, so the new modifiedTime is what
      // tells this copy from the one before.
      const path = `/upload/drive/v3/files/${encodeURIComponent(id)}?uploadType=media&fields=id,modifiedTime`
      const otherwise = `No se pudo actualizar el backup dentro de ${BACKUP_FOLDER}`
      return copyOf(
        await askRecord(path, { method: 'PATCH', type: JSON_TYPE, body: snapshot, otherwise, always: true }),
      )
    },

    async createFile(folderId: string, churchSpace: string, snapshot: Uint8Array): Promise<DriveCopy> {
      const boundary = `zolvavjsync_${Date.now()}`
      const about = {
        name: getSpaceFilename(churchSpace),
        parents: [folderId],
        description: churchSpace || 'Mi Iglesia',
        mimeType: 'application/json',
      }
      const start = [`--${boundary}`, `Content-Type: ${JSON_TYPE}`, '', JSON.stringify(about)]
      // The two empty strings end the header line and add the blank line after it, so the joined
      // head stops exactly where the snapshot's bytes must begin. The snapshot is appended as
      // bytes and never decoded.
      const middle = [`--${boundary}`, 'Content-Type: application/json', '', '']
      const head = [...start, ...middle].join('\r\n')
      const made = await create('/upload/drive/v3/files?uploadType=multipart&fields=id,modifiedTime', {
        type: `multipart/related; boundary=${boundary}`,
        body: Buffer.concat([Buffer.from(head), snapshot, Buffer.from(`\r\n--${boundary}--`)]),
        otherwise: `No se pudo guardar en ${BACKUP_FOLDER}`,
      })
      return copyOf(made)
    },

    // Uses ask directly, since alt=media returns the file's own bytes and not a record about it.
    readFile: (id: string): Promise<Buffer> =>
      ask(`/drive/v3/files/${encodeURIComponent(id)}?alt=media`, {
        otherwise: `Error descargando el backup desde ${BACKUP_FOLDER}`,
        always: true,
      }),
  }
}
