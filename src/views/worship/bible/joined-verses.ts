import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addVersesToMeeting } from '#library/bible/add-to-meeting'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { showVerses } from './quick-entry'

/**
 * How verses are joined, and in its place what several can do together. Either keeps the room of both: above the rows
 * it would move them between the two halves of a double click.
 */
export function joinedVerses() {
  const { selectedVerses } = state.bibleDrillState
  const isJoined = selectedVerses.length > 1
  return html`
    <p class=${classMap({ unseen: isJoined })}>
      💡 <b>1 Clic</b>: Previo · <b>Shift/Ctrl+Clic</b>: Unir varios versículos en 1 slide · <b>Doble Clic</b>: VIVO
    </p>
    <div class=${classMap({ row: true, prepared: true, unseen: !isJoined })}>
      <span class="count"><b>${selectedVerses.length} versículos</b><span class="long"> unidos en 1 slide</span></span>
      <button class="btn small" @click=${pressOnce(() => showVerses(selectedVerses, true))}>🔴 VIVO</button>
      <button class="btn small" @click=${pressOnce(() => addVersesToMeeting(selectedVerses))}>+Lista</button>
    </div>
  `
}
