/*
 * Checks that `pressOnce` ignores a click right after the shown state changed, and obeys a later
 * one.
 */
import { html, render } from 'lit-html'
import { expect, test } from 'vitest'
import { pressOnce, showsWhether } from './press-once'

test('who presses what somebody else has just put on air leaves it there, and takes it off later', async () => {
  let isOnAir = false
  const toggle = () => draw(!isOnAir)
  function draw(isOn: boolean): void {
    isOnAir = isOn
    render(html`<button ${showsWhether(isOn)} @click=${pressOnce(toggle)}></button>`, document.body)
  }
  draw(false)
  const button = document.querySelector('button') as HTMLElement

  draw(true)
  button.click()
  expect(isOnAir).toBe(true)

  // Outlasts both the 400 ms reaction time and the 500 ms in which clicks are counted together.
  await new Promise((resolve) => setTimeout(resolve, 600))
  button.click()
  expect(isOnAir).toBe(false)
})
