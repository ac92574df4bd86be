import { randomUUID } from 'node:crypto'
import { readFile, stat } from 'node:fs/promises'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { storedMediaAddress } from '#model/media/media-address'
import { keepAsking } from './keep-asking'
import { sendFirst } from './send-first'
import { sendMedia } from './send-media'

/** The pages' address in the browser, which finds the server behind it by itself: stored data outlives the port. */
export const ORIGIN = 'http://desk.localhost'
const HOST = new URL(ORIGIN).host

const PAGE_SCRIPT = '/desktop.js'
export const KEEP_ASKING_SCRIPT = '/keep-asking.js'
/** What comes here is for the bridge. */
export const BRIDGE_PATH = '/bridge'

const contentPolicy = [
  "default-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "worker-src 'self' blob:",
  'img-src http: https: data: blob:',
  'media-src http: https: data: blob:',
  "font-src 'self' data:",
  'connect-src http: https: ws: wss: data: blob:',
  "object-src 'none'",
  "base-uri 'none'",
  "frame-ancestors 'self'",
].join('; ')

/** What a window shows until its own page is there: in the hall, nothing. */
const emptyPage = '<!doctype html><title>Zolva VJ Studio</title><body style="background: black">'

/**
 * Stands in the address from which players read a file. Browsers keep for minutes what they have read of an address:
 * the beginning of a film would go on with the middle of the one that has replaced it. The same film copied once more plays on.
 */
const versionOf = async (file: string): Promise<string> => String((await stat(file)).size)

/** Their names change with their content. Each window asks for a hundred type families: what is on air would wait behind them. */
const ASSETS = '/assets/'
const lasting = { immutable: true, maxAge: '1y' }

interface PageServerSettings {
  /** The folders in which its files may lie; the first one has the pages. */
  folders: () => readonly string[]
  /** The script that runs in each page before its own. */
  pageScript: () => string
  offeredFile: (address: string) => Promise<string | undefined>
}

/** Serves pages and media to the desk's own browser, which shows a key that nobody else has. */
export async function servePages({ folders, pageScript, offeredFile }: PageServerSettings) {
  const cookie = { name: 'desk', value: randomUUID() }

  const isOwnRequest = ({ headers }: IncomingMessage) =>
    headers.host === HOST &&
    (headers.origin ?? ORIGIN) === ORIGIN &&
    // A page on a name below the desk's own has the cookie, too.
    (headers['sec-fetch-site'] ?? 'same-origin') === 'same-origin' &&
    (headers.cookie ?? '').split('; ').includes(`${cookie.name}=${cookie.value}`)

  const refuse = (response: ServerResponse, status: number) => response.writeHead(status).end()

  function sendText(response: ServerResponse, type: string, text: string): void {
    response.writeHead(200, { 'content-type': `${type}; charset=utf-8`, 'content-security-policy': contentPolicy })
    response.end(text)
  }

  async function sendOffered(request: IncomingMessage, response: ServerResponse, address: string): Promise<void> {
    const file = await offeredFile(address)
    if (!file) {
      refuse(response, 404)
      return
    }
    const version = await versionOf(file)
    const { pathname, searchParams } = new URL(request.url ?? '/', ORIGIN)
    const wanted = searchParams.get('version')
    searchParams.set('version', version)
    if (request.headers.range && !wanted) response.writeHead(307, { location: `${pathname}?${searchParams}` }).end()
    else if (wanted && wanted !== version) refuse(response, 404)
    else sendMedia(request, response, file)
  }

  async function sendPage(response: ServerResponse, name: string): Promise<void> {
    const page = await readFile(join(folders()[0] ?? '', name), 'utf8')
    sendText(response, 'text/html', page.replace('<head>', `<head><script src="${PAGE_SCRIPT}"></script>`))
  }

  const server = createServer(async (request, response) => {
    try {
      const path = new URL(request.url ?? '/', ORIGIN).pathname
      const media = storedMediaAddress(path)
      if (path === '/' && request.headers.host === HOST) sendText(response, 'text/html', emptyPage)
      else if (!isOwnRequest(request)) refuse(response, 403)
      else if (path === BRIDGE_PATH) return
      else if (media) await sendOffered(request, response, media)
      else if (path === PAGE_SCRIPT) sendText(response, 'text/javascript', pageScript())
      else if (path === KEEP_ASKING_SCRIPT) sendText(response, 'text/javascript', `(${keepAsking})()`)
      else if (/^\/[\w-]+\.html$/.test(path)) await sendPage(response, path)
      else {
        const options = path.startsWith(ASSETS) ? lasting : {}
        sendFirst(request, response, { path, folders: folders(), options, otherwise: () => refuse(response, 404) })
      }
    } catch {
      refuse(response, 404)
    }
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  return { server, port: (server.address() as AddressInfo).port, cookie, isOwnRequest }
}

export type PageServer = Awaited<ReturnType<typeof servePages>>
