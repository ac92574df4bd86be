import { render } from 'lit-html'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import type { OutputScreen } from '#model/screens/output-records'
import { state } from '#state/state'
import { busBar } from './bus-bar'

const screen = (tag: string): OutputScreen => ({ id: tag, name: tag, tag, x: 0, y: 0, w: 1, h: 1 })

/** What the bar offers for these screens. */
function offered(...tags: string[]): string[] {
  state.screens = tags.map(screen)
  render(busBar('program'), document.body)
  return [...document.querySelectorAll('button')].map((button) => button.textContent.trim())
}

test('a stream that was muted with its screen can be brought back when the screen is gone', async () => {
  expect(offered('LED', 'STREAM')).toEqual(['LED', 'STREAM'])
  await userEvent.click(document.querySelectorAll('button')[1] as HTMLElement)
  expect(offered('LED')).toEqual(['STREAM: OFF'])
  await userEvent.click(document.querySelector('button') as HTMLElement)
  expect(offered('LED')).toEqual([])
})
