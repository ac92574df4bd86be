/*
 * Checks that a change is rejected, not left pending, when the database closes under it.
 */
import { expect, test, vi } from 'vitest'
import { openRecords, recordsIn } from './record-database'

test('what a database never answers because a full disk has closed it fails', async () => {
  const { change } = recordsIn('records', () => openRecords('full', 'records'))
  await change((records) => records.put({ id: 'a' }))
  // Only the next transaction is replaced, and it never completes, so the close event alone can
  // settle the race in withDatabase.
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(function (this: IDBDatabase) {
    setTimeout(() => this.dispatchEvent(new Event('close')))
    return { objectStore: () => ({ put() {} }) } as unknown as IDBTransaction
  })
  await expect(change((records) => records.put({ id: 'b' }))).rejects.toThrow('closed')
})
