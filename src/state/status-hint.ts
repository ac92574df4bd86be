import { raise } from './hub'

/** Milliseconds for which it can be read. */
const LONG_ENOUGH = 6000

let shown = ''
let hiding: ReturnType<typeof setTimeout> | undefined

export const statusHint = (): string => shown

/** Tells in the status bar what was just done, where the screen itself doesn't show it. */
export function showStatusHint(text: string): void {
  clearTimeout(hiding)
  if (text) hiding = setTimeout(showStatusHint, LONG_ENOUGH, '')
  shown = text
  raise('status')
}
