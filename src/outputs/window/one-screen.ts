/*
 * Draws a window that shows a single screen: for each frame it looks the screen up by id in the
 * live state, keeps the last one it found and draws that. Until one is found it draws nothing.
 */
import { page } from '#draw/page'
import type { ShownState } from '#model/desk/shown-state'
import type { OutputScreen } from '#model/screens/output-records'
import { screenSize } from '#outputs/master-size'
import { tagOf } from '#outputs/screen-slices'
import type { Output } from './run-window'
import { drawScreenOutput } from './screen-output'

function titleOf(screen: OutputScreen, live: Readonly<ShownState>): string {
  const [width, height] = screenSize(screen, live)
  return `OUT · ${screen.name} [${tagOf(screen)}] (${width}×${height})`
}

/** Follows one screen of the layout. One that was deleted stays on its wall as it was last. */
export function oneScreen(id: string): Output {
  page.hasStreamThemes = true
  let screen: OutputScreen | undefined
  return {
    draw(ctx, w, h, onAir, time) {
      const latest = onAir.live.screens.find((each) => each.id === id)
      // The records are compared as objects, so the title is written again only when the state
      // brings a new one.
      if (latest && latest !== screen) {
        screen = latest
        document.title = titleOf(latest, onAir.live)
      }
      if (screen) drawScreenOutput(ctx, w, h, onAir, time, screen)
    },
  }
}
