/*
 * Opens one output window beside the console of a built desk and watches it from outside, by the
 * pixels of its canvas and the pace of its frames. The test goes through a single chain of states:
 * the first scene, the empty one, the console reloaded, the console blocked. Each step starts from
 * the picture that the one before has left.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage } from '#model/desk/messages'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { PINNED_EMPTY_ID } from '#model/scenes/scene'
import { type OpenDesk, openBuiltDesk } from '#testing/built-desk'

/** The first scene that a new desk shows. */
const bright = DEFAULT_PRESETS.find((scene) => !scene.isOverlay && !scene.isPinnedEmpty)?.id ?? ''

const folder = mkdtempSync(join(tmpdir(), 'zolva-output-'))
let host: OpenDesk
let output: Page

beforeAll(async () => {
  host = await openBuiltDesk({ dataFolder: folder })
  await host.windows.openOutput({ name: 'out', address: '/output.html', width: 1280, height: 720 })
  output = (await host.browser.pages()).find((page) => page.url().endsWith('output.html')) as Page
})

afterAll(async () => {
  await host?.close()
  rmSync(folder, { recursive: true })
})

/** The brightest value in the middle row. */
const brightness = () =>
  output.evaluate(() => {
    const canvas = document.querySelector('canvas') as HTMLCanvasElement
    const row = canvas.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, 1).data ?? []
    // Each pixel is four values, the fourth its alpha. The output canvas is opaque, so counting
    // alpha would give 255 even for a black row.
    return Math.max(...[...row].filter((_, index) => index % 4 < 3))
  })

const take = (presetId: string) =>
  output.evaluate((name, command) => new BroadcastChannel(name).postMessage(command), LIVE_SYNC_CHANNEL, {
    type: 'COMPANION_CMD',
    cmd: 'take_preset',
    presetId,
    goLive: true,
  } satisfies LiveSyncMessage)

const becomes = (isRight: (value: number) => boolean) =>
  vi.waitFor(async () => expect(await brightness()).toSatisfy(isRight), { timeout: 20_000 })

test('an output follows the console, also one that starts anew, and never waits for it', async () => {
  await becomes((value) => value > 200)
  await take(PINNED_EMPTY_ID)
  await becomes((value) => value === 0)
  // It asks before it leaves an output alone.
  host.windows.main.removeAllListeners('dialog')
  host.windows.main.once('dialog', (dialog) => dialog.accept())
  await host.windows.main.reload()
  // The command goes out anew with each try, since a BroadcastChannel keeps nothing for a console
  // that isn't listening yet.
  await vi.waitFor(async () => {
    await take(bright)
    expect(await brightness()).toBeGreaterThan(200)
  }, 20_000)

  // Not awaited here: the output has to measure while the console is blocked for 3000 ms. An
  // output that waited for it would show a gap near that length, above the limit of 2000.
  const longestGap = output.evaluate(async () => {
    let longest = 0
    for (let last = performance.now(), end = last + 3500; last < end; ) {
      await new Promise(requestAnimationFrame)
      longest = Math.max(longest, performance.now() - last)
      last = performance.now()
    }
    return longest
  })
  await host.windows.main.evaluate(() => {
    const end = performance.now() + 3000
    while (performance.now() < end);
  })
  expect(await longestGap).toBeLessThan(2000)
})
