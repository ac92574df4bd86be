import { isRecord } from '#model/basics/plain-data'
import type { RelayQuestion } from './open-actions'

/** Milliseconds. The desk itself gives up after 15 s. */
const PATIENCE = 12_000

const grants: Readonly<Record<string, readonly string[]>> = {
  authorization_code: ['client_id', 'code', 'code_verifier', 'redirect_uri'],
  refresh_token: ['client_id', 'refresh_token'],
}

/** Exchanges a code or a refresh token at Google with the secret that only the relay has, and hands on Google's answer. */
export async function googleToken({ body, settings }: RelayQuestion): Promise<unknown> {
  const { googleClientSecret, googleTokenAddress } = settings
  if (!googleClientSecret) return { error: 'Este puente no tiene configurado el acceso a Google' }
  const asked = isRecord(body) ? body : {}
  const kind = String(asked.grant_type)
  const fields = Object.hasOwn(grants, kind) ? grants[kind] : undefined
  if (!fields) return { error: 'unsupported_grant_type' }
  const form = new URLSearchParams({ grant_type: kind, client_secret: googleClientSecret })
  for (const field of fields) form.set(field, String(asked[field] ?? ''))
  try {
    const answer = await fetch(googleTokenAddress, {
      method: 'POST',
      body: form,
      signal: AbortSignal.timeout(PATIENCE),
    })
    return await answer.json()
  } catch {
    return { error: 'Google no responde' }
  }
}
