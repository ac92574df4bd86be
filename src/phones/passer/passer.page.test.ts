/*
 * Takes the speaker's page through its states with a stubbed fetch: no desk yet, a deck off the
 * air, a failed start, and a deck on its last slide. The test changes the answer and the offline
 * switch between steps and waits for the page's own polling to show the result.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openPasser } from './passer'

/**
 * The markup in the first title shows whether titles are drawn as text.
 */
const decks = [
  { id: 'p', title: 'Clase <i>uno</i>', count: 3 },
  { id: 'q', title: 'Clase dos', count: 4 },
]
const live = { active: false, presId: 'q', title: '', slideIdx: 0, totalSlides: 4, currentNote: 'Respirar hondo' }
let answer: object | null = null
const taps: unknown[] = []
let isOffline = false

/**
 * Templates spread their text over several lines, so runs of white space become one space before
 * comparing.
 */
const shown = (selector: string) => document.querySelector(selector)?.textContent?.trim().replace(/\s+/g, ' ')

test('a speaker goes through a deck, and the chooser stays as it is under the hand', async () => {
  await page.viewport(390, 760)
  vi.stubGlobal('fetch', async (_address: string, { body }: { body?: string }) => {
    // Throws before the body is recorded, so a tap made offline leaves no entry in taps.
    if (isOffline) throw new TypeError('Failed to fetch')
    if (body) taps.push(JSON.parse(body))
    return { json: async () => ({ ok: true, remoteSnapshot: answer }) }
  })
  // In a query string the plus stands for a space, which makes the token "la sala".
  history.replaceState(null, '', '?token=la+sala')
  openPasser()
  await expect.poll(() => shown('header p')).toBe('Esperando PC en sala la sala...')

  answer = { presentations: decks, livePresentation: live }
  await expect.poll(() => shown('.counter')).toBe('Lista (4 slides) ● PREVIO / FUERA DE AIRE')
  expect(shown('.notes')).toBe('📝 Respirar hondo')
  expect(shown('option:nth-child(2)')).toBe('📊 Clase <i>uno</i> (3 slides)')
  await userEvent.click(page.getByRole('button', { name: '4' }))
  const chooser = page.getByRole('combobox')
  isOffline = true
  await userEvent.selectOptions(chooser, 'q')
  // The failed start has to give the choice back. If the chooser stayed on "q", choosing it again
  // would raise no change event.
  await expect.element(chooser).toHaveValue('')
  isOffline = false
  await userEvent.selectOptions(chooser, 'q')
  expect(taps).toEqual([
    { token: 'la sala', cmd: 'pres_goto', args: { slideIdx: 3, presId: 'q' } },
    { token: 'la sala', cmd: 'pres_start', args: { presId: 'q', slideIdx: 0 } },
  ])

  const option = document.querySelector('option:nth-child(3)')
  answer = { presentations: decks, livePresentation: { ...live, active: true, slideIdx: 3, currentNote: '' } }
  await expect.poll(() => shown('.counter')).toBe('Slide 4 / 4 🔴 EN VIVO')
  expect(shown('figure:nth-child(2) p')).toBe('Fin de presentación')
  expect(shown('.notes')).toBe('📝 Sin notas del orador en esta diapositiva.')
  // Compares the element itself and not its text: a redraw must update the options in place, or an
  // open chooser would lose them under the hand.
  expect(document.querySelector('option:nth-child(3)')).toBe(option)
})
