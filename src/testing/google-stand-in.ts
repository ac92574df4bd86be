import { once } from 'node:events'
import type { RequestListener } from 'node:http'
import { createServer } from 'node:https'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { OAuth2Server } from 'oauth2-mock-server'
import type { GoogleService } from '#host/drive/drive'
import { createRelay } from '#relay/relay'
import { readSettings } from '#relay/settings'
import { makeCertificate } from './https-server'

interface StoredFile {
  id: string
  name: string
  mimeType: string
  parents: string[]
  modifiedTime: string
  content: string
}

/** Milliseconds by which its clock goes ahead with each file, from an hour before the desks on. */
const STEP = 10_000

/** One account at Google with its Drive, and the relay program that has the secret: all over https. */
export async function openGoogle(folder: string) {
  const { key, cert } = await makeCertificate()
  const accounts = new OAuth2Server()
  await accounts.issuer.keys.generate('RS256')
  await accounts.start(0, '127.0.0.1')

  const files: StoredFile[] = []
  const requests: string[] = []
  let isOnline = true

  const shown = ({ content: _content, ...file }: StoredFile) => file
  let ahead = 3_600_000
  const stamp = () => {
    ahead += STEP
    return new Date(Date.now() + ahead).toISOString()
  }
  function make(fields: Partial<StoredFile>, content = ''): StoredFile {
    const file = {
      id: `f${files.length}`,
      name: '',
      mimeType: '',
      parents: [],
      ...fields,
      modifiedTime: stamp(),
      content,
    }
    files.push(file)
    return file
  }

  const matches = (file: StoredFile, q: string) =>
    q.includes(`name = '${file.name}'`) && file.parents.every((parent) => q.includes(`'${parent}' in parents`))

  const answerDrive: RequestListener = async (request, response) => {
    const { pathname, searchParams } = new URL(request.url ?? '/', 'https://localhost')
    requests.push(`${request.method} ${pathname}`)
    const body = (await buffer(request)).toString()
    const send = (status: number, content: unknown) =>
      response.writeHead(status).end(typeof content === 'string' ? content : JSON.stringify(content))
    if (!isOnline) return void request.socket.destroy()
    if (!/^Bearer .+\..+\./.test(request.headers.authorization ?? '')) {
      return send(401, { error: { message: 'Invalid Credentials' } })
    }
    const file = files.find(({ id }) => pathname.endsWith(`/${id}`))
    if (pathname.endsWith('/about')) send(200, { user: { emailAddress: 'sonido@iglesia.example' } })
    else if (file && request.method === 'PATCH') {
      Object.assign(file, { content: body, modifiedTime: stamp() })
      send(200, shown(file))
    } else if (file) send(200, file.content)
    else if (request.method === 'GET') {
      send(200, { files: files.filter((each) => matches(each, searchParams.get('q') ?? '')).map(shown) })
    } else if (pathname.startsWith('/upload')) {
      const boundary = /boundary=(.+)/.exec(request.headers['content-type'] ?? '')?.[1] ?? ''
      const [, about = '', content = ''] = body.split(`--${boundary}`)
      const partOf = (part: string) => part.slice(part.indexOf('\r\n\r\n') + 4, -2)
      send(200, shown(make(JSON.parse(partOf(about)), partOf(content))))
    } else send(200, shown(make(JSON.parse(body))))
  }

  const relay = createRelay(
    readSettings({
      rooms: ['iglesia'],
      dataFolder: folder,
      googleClientSecret: 'the secret',
      googleTokenAddress: `${accounts.issuer.url}/token`,
    }),
    folder,
  )
  const servers = [
    answerDrive,
    (...exchange: Parameters<RequestListener>) => void relay.emit('request', ...exchange),
  ].map((listener) => createServer({ key, cert }, listener))
  const [api, proxy] = await Promise.all(
    servers.map(async (server) => {
      await once(server.listen(0, '127.0.0.1'), 'listening')
      return `https://localhost:${(server.address() as AddressInfo).port}`
    }),
  )

  return {
    accounts,
    files,
    requests,
    service: {
      signIn: `${accounts.issuer.url}/authorize`,
      api: api ?? '',
      ca: cert,
      config: {
        googleDesktopClientId: '1234567890-iglesia.apps.googleusercontent.com',
        oauthTokenProxyUrl: `${proxy}/api.php?action=google_oauth_token`,
      },
    } satisfies GoogleService,
    goOnline(isReachable: boolean) {
      isOnline = isReachable
    },
    async close() {
      for (const server of servers) {
        server.close()
        server.closeAllConnections()
      }
      await accounts.stop()
    },
  }
}
