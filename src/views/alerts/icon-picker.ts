/*
 * Draws the menu that picks the sign shown with a child's number, from a searchable catalogue or
 * from a free field. The search text lives in this module and narrows the grid at each drawing.
 * Both ways of picking end in choose, which edits the kids notice through actions.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { normBibleSearchStr } from '#library/songs/search-songs'
import { KIDS_ICONS_CATALOG } from '#model/notices/kids-icons'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { menu } from '#ui/controls/menu'

/**
 * Kept outside the state, so it outlasts each drawing but is not stored with the notice. A change
 * to it must be announced with raise, or the grid would keep showing the former matches.
 */
let searched = ''

function search({ target }: Event): void {
  searched = (target as HTMLInputElement).value
  raise('notices')
}

/**
 * Switches the icon on along with setting it, so a pick takes effect even if the checkbox was off.
 */
const choose = (icon: string) => actions.editNotice?.('kids', { icon, showIcon: true })

function chooseTyped({ target }: Event): void {
  // The limit counts UTF-16 units, not visible signs: 🧸 alone takes two of the four. Trimming
  // comes first, so leading blanks use up none of them, and an entry of blanks only leaves the
  // present icon as it is.
  const icon = (target as HTMLInputElement).value.trim().slice(0, 4)
  if (icon) choose(icon)
}

/** The icons whose words or sign hold what was searched. */
export function iconsFor(text: string) {
  const query = normBibleSearchStr(text)
  // Query and tags pass through the same normalising, so they are compared in the same form; the
  // icon is compared as it stands. A query that normalises to nothing matches the whole catalogue,
  // since every text includes the empty one.
  return KIDS_ICONS_CATALOG.filter(([icon, tags]) => normBibleSearchStr(tags).includes(query) || icon.includes(query))
}

/** The sign in front of a child's number. */
export function iconPicker() {
  const current = state.mainNoticesState.kids.icon || '🧸'
  return menu(
    {
      id: 'kidsIconPopover',
      buttonId: 'kidsIconPickerBtn',
      title: 'Elegir ícono',
      face: html`<span class="lit-icon">${current}</span> ▾`,
      look: 'btn small',
    },
    html`
      <input
        class="field small"
        id="kidsIconSearchInput"
        type="search"
        autofocus
        autocomplete="off"
        placeholder="🔍 Buscar (ej: mochila, rayo, juego, estrella, 4-12)..."
        aria-label="Buscar ícono"
        @input=${search}
      />
      <div class="icon-grid" id="kidsIconGrid">
        ${iconsFor(searched).map(
          ([icon, tags]) => html`
            <button class=${classMap({ btn: true, quiet: true, active: icon === current })} title=${tags} @click=${() => choose(icon)}>
              ${icon}
            </button>
          `,
        )}
      </div>
      <label class="named-text">
        Libre:
        <input
          class="field small"
          id="kidsCustomEmojiInput"
          autocomplete="off"
          placeholder="Pegá cualquier emoji..."
          @input=${chooseTyped}
        />
      </label>
    `,
  )
}
