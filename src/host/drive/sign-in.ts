/*
 * Runs Google's sign-in for desktop programs with a short-lived web server on this machine. It
 * opens the browser at Google's page, waits for the redirect to the callback, has exchange turn
 * the code into tokens and shows the operator a closing page. The first of callback, server error
 * or timeout settles the outcome, after which timer and server are cleaned up. Only one sign-in
 * listens at a time, through the server shared at module level.
 */
import { createHash, randomBytes } from 'node:crypto'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { google } from '#model/desk/google-drive'

type Outcome = { ok: true } | { ok: false; error: string }

interface SignIn {
  clientId: string
  signInAddress: string
  openOutside: (address: string) => Promise<unknown>
  /** Makes tokens of what Google sent back. */
  exchange: (grant: Record<string, string>) => Promise<Outcome>
}

/** Milliseconds for the operator to sign in. */
const PATIENCE = 240_000
const CALLBACK = '/oauth2callback'

const pages = {
  linked: ['✅ Google Drive vinculado con Zolva VJ Studio', 'Ya podés cerrar esta pestaña y volver a la aplicación.'],
  cancelled: ['⚠️ Vinculación cancelada', 'Podés cerrar esta pestaña y volver a Zolva VJ Studio.'],
  failed: ['⚠️ No se pudo vincular', 'Volvé a Zolva VJ Studio: ahí dice por qué.'],
} as const

function sendPage(response: ServerResponse, name: keyof typeof pages): void {
  const [heading, line] = pages[name]
  // Connection: close keeps the browser from holding the connection open, which would delay the
  // end of server.close().
  response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8', Connection: 'close' })
  response.end(
    `<!doctype html><meta charset="utf-8"><title>Zolva VJ Studio</title><body style="background:#0b0f17;color:#e9edf4;font-family:sans-serif;text-align:center;padding-top:20vh"><h1>${heading}</h1><p>${line}</p>`,
  )
}

/** Of the sign-in that runs now: a later one closes it. */
let _activeOAuthLoopbackSrv: Server | undefined

/** The operator signs in on Google's page in her own browser, which brings the answer to this machine alone. */
export async function signInAtGoogle({ clientId, signInAddress, openOutside, exchange }: SignIn): Promise<Outcome> {
  // Frees the earlier port, but does not settle the earlier promise, which ends with its own
  // timer.
  _activeOAuthLoopbackSrv?.close()
  // Only the verifier's SHA-256 hash travels through the browser. The verifier itself goes along
  // with the code, proving that both come from the same sign-in.
  const verifier = randomBytes(32).toString('base64url')
  const state = randomBytes(16).toString('hex')
  const server = createServer()
  _activeOAuthLoopbackSrv = server
  let timer: NodeJS.Timeout | undefined

  const answered = new Promise<Outcome>((resolve) => {
    // The object is setTimeout's extra argument, handed to resolve when time runs out.
    timer = setTimeout(resolve, PATIENCE, {
      ok: false,
      error: 'Tiempo de espera agotado para iniciar sesión en Google.',
    })
    server.on('error', ({ message }) => resolve({ ok: false, error: message }))
    let isExchanging = false

    server.on('request', async (request, response) => {
      // request.url holds only path and query, so a host is put in front to make it parseable.
      const { pathname, searchParams } = new URL(`http://localhost${request.url}`)
      const [error, code] = [searchParams.get('error'), searchParams.get('code')]
      // The random state ties the answer to this sign-in; without it any page could send a code
      // here.
      const isCallback = pathname === CALLBACK && searchParams.get('state') === state && (error || code)
      // A 204 leaves the browser's page as it is and the sign-in waiting. A repeated callback
      // during the exchange also ends here, because a code can be used only once.
      if (!isCallback || isExchanging) {
        response.writeHead(204).end()
      } else if (error) {
        sendPage(response, 'cancelled')
        resolve({ ok: false, error })
      } else {
        isExchanging = true
        const outcome = await exchange({
          grant_type: 'authorization_code',
          client_id: clientId,
          code: code ?? '',
          code_verifier: verifier,
          redirect_uri: redirectUri(),
        })
        sendPage(response, outcome.ok ? 'linked' : 'failed')
        resolve(outcome)
      }
    })
  })

  // A function, because the port is unknown until the server listens. The exchange must repeat
  // exactly the address that Google was given.
  const redirectUri = () => `http://localhost:${(server.address() as AddressInfo).port}${CALLBACK}`

  // Port 0 lets the system choose a free one.
  server.listen(0, '127.0.0.1', () => {
    const query = new URLSearchParams({
      client_id: clientId,
      redirect_uri: redirectUri(),
      response_type: 'code',
      scope: google.scope,
      code_challenge: createHash('sha256').update(verifier).digest('base64url'),
      code_challenge_method: 'S256',
      access_type: 'offline',
      prompt: 'select_account consent',
      state,
    })
    // A browser that cannot be opened ends the sign-in through the server's error handler, without
    // waiting for the timeout.
    openOutside(`${signInAddress}?${query}`).catch((error) => server.emit('error', error))
  })

  const outcome = await answered
  clearTimeout(timer)
  server.close()
  // A later sign-in may have put its own server here, and that one must stay closable.
  if (_activeOAuthLoopbackSrv === server) _activeOAuthLoopbackSrv = undefined
  return outcome
}
