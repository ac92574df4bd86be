/*
 * Runs the font search against a faked `queryLocalFonts`, first with names to sort, filter and
 * merge, then with a refusal.
 */
import { expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { getAllAvailableFonts, loadLocalSystemFonts } from './fonts'

test('the families of this computer come after those of the desk, each once and in their order', async () => {
  const families = ['Ubuntu', 'Inter', '.Hidden', 'Árbol', 'Ubuntu', '']
  const query = vi.fn(async () => families.map((family) => ({ family })))
  Object.assign(window, { queryLocalFonts: query })
  expect(await loadLocalSystemFonts()).toEqual(['Árbol', 'Inter', 'Ubuntu'])
  // Inter is in the desk's own list already, so only two are added at the end.
  expect(getAllAvailableFonts().slice(-3)).toEqual(['Space Mono', 'Árbol', 'Ubuntu'])

  query.mockRejectedValue(new Error('refused'))
  expect(await loadLocalSystemFonts()).toEqual([])
  expect(state.localSystemFonts).toHaveLength(3)
})
