/*
 * Opens the ushers' page against a stubbed fetch whose answers can change under way, and checks
 * that a pressed button keeps its words and its meaning. The stub records the requests that carry
 * a body, so plain polling leaves no trace in the list.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openUshersPage } from './ushers'

const sent: unknown[] = []
let visible = false

test('the button asks for what stands on it, also when another call comes while a finger is on it', async () => {
  await page.viewport(390, 760)
  vi.stubGlobal('fetch', async (_address: string, { body }: { body?: string }) => {
    if (body) sent.push(JSON.parse(body))
    return { json: async () => ({ ok: true, vehicles: { visible } }) }
  })
  openUshersPage()
  await userEvent.fill(page.getByPlaceholder('Ej: AB 123 CD'), 'ab 1')
  const button = document.querySelector('#btnToggleAir') as HTMLElement
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  visible = true
  // Long enough to hear of the other call
  await new Promise((resolve) => setTimeout(resolve, 2000))
  expect(button.textContent).toContain('MOSTRAR')
  button.click()
  // The typed "ab 1" goes out in capitals, and visible is true because the button still offered to
  // show.
  await expect.poll(() => sent).toEqual([{ target: 'vehicles', value: 'AB 1', visible: true }])
})
