/*
 * Turns a playlist entry into what is seen and played: a list row or a grid card, and the actions
 * that preview it or put it live. An entry holds only a reference to its song or text, so itemOf
 * looks that up at each use, and later edits reach the playlist. A passage is formatted from the
 * entry itself. Row and card share their marks, tooltip and launch button, and differ in size and
 * wording.
 */
import { html } from 'lit-html'
import { versesIn } from '#library/bible/kept-passage'
import { formatBiblePassageSlide } from '#library/bible/passage'
import { signOf } from '#library/songs/meeting-playlist'
import { findSong } from '#library/songs/song-library'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { isPlaylistEntryOnAir, isShownIn } from '#live/worship/playlist-look'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { shortened } from '#model/basics/shortened'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { WorshipPlaylistEntry } from '#model/songs/worship-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { showAlert } from '#ui/dialogs/messages'
import { listRow } from '#ui/lists/list-row'
import { pictureCard } from '#ui/lists/picture-card'
import { sceneThumbnail } from '#ui/lists/scene-thumbnail'

/** The song as it is by now, or the passage; nothing when the song was deleted. */
const itemOf = (entry: WorshipPlaylistEntry) =>
  entry.type === 'verse' ? formatBiblePassageSlide(versesIn(entry), entry.version) : findSong(entry.type, entry.refId)

export const previewEntry = (entry: WorshipPlaylistEntry): void =>
  previewWorshipSlideItem(itemOf(entry), entry.type, entry)

/**
 * Only songs and texts can go missing, as a passage does not depend on the library.
 */
const isDeleted = (entry: WorshipPlaylistEntry) => entry.type !== 'verse' && !findSong(entry.type, entry.refId)

export function launchEntry(entry: WorshipPlaylistEntry): void {
  // Tested before anything goes live: for a deleted song itemOf has nothing to show, so the
  // operator gets a message and the output stays as it is.
  if (isDeleted(entry)) void showAlert(`⚠️ "${entry.title}" ya no está en la biblioteca.`)
  else goLiveWithSlideItem(pressedHere(), itemOf(entry), entry.type, entry)
}

/**
 * Made once and shared by all pictures. It serves entries without a background as well as those
 * whose preset was deleted.
 */
const noBackground = { id: '', name: '', layers: [createBaseSolidLayer('#090d16')] }

/** The entry's background with some words in its style. */
export const entryPicture = ({ bgPresetId, themeId }: WorshipPlaylistEntry, width: number, text = 'SANTO') =>
  sceneThumbnail(
    {
      scene: state.presets.find(({ id }) => id === bgPresetId) ?? noBackground,
      time: 1.2,
      text,
      theme: getActiveWorshipTheme(state.worshipThemes, themeId || state.liveWorshipState.themeId),
    },
    [width, (width * 9) / 16],
  )

/**
 * The marks do not exclude each other: one entry can be on air, prepared and chosen at once.
 */
const marksOf = (entry: WorshipPlaylistEntry, isChosen: boolean) => ({
  'on-air': isPlaylistEntryOnAir(entry),
  prepared: isShownIn(state.previewWorshipItem, entry),
  selected: isChosen,
  muted: isDeleted(entry),
})

const tipOf = ({ title }: WorshipPlaylistEntry) => `${title}\n1 Clic: Ver en Previo · Doble Clic / ▶: Proyectar en VIVO`

/**
 * Takes two faces, one for at rest and one for on air, because row and card word them differently.
 * Being on air changes only the look; a press launches the entry again.
 */
const launchButton = (entry: WorshipPlaylistEntry, [still, live]: readonly [string, string]) => {
  const isOnAir = isPlaylistEntryOnAir(entry)
  return html`
    <button
      class="btn small launch ${isOnAir ? 'on-air' : ''}"
      title="Lanzar a VIVO"
      @click=${pressOnce(() => launchEntry(entry))}
    >
      ${isOnAir ? live : still}
    </button>
  `
}

/**
 * The index counts from 0, the shown number from 1. The picture is 112 wide and thus 63 high, with
 * the usual sample word.
 */
export const entryRow = (entry: WorshipPlaylistEntry, index: number, isChosen: boolean) =>
  listRow({
    id: entry.id,
    number: index + 1,
    picture: entryPicture(entry, 112),
    sign: signOf[entry.type],
    name: entry.title,
    title: tipOf(entry),
    end: launchButton(entry, ['▶', '●']),
    marks: marksOf(entry, isChosen),
  })

/**
 * At 240 by 135 the picture has room for words, so the entry's title, cut to 18, takes the place
 * of the sample.
 */
export const entryCard = (entry: WorshipPlaylistEntry, index: number, isChosen: boolean) =>
  pictureCard({
    id: entry.id,
    name: entry.title,
    tip: tipOf(entry),
    picture: entryPicture(entry, 240, shortened(entry.title, 18)),
    badge: `${index + 1}. ${signOf[entry.type]}`,
    line: launchButton(entry, ['▶ Vivo', '● AIRE']),
    marks: marksOf(entry, isChosen),
  })
