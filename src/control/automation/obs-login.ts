import { isRecord } from '#model/basics/plain-data'
import { parseStored } from '#state/parse-stored'

/** The first message of OBS, which hears nothing else before it is answered. */
export interface Greeting {
  challenge: string
  salt: string
}

const messageOf = (text: string) => {
  const message = parseStored(text)
  return isRecord(message) && isRecord(message.d) ? { op: message.op, d: message.d } : undefined
}

/** What a greeting demands of a password, or null when it demands none; nothing when it is no greeting. */
export function greetingIn(text: string): Greeting | null | undefined {
  const message = messageOf(text)
  if (message?.op !== 0 || !('rpcVersion' in message.d)) return undefined
  const { authentication: demand } = message.d
  return isRecord(demand) ? { challenge: String(demand.challenge), salt: String(demand.salt) } : null
}

export const isWelcome = (text: string): boolean => messageOf(text)?.op === 2

async function digest(text: string): Promise<string> {
  const bytes = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text))
  return btoa(String.fromCharCode(...new Uint8Array(bytes)))
}

/** The answer to a greeting. The password itself never goes out. */
export async function identification(greeting: Greeting | null, password = ''): Promise<string> {
  const authentication = greeting && (await digest((await digest(password + greeting.salt)) + greeting.challenge))
  return JSON.stringify({
    op: 1,
    d: { rpcVersion: 1, eventSubscriptions: 0, ...(authentication && { authentication }) },
  })
}
