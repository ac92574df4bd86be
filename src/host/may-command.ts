import type { IncomingHttpHeaders } from 'node:http'
import { BlockList, isIP } from 'node:net'
import { hostname } from 'node:os'
import { relay } from '#model/control/control-records'
import { hostIn } from '#model/control/host-in'

const privateNetworks = new BlockList()
for (const [network, prefix] of [
  ['127.0.0.0', 8],
  ['10.0.0.0', 8],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
  ['169.254.0.0', 16],
] as const) {
  privateNetworks.addSubnet(network, prefix)
}
for (const [network, prefix] of [
  ['::1', 128],
  ['fc00::', 7],
  ['fe80::', 10],
] as const) {
  privateNetworks.addSubnet(network, prefix, 'ipv6')
}

const familyOf = (host: string) => (isIP(host) === 6 ? 'ipv6' : 'ipv4')

/** Without port and brackets; nothing when it can't be read. */
const nameIn = (address: string) => hostIn(address)?.replace(/^\[|\]$/g, '')

const machineNames = new Set(['localhost', hostname().toLowerCase(), `${hostname().toLowerCase()}.local`])
let givenName: string | undefined

/** From now on the desk also has the name in this address, which the operator hands out in the building. */
export function answerTo(address: string): void {
  givenName = nameIn(address)
}

const isOwnName = (name: string) => machineNames.has(name) || name === givenName

/** A name that a website has led to this machine is none of ours. */
function isAskedByOwnName(host: string | undefined): boolean {
  if (host === undefined) return true
  const name = nameIn(host) ?? ''
  return isIP(name) > 0 || isOwnName(name)
}

function isNear(page: string, host = ''): boolean {
  const name = nameIn(page)
  if (!name) return false
  return (
    isOwnName(name) ||
    // The desk's own pages, wherever they are asked from
    name.endsWith('.localhost') ||
    name === nameIn(host) ||
    name === nameIn(relay.baseUrl) ||
    (isIP(name) > 0 && privateNetworks.check(name, familyOf(name)))
  )
}

/**
 * Whoever is in the building's network may command the desk, without a login: control surfaces can't sign in.
 * A website that somebody there has open may not.
 */
export function mayCommand(headers: IncomingHttpHeaders): boolean {
  const { host, origin, referer } = headers
  if (!isAskedByOwnName(host)) return false
  const pages = [origin, referer].filter((page) => page !== undefined)
  return pages.length > 0 ? pages.every((page) => isNear(page, host)) : headers['sec-fetch-site'] !== 'cross-site'
}

/**
 * A browser that names no page: somebody has typed the address, or a website keeps quiet about itself.
 * By http nothing tells them apart, and of what a browser sends its name alone is out of a website's reach. Those inside
 * other apps tell only how they draw pages; "Mozilla" alone is also what scripts and control surfaces call themselves.
 */
export const isUnnamed = ({ origin, referer, 'user-agent': agent = '' }: IncomingHttpHeaders): boolean =>
  (origin ?? referer) === undefined && /\b(Gecko|AppleWebKit|Presto)\b/.test(agent)
