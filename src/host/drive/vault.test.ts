/*
 * Runs the vault against a real secret service: a session bus and a keyring daemon of its own,
 * both with a temporary folder as home. DBUS_SESSION_BUS_ADDRESS is pointed at that bus, so the
 * vault opened here reaches this keyring. That part is skipped where either program is missing
 * from /usr/bin; the last test needs no daemon, only Linux.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { openVault } from './vault'

const hasStorage = ['dbus-daemon', 'gnome-keyring-daemon'].every((name) => existsSync(`/usr/bin/${name}`))

describe.skipIf(!hasStorage)('in the protected storage of a Linux desktop', () => {
  const home = mkdtempSync(join(tmpdir(), 'zolva-keyring-'))
  const started: ChildProcess[] = []

  function start(name: string, ...args: string[]) {
    // Built anew at each call, so the keyring daemon inherits the bus address stubbed after the
    // first start.
    const env = { ...process.env, HOME: home, XDG_DATA_HOME: home, XDG_RUNTIME_DIR: home }
    const daemon = spawn(name, args, { env, stdio: ['pipe', 'pipe', 'ignore'] })
    started.push(daemon)
    return daemon
  }

  beforeAll(async () => {
    const [address] = await once(start('dbus-daemon', '--session', '--nofork', '--print-address').stdout, 'data')
    vi.stubEnv('DBUS_SESSION_BUS_ADDRESS', String(address).trim())
    // Closing the input after the password marks its end for the daemon.
    start('gnome-keyring-daemon', '--unlock', '--foreground', '--components=secrets').stdin.end('password')
    // A failed write gives false instead of throwing, so the expectation turns it into another try
    // until the daemon is up.
    await vi.waitFor(async () => expect(await openVault('first').write('a')).toBe(true), 10_000)
  })
  afterAll(() => {
    for (const daemon of started) daemon.kill()
    vi.unstubAllEnvs()
    rmSync(home, { recursive: true, force: true })
  })

  test('a secret is there for whoever opens the vault again, until it is cleared', async () => {
    expect(await openVault('church').write('secreto ñ')).toBe(true)
    expect(await openVault('church').read()).toBe('secreto ñ')
    expect(await openVault('home').read()).toBeUndefined()
    expect(await openVault('church').clear()).toBe(true)
    expect(await openVault('church').read()).toBeUndefined()
  })
})

test.runIf(process.platform === 'linux')('where the system keeps no secrets, nothing is said to be kept', async () => {
  vi.stubEnv('DBUS_SESSION_BUS_ADDRESS', 'unix:path=/nowhere')
  expect(await openVault('church').write('secreto')).toBe(false)
  expect(await openVault('church').read()).toBeUndefined()
  vi.unstubAllEnvs()
})
