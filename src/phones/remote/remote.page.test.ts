/*
 * Runs the remote page in a real browser against a stubbed fetch, which answers with one snapshot
 * and collects the posted commands in taps. The tests share the page and must run in this order:
 * the first opens it, the second empties taps and goes on with the same page.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { QUICK } from '#ui/controls/double-click'
import { openRemote } from './remote'

const notice = { visible: false, plate: '', number: '', text: '' }
const liveWorship = { active: true, refId: 's', title: 'Himno', slideIdx: 0, hideMainText: false, slides: [] }
const snapshot = {
  songs: [{ id: 's', title: 'Himno', type: 'song' }],
  liveWorship,
  master: { pgmLabel: 'Alba', isLogo: false, isBlackout: false, overlaysOn: true },
  setlist: [{ id: 'i1', name: 'Canto', kind: 'song', onAir: false }],
  notices: { vehicles: notice, kids: notice, ticker: notice },
}
const taps: unknown[] = []

test('a double tap is one, and nobody is called without a name', async () => {
  await page.viewport(390, 760)
  vi.stubGlobal('fetch', async (_address: string, { body }: { body?: string }) => {
    // Looks have no body, so only commands are collected.
    if (body) taps.push(JSON.parse(body))
    return { json: async () => ({ ok: true, remoteSnapshot: snapshot }) }
  })
  history.replaceState(null, '', '?token=sala')
  openRemote()
  // The panes that are not chosen are in the page but hidden, so a search by role finds the
  // setlist's button and not the song's.
  await userEvent.dblClick(page.getByRole('button', { name: '▶ Vivo' }))
  await userEvent.dblClick(page.getByRole('button', { name: '🟢 VIVO / TAKE' }))
  await userEvent.click(page.getByRole('button', { name: '🛎 Avisos' }))
  await userEvent.click(page.getByRole('button', { name: '🚗 Mostrar' }))
  expect(document.activeElement).toHaveProperty('placeholder', 'Patente (AB 123 CD)')
  await userEvent.keyboard('ab 1')
  // Nobody types as fast as a test, whose second press would belong to the first.
  await new Promise((resolve) => setTimeout(resolve, QUICK))
  await userEvent.click(page.getByRole('button', { name: '🚗 Mostrar' }))
  const tap = expect.any(String)
  // This snapshot has no takeOnAir, so the take's seen is undefined and JSON.stringify leaves it
  // out.
  expect(taps).toEqual([
    { token: 'sala', cmd: 'setlist_trigger', args: { idx: 0, id: 'i1', seen: false, tap } },
    { token: 'sala', cmd: 'take', args: { tap } },
    { token: 'sala', cmd: 'notice_toggle', args: { kind: 'vehicles', value: 'AB 1', visible: true, tap } },
  ])
})

test('a song that has just left the air comes back with the next tap', async () => {
  taps.length = 0
  await userEvent.click(page.getByRole('button', { name: 'Canciones' }))
  const row = document.querySelector('#pane-songs [data-id=s]') as HTMLElement
  await expect.poll(() => row.className).toContain('on-air')
  // The stub hands out this same object, so the next look finds the song off the air.
  snapshot.liveWorship = { ...liveWorship, active: false }
  // Checking every 10 ms lets the press follow closely on the redraw, which is the moment being
  // tested.
  await vi.waitUntil(() => !row.classList.contains('on-air'), { interval: 10, timeout: 5000 })
  row.querySelector('button')?.click()
  expect(taps).toMatchObject([{ cmd: 'song_go_live' }])
})
