/*
 * Clicks through the dialog with four songs of one title, of which only d has another text.
 */
import '#styles/console.css'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Song } from '#model/songs/worship-records'
import { state } from '#state/state'
import { openDuplicatesCleanerModal } from './cleaner'

const song = (id: string, title: string, text: string) => ({ id, title, slides: [{ text }] }) as Song
const left = () => state.songsDb.map(({ id }) => id).join('')
const buttons = (name: RegExp) => page.getByRole('button', { name })

test('a double click deletes one twin, and what would be lost is asked for', async () => {
  state.songsDb = [...'abcd'].map((id) => song(id, 'Alba', id === 'd' ? 'otra letra' : 'letra'))
  openDuplicatesCleanerModal()
  // The second of the rows is b. Once it is gone c moves up under the pointer, and the second
  // click must not delete that too.
  await userEvent.dblClick(buttons(/^🗑/).nth(1))
  expect(left()).toBe('acd')

  await userEvent.click(buttons(/Conservar/))
  await userEvent.click(buttons(/Cancelar/))
  expect(left()).toBe('acd')
  await userEvent.click(buttons(/Conservar/))
  // The rows have buttons of the same name; the last one belongs to the question.
  await userEvent.click(page.getByRole('button', { name: '🗑 Eliminar', exact: true }).last())
  // Polled, since the deletion goes on only after the answer.
  await expect.poll(left).toBe('a')
  await expect.element(page.getByText('✨ ¡Sin duplicados en esta categoría! (1 elementos revisados)')).toBeVisible()
})
