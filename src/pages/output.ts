/*
 * Runs an output window: it replays the messages shown before into the line that followConsole was
 * given, then draws what is on air onto the page's canvas.
 */
import '#styles/output.css'
import { loadTypeFamilies } from '#draw/type-families'
import { drawFirstFlag } from '#outputs/window/first-flag'
import { followConsole, listen } from '#outputs/window/follow-console'
import { outputOfAddress } from '#outputs/window/output-of-address'
import { fillPage } from '#outputs/window/page-of-window'
import { runWindow } from '#outputs/window/run-window'
import { shownBefore } from '#outputs/window/shown-before'

const before = await shownBefore()
const line = listen()
const onAir = followConsole(line)
fillPage(onAir.live)
const output = outputOfAddress(new URLSearchParams(location.search))
// Comes after followConsole has the line, since an event target keeps nothing for later listeners.
for (const data of before) line.dispatchEvent(new MessageEvent('message', { data }))
loadTypeFamilies()
// A hall that waits in the dark sees its picture first.
if (before.length === 0) drawFirstFlag()
runWindow(document.querySelector('canvas') as HTMLCanvasElement, onAir, output)
