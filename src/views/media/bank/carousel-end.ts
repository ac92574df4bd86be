/*
 * Lets the user choose what happens when the announcements are over. Some ends need a target, such
 * as a scene, clip, song or setlist item; for those a second chooser appears, filled from the
 * matching list in the shared state. A choice is written into the active carousel by editCarousel,
 * and for a clip its name, address and type are stored beside the id. The second chooser is
 * rebuilt only when something it depends on has changed.
 */
import { html, nothing } from 'lit-html'
import { guard } from 'lit-html/directives/guard.js'
import { signOfMedia } from '#library/setlists/media-playlist'
import { getActiveEvent, itemsNow } from '#library/setlists/setlists'
import { clipOfEnd, clipsForEnd } from '#live/carousel/end-action'
import { type Carousel, editCarousel } from '#live/carousel/profiles'
import type { CarouselEnd, MediaBankItem } from '#model/media/media-records'
import { state } from '#state/state'

/**
 * Gives the choices their texts and also their order, since the options are made from its entries.
 * The Record type makes a new kind of end fail to compile until it has a text here.
 */
export const endTexts: Record<CarouselEnd, string> = {
  back_to_preset: 'Salir al Fondo VIVO',
  go_logo: 'Ir a Logo',
  go_black: 'Ir a Negro',
  go_preset: 'Disparar Fondo/Preset...',
  go_video: 'Disparar Video/Media...',
  go_song: 'Disparar Canción...',
  go_setlist: 'Disparar Ítem Setlist...',
  hold_last: 'Pausar en último',
}

/**
 * The clip is present only for video targets; it carries the details that chooseTarget stores.
 */
type Target = readonly [id: string, text: string, clip?: MediaBankItem]

/** What an end can name; nothing for those that name nothing. */
function targetsOf(action: CarouselEnd): readonly Target[] | undefined {
  switch (action) {
    case 'go_preset':
      // Filters and maps in one pass: overlays and pinned empty presets give an empty array and
      // vanish, the others give one target each.
      return state.presets.flatMap(({ id, name, isOverlay, isPinnedEmpty }) =>
        isOverlay || isPinnedEmpty ? [] : [[id, `🌌 ${name}`] as const],
      )
    case 'go_video':
      return orNothing(
        clipsForEnd().map((clip) => {
          const { id, name, folder = 'General' } = clip
          return [id, `${signOfMedia(clip)} ${name} [${folder}]`, clip] as const
        }),
        '(Sin videos cargados)',
      )
    case 'go_song':
      // Only the first 150 songs are offered, which keeps the number of options bounded however
      // large the song list is.
      return orNothing(
        state.songsDb.slice(0, 150).map(({ id, title }) => [id, `🎵 ${title}`] as const),
        '(Sin canciones cargadas)',
      )
    case 'go_setlist':
      // The number in front counts from 1, so the first item reads "1." before its name.
      return orNothing(
        itemsNow().map(({ id = '', name }, index) => [id, `${index + 1}. ${name}`] as const),
        '(Setlist vacío)',
      )
    // Leaving to the background, logo, black and holding the last item need no target, and
    // undefined makes targetSelect draw nothing.
    default:
      return undefined
  }
}

/**
 * Keeps the chooser from being blank: an empty list is replaced by one row that says there is
 * nothing.
 */
const orNothing = (targets: readonly Target[], text: string): readonly Target[] =>
  targets.length > 0 ? targets : [['', text]]

function chooseTarget(targets: readonly Target[] | undefined, id: string): void {
  // Takes the target with the given id, or the first if none has it. With ids a, b, c the id "c"
  // gives c, and an id left over from another kind of end gives a. With no targets at all the
  // array is empty and the next line stops.
  const [endPresetId, , clip] = targets?.find(([each]) => each === id) ?? targets?.[0] ?? []
  if (!endPresetId) return
  // For a target without a clip the three clip fields are passed as undefined, so that no details
  // of an earlier video are handed on with the new id.
  editCarousel({
    endPresetId,
    endTargetName: clip?.name,
    endTargetUrl: clip?.url,
    endTargetType: clip?.mediaType,
  })
}

/**
 * Stores the end first, then a target that suits it. The old id is kept if the new list also has
 * it, otherwise the first target is taken at once, without a second choice by the user. An end
 * without targets leaves the stored target alone.
 */
function chooseEnd(endAction: CarouselEnd, { endPresetId }: Carousel): void {
  editCarousel({ endAction })
  chooseTarget(targetsOf(endAction), endPresetId)
}

function targetSelect(carousel: Carousel) {
  const { endAction, endPresetId } = carousel
  const targets = targetsOf(endAction)
  if (!targets) return nothing
  // For a video the clip is found by clipOfEnd from the whole carousel; the other kinds compare
  // the stored id directly.
  const chosen = endAction === 'go_video' ? clipOfEnd(carousel)?.id : endPresetId
  const isChosen = ([id]: Target) => id === chosen
  // Nothing comes in the place of a scene or clip that is gone.
  const isGone = (endAction === 'go_preset' || endAction === 'go_video') && !targets.some(isChosen)
  return html`
    <select
      class="field small"
      id="ssEndTargetPresetSelect"
      aria-label="Qué sigue a los anuncios"
      @change=${({ target }: Event) => chooseTarget(targets, (target as HTMLSelectElement).value)}
    >
      ${isGone ? html`<option value="" hidden selected>Elegí...</option>` : nothing}
      ${targets.map((each) => html`<option value=${each[0]} .selected=${isChosen(each)}>${each[1]}</option>`)}
    </select>
  `
}

/** What follows when the announcements are over. */
export function carouselEnd(carousel: Carousel) {
  const { endAction, endPresetId, endTargetUrl } = carousel
  const { presets, videoLoopsBank, songsDb } = state
  // Thousands of choices, in a bar that is drawn anew with every second of the countdown.
  const shown = [endAction, endPresetId, endTargetUrl, presets, videoLoopsBank, songsDb, getActiveEvent()]
  // The first chooser is short and drawn each time. The second sits behind guard, which compares
  // the listed values by identity, so anything new that targetSelect comes to depend on must be
  // added to that list or its changes will not show.
  return html`
    <label
      class="short-number"
      title="Qué hacer automáticamente cuando termina el Timer de Anuncios, el Contador del Overlay o la lista sin Loop"
    >
      🏁
      <select
        class="field small"
        id="ssEndActionSelect"
        aria-label="Al terminar"
        @change=${({ target }: Event) => chooseEnd((target as HTMLSelectElement).value as CarouselEnd, carousel)}
      >
        ${Object.entries(endTexts).map(
          ([value, text]) => html`<option value=${value} .selected=${value === endAction}>${text}</option>`,
        )}
      </select>
    </label>
    ${guard(shown, () => targetSelect(carousel))}
  `
}
