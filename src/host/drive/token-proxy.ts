import { isRecord } from '#model/basics/plain-data'
import { askWeb } from '../ask-web'
import { parseJson } from '../read-body'

/** Google's answer as the relay hands it on. */
export interface Tokens {
  access_token: string
  refresh_token?: string
  expires_in?: number
}

type TokenAnswer = { ok: true; tokens: Tokens } | { ok: false; error: string; isOffline?: true }

/** Milliseconds without a sign of the relay. */
const PATIENCE = 15_000

const errorOf = ({ error_description, error }: Record<string, unknown>) =>
  String(error_description || error || 'Error al validar token OAuth')

/** Asks the relay, which has the program's secret, to exchange a code or a refresh token at Google. */
export async function postOauthTokenViaServerProxy(
  address: string,
  request: Record<string, string>,
  ca?: string,
): Promise<TokenAnswer> {
  try {
    const url = new URL(address)
    // What goes there signs in to the church's account.
    url.protocol = 'https:'
    const body = Buffer.from(JSON.stringify(request))
    const headers = { 'Content-Type': 'application/json; charset=utf-8', 'Content-Length': body.length }
    const reply = await askWeb(url.href, { method: 'POST', headers, timeout: PATIENCE, ca }, body)
    const answer = parseJson(reply.body.toString())
    if (answer === undefined) {
      const error = 'Respuesta inválida del puente OAuth (subí el nuevo programa del relay al servidor).'
      return { ok: false, error }
    }
    const tokens = isRecord(answer) ? answer : {}
    if (typeof tokens.access_token !== 'string' || !tokens.access_token) return { ok: false, error: errorOf(tokens) }
    return { ok: true, tokens: tokens as unknown as Tokens }
  } catch (error) {
    return { ok: false, error: (error as Error).message, isOffline: true }
  }
}
