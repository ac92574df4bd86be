/*
 * Describes the buttons for what the hall sees and turns the descriptions into templates.
 * `masters` reads the state at each drawing and returns the groups, `master` draws a single
 * button, and `masterButtons` puts them together. A press calls an entry of `actions` and changes
 * nothing here; the new look comes with a later drawing. An entry may still be missing, which is
 * why the calls use `?.`.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { type Actions, actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label, titleOf } from '#ui/controls/label'
import { pressOnce, showsWhether } from '#ui/controls/press-once'

/** A button for what the whole hall sees. Its place is kept from the start; it shows once its action is offered. */
interface Master {
  id: string
  /**
   * While `actions` has nothing under this name, the button carries the class `absent`.
   */
  action: keyof Actions
  text: string
  /**
   * When it is left out, `titleOf` makes the tooltip from `text`.
   */
  title?: string
  /** Looks that it has for now: `idle` while a press would change nothing. */
  looks?: Record<string, boolean>
  /**
   * Wrapped in `pressOnce` for all buttons but the flash.
   */
  press: (event: Event) => void
}

/** Groups from left to right. Blackout is in the corner, where the hand finds it. */
function masters(): readonly (readonly Master[])[] {
  const { masterOverlaysEnabled, liveWorshipState, logoSource, isLogoMode, isBlackout } = state
  // A song that is closing no longer counts as text, so both lyrics buttons turn idle as soon as
  // the closing begins.
  const hasText = liveWorshipState.active && !liveWorshipState.closing
  // Tied to `hasText`, so that a hide flag still set after the song marks nothing.
  const isTextHidden = hasText && liveWorshipState.hideMainText
  return [
    [
      {
        id: 'masterOverlayToggleBtn',
        action: 'setMasterOverlays',
        text: `💬 {Overlays: }${masterOverlaysEnabled ? 'ON' : 'OFF'}`,
        title: 'Habilitar o mutear Overlays (Logo y Negro pisan Overlays)',
        looks: { active: masterOverlaysEnabled, muted: !masterOverlaysEnabled },
        press: pressOnce(() => actions.setMasterOverlays?.(!masterOverlaysEnabled)),
      },
      {
        id: 'topHideLyricsBtn',
        action: 'toggleHideMainLyrics',
        text: isTextHidden ? '👁 {Mostrar }Letra{ (F9)}' : '🙈 {Ocultar }Letra{ (F9)}',
        looks: { idle: !hasText, muted: isTextHidden },
        press: pressOnce(() => actions.toggleHideMainLyrics?.()),
      },
      {
        id: 'topCloseSongBtn',
        action: 'closeLiveWorshipSong',
        text: '🧹 Cerrar{ Canción (ESC)}',
        looks: { idle: !hasText },
        press: pressOnce(() => actions.closeLiveWorshipSong?.(pressedHere())),
      },
    ],
    [
      {
        id: 'flashBlinderBtn',
        action: 'flash',
        text: '⚡ FLASH',
        title: 'Destello Blinder sobre el aire',
        // To the beat, and so in quick presses
        press: () => actions.flash?.(),
      },
    ],
    [
      {
        id: 'irALogoBtn',
        action: 'toggleLogo',
        text: '🎬 {Ir a }Logo',
        title:
          logoSource.type === 'none'
            ? '🔒 Bloqueado: No hay ningún Logo asignado todavía. Elegí o subí una Imagen, Video, Loop o Preset en la barra "🎬 Logo" (abajo a la derecha en Media) para activar este botón.'
            : `Ir a Logo (${logoSource.label}) — Transición suave IN/OUT`,
        looks: { idle: logoSource.type === 'none', 'on-air': isLogoMode },
        press: pressOnce(() => actions.toggleLogo?.(pressedHere())),
      },
      {
        id: 'blackoutBtn',
        action: 'toggleBlackout',
        text: '⬛ {Ir a }Negro',
        title: 'Va directo a Negro con transición (pisa Todo)',
        looks: { 'on-air': isBlackout },
        press: pressOnce(() => actions.toggleBlackout?.(pressedHere())),
      },
    ],
  ]
}

/**
 * Only a missing look passes on to the next one, not a false one: with overlays off, `active` is
 * false and settles both attributes, although `muted` is true. `idle` is a class and no more, so
 * an idle button still calls its action when it is pressed.
 */
const master = ({ id, action, text, title = titleOf(text), looks, press }: Master) => html`
  <button
    class=${classMap({ btn: true, absent: !actions[action], ...looks })}
    id=${id}
    title=${title}
    aria-pressed=${looks?.active ?? looks?.['on-air'] ?? false}
    ${showsWhether(looks?.active ?? looks?.['on-air'] ?? looks?.muted ?? false)}
    @click=${press}
  >
    ${label(text)}
  </button>
`

/**
 * Buttons without an action are drawn too, so the groups keep their order and their ids.
 */
export const masterButtons = () => masters().map((group) => html`<div>${group.map(master)}</div>`)
