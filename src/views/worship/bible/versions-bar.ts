/*
 * Draws one button per Bible version, marks the one in use and dims none of the logic into the
 * buttons: a press switches the version, a right click offers to remove the button. The passage at
 * hand is worked out once per draw and shared by the buttons, so that each can tell whether its
 * version lacks it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { removeBibleVersion } from '#library/bible/remove-version'
import { lacksPassage, withNewTexts } from '#library/bible/verse-text'
import { versionInUse } from '#library/bible/versions'
import { switchLiveBibleVersion } from '#live/worship/verses'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { askConfirm } from '#ui/dialogs/messages'

async function askToRemove(event: Event, code: string): Promise<void> {
  // Comes before the count is checked and before the wait, so the browser's own menu stays closed
  // even when nothing can be removed.
  event.preventDefault()
  // The last version can't be removed, and no question is asked about it.
  if (state.BIBLE_VERSIONS_LIST.length < 2) return
  if (await askConfirm(`¿Quitar el botón rápido "${code}" de la barra de versiones?`)) removeBibleVersion(code)
}

/** The passage that another version would change. */
function passageInHand(): BibleVerseRow[] {
  const { previewWorshipItem: prepared, liveWorshipState: live } = state
  // The prepared verses come first. If the prepared item has none, as when nothing is prepared,
  // those on air are used, but only while the live state is active.
  const verses = prepared?.verseObjects ?? (live.active ? live.verseObjects : undefined) ?? []
  return verses.map(withNewTexts)
}

const versionButton = (passage: readonly BibleVerseRow[]) => (code: string) => {
  const isInUse = code === versionInUse()
  // With no passage at hand no version is marked as lacking.
  const isLacking = passage.length > 0 && lacksPassage(code, passage)
  return html`
    <button
      class=${classMap({ btn: true, small: true, active: isInUse, lacking: isLacking })}
      aria-pressed=${isInUse}
      title="${isLacking ? 'Sin este pasaje · ' : ''}Cambiar en vivo a versión ${code} (Clic derecho para quitar botón de la barra)"
      @click=${pressOnce(() => switchLiveBibleVersion(code))}
      @contextmenu=${(event: Event) => askToRemove(event, code)}
    >
      ${code}
    </button>
  `
}

export const versionsBar = () =>
  html`<span>VERSIÓN:</span> ${state.BIBLE_VERSIONS_LIST.map(versionButton(passageInHand()))}`
