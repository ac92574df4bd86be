/*
 * Pins down, by request headers alone, who may command the desk and which requests do not tell
 * what page they come from. The first table goes through mayCommand and the last through
 * isUnnamed, both with the same private address as host. Between them, one test changes the name
 * the desk answers to, which the module remembers from call to call.
 */
import { hostname } from 'node:os'
import { expect, test } from 'vitest'
import { answerTo, isUnnamed, mayCommand } from './may-command'

const host = '192.168.0.7:8090'
const browser = 'Mozilla/5.0 (X11; Linux x86_64; rv:140.0) Gecko/20100101 Firefox/140.0'

// Each row holds a description, the headers and the expected answer. Requests without origin or
// referer pass here, unless sec-fetch-site says cross-site. The private address must be the whole
// host name: 192.168.0.7.example.com is refused although it begins with one.
test.each([
  ['a control surface', { host }, true],
  ['the machine itself, by its name', { host: `${hostname().toUpperCase()}:8090` }, true],
  ['a phone page in the building', { host, origin: `http://${host}`, referer: `http://${host}/ujieres` }, true],
  ['a page on another machine there', { host, origin: 'http://10.0.0.4' }, true],
  ['one with a newer address', { host: '[fd00::7]:8090', origin: 'http://[fd00::9]:3000' }, true],
  ['the console of another machine there', { host, origin: 'http://desk.localhost' }, true],
  ['the relay', { host, origin: 'https://relay.zolva.example' }, true],
  ['a website', { host, origin: 'https://example.com' }, false],
  ['a picture in a website', { host, referer: 'https://example.com/page' }, false],
  ['a website that names a private address in its own', { host, origin: 'https://192.168.0.7.example.com' }, false],
  ['a website that hides its name', { host: 'localhost:8090', 'sec-fetch-site': 'cross-site' }, false],
  ['a page without an origin', { host, origin: 'null' }, false],
  ['a website whose name leads here', { host: 'example.com:8090', origin: 'http://example.com:8090' }, false],
])('%s: %o', (_who, headers, expected) => {
  expect(mayCommand(headers)).toBe(expected)
})

test('the name that the operator gave the desk is its own until he gives another', () => {
  const named = { host: 'pc-iglesia.lan:8090', referer: 'http://pc-iglesia.lan:8090/remoto' }
  expect(mayCommand(named)).toBe(false)
  // Given in capitals, yet it matches the lower-case host: letter case must not count.
  answerTo('PC-Iglesia.lan')
  expect(mayCommand(named)).toBe(true)
  expect(mayCommand({ host, origin: 'http://pc-iglesia.lan:8090' })).toBe(true)
  // A referer with the desk's name does not help when the request was addressed to another host.
  expect(mayCommand({ ...named, host: 'example.com:8090' })).toBe(false)
  // An empty name takes the given one back, which also leaves the module as it was for later
  // tests.
  answerTo('')
  expect(mayCommand(named)).toBe(false)
})

/**
 * Unlike the desktop browser's text above, this one ends without a browser's name, so a check for
 * such names would miss it.
 */
const inApp =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148'

// True takes both a full browser's user agent and no referer; a bare 'Mozilla/5.0' or PowerShell's
// longer text is not enough.
test.each([
  ['an address typed into a browser, or a website that hides', { host, 'user-agent': browser }, true],
  ['a website that hides, in the browser inside an app', { host, 'user-agent': inApp }, true],
  ['a phone page in the building', { host, 'user-agent': browser, referer: `http://${host}/` }, false],
  ['a script of the operator', { host, 'user-agent': 'curl/8.5', accept: '*/*' }, false],
  ['a control surface that says little', { host }, false],
  ['one that says as little as browsers begin with', { host, 'user-agent': 'Mozilla/5.0' }, false],
  [
    'a script of Windows',
    { host, 'user-agent': 'Mozilla/5.0 (Windows NT; Windows NT 10.0; es-AR) WindowsPowerShell/5.1.19041.1' },
    false,
  ],
])('%s names no page: %o', (_who, headers, expected) => {
  expect(isUnnamed(headers)).toBe(expected)
})
