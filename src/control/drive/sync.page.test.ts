/*
 * Runs the automatic copying against a small host put on window.morvaneDesktop, and judges it by
 * the status label and the parcels that arrive. The tests share one store and one status and need
 * their order: the first upload makes `first` the known copy, which the second test expects to be
 * replaced.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import type { MorvaneDesktop } from '#model/desk/bridge'
import { DRIVE_CONFIG_KEY } from '#model/desk/drive-sync'
import { store } from '#state/store'
import { driveStatus } from './status'
import { keepDriveInStep } from './sync'
import { uploadFullSnapshotToDrive } from './transfer'

const first = { id: 'f1', modifiedTime: '2026-01-01T10:00:00Z' }
const parcels: string[] = []
/** What the host answers to the next upload. */
let answer: Awaited<ReturnType<MorvaneDesktop['driveSendBackup']>> = { ok: true, folderId: 'd', copy: first }

const driveTakeTokens = vi.fn(async () => ({ isLinked: true, isKept: true }))
const host: Partial<MorvaneDesktop> = {
  driveTakeTokens,
  driveLink: async () => ({ isLinked: true, isKept: true }),
  // With no copy on Drive, the look at the start finds only local work and sends it at once.
  driveFindBackup: async () => ({ ok: true, folderId: 'd', copy: undefined }),
  driveSendBackup: async (parcel) => {
    parcels.push(await parcel.text())
    return answer
  },
}

beforeAll(async () => {
  window.morvaneDesktop = host as MorvaneDesktop
  // Without both flags the sync does not count as continuous, and nothing would go up by itself.
  const left = { refreshToken: 'secreto', autoSync: true, initialDecisionDone: true }
  await store.write({ [DRIVE_CONFIG_KEY]: JSON.stringify(left) })
  keepDriveInStep()
})

test('tokens that an earlier version left in the store move to the host', async () => {
  await expect.poll(() => driveTakeTokens.mock.calls).toMatchObject([[{ refreshToken: 'secreto' }]])
  await expect.poll(() => store.text(DRIVE_CONFIG_KEY)).not.toContain('secreto')
  await expect.poll(() => driveStatus().label).toContain('Drive OK')
  expect(parcels.join()).not.toContain('secreto')
})

test('many changes go up together, and nothing goes up over work of another computer', async () => {
  // Emptied in place, as the host's closure pushes into this same array.
  parcels.length = 0
  await store.write({ zolvavj_songs_v55: [{ id: 's1' }] })
  // This second write falls within the 2800 ms of quiet, so it restarts the timer and its area
  // takes over the label.
  await store.write({ zolvavj_sec_outputs_v42: '{}' })
  expect(driveStatus().label).toBe('⏳ Drive: Guardando Config. Salidas / Pantallas...')
  await expect.poll(() => driveStatus().label).toContain('Drive OK')
  expect(parcels).toHaveLength(1)
  // A parcel is the head as JSON, a line break, then the snapshot, so the first line parses alone.
  expect(JSON.parse(parcels[0]?.split('\n', 1)[0] ?? '')).toMatchObject({ replaces: first })

  answer = { ok: false, error: '', isForeign: true }
  await store.write({ zolvavj_songs_v55: [{ id: 's2' }] })
  await expect.poll(() => driveStatus().label).toBe('⚠️ Drive: Elegí qué vale')
  // The conflict was noted for the known version, which has not changed, so this write returns
  // early and leaves the label.
  await store.write({ zolvavj_songs_v55: [{ id: 's3' }] })
  expect(driveStatus().label).toBe('⚠️ Drive: Elegí qué vale')
})

test('a copy that the operator sends and that fails is no longer shown as on its way', async () => {
  answer = { ok: false, error: 'Sin red' }
  await expect(uploadFullSnapshotToDrive('a mano', { churchSpace: 'Mi Iglesia', autoSync: true })).rejects.toThrow(
    'Sin red',
  )
  expect(driveStatus()).toMatchObject({ state: 'error', label: '⚠️ Error Sync Drive', tooltip: 'Sin red' })
})
