/*
 * Draws the part of the overlay editor that decides how the stream output shows the chosen
 * overlay. `streamForm` looks up the overlay and its plate on every call and hands them down, so
 * nothing is kept here between drawings. The form of display is written to the overlay through
 * `changePreset`, while corner and measures go through the badge writers into the plate. Which of
 * these controls are visible depends on the form.
 */
import { html, nothing } from 'lit-html'
import { changePreset } from '#live/editor/change-preset'
import { getOrEnsureSelectedOverlayScene } from '#live/editor/edit-overlay'
import type { StreamBadgeConfig } from '#model/scenes/layer'
import { getPrimaryPlacaLayerOfOverlay, streamFormOf, withStreamForm } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { choice } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { controls } from '#ui/controls/rows'
import { ownPlace, streamForms } from '#ui/controls/stream-forms'
import { streamMeasures } from './rows'
import { ofBadge } from './writers'

function formSelect(overlay: ScenePreset) {
  const form = streamFormOf(overlay)
  // `.selected` sets the property, not the attribute, so a later drawing can still move the choice
  // after the operator has used the list.
  const option = ([value, text]: readonly [string, string]) =>
    html`<option value=${value} .selected=${value === form}>${text}</option>`
  const forms = streamForms()
  const themes = forms.filter(([value]) => value.startsWith('sth_'))
  // The first two forms outside the themes go to the top, so the order in which `streamForms`
  // lists them matters. With a, b, sth_1, c the select shows a, b, the group with sth_1, then c.
  const [bar, badge, ...others] = forms.filter((each) => !themes.includes(each))
  // What is not offered here stays until somebody chooses.
  const own = form === ownPlace[0] ? ownPlace : ([form, '🎨 Preset Stream que ya no existe'] as const)
  // A stored form that is missing from the list gets an extra option at the end. Without it the
  // browser would show some other option as chosen, although the overlay had not changed.
  return html`
    <select
      class="field small"
      id="ovStudioStreamFmtSelect"
      aria-label="Comportamiento en Salida Stream"
      @change=${({ target }: Event) => {
        const { value } = target as HTMLSelectElement
        void changePreset(overlay.id, (now) => withStreamForm(now, value))
      }}
    >
      ${bar && option(bar)} ${badge && option(badge)}
      ${themes.length > 0 ? html`<optgroup label="✨ Mis Presets de Zócalo Stream">${themes.map(option)}</optgroup>` : nothing}
      ${others.map(option)} ${forms.some(([value]) => value === form) ? nothing : option(own)}
    </select>
  `
}

type Corner = NonNullable<StreamBadgeConfig['corner']>

/**
 * A badge without a corner counts as bottom left, so that button is lit before anything has been
 * stored.
 */
const corners = (overlay: ScenePreset, { corner = 'bottom_left' }: StreamBadgeConfig) =>
  choice<Corner>({
    name: 'Esquina de la Pastilla en Stream',
    attribute: 'data-ov-badge-corner',
    alternatives: [
      ['top_left', '↖ {Sup. Izq.}'],
      ['top_right', '↗ {Sup. Der.}'],
      ['bottom_left', '↙ {Inf. Izq.}'],
      ['bottom_right', '↘ {Inf. Der.}'],
    ],
    chosen: corner,
    choose: (chosen) => ofBadge(overlay).set?.({ corner: chosen }),
  })

/** How the stream shows the chosen overlay. */
export function streamForm() {
  const overlay = getOrEnsureSelectedOverlayScene()
  const plate = overlay && getPrimaryPlacaLayerOfOverlay(overlay)
  // Without an overlay, or with one that has no plate, the whole section disappears.
  if (!plate) return nothing
  const { streamBadgeCfg = {} } = plate
  const form = streamFormOf(overlay)
  return html`
    <h2>${label('📡 4. Comportamiento en Salida Stream:')}</h2>
    ${formSelect(overlay)}
    <div class="sheet" id="ovStreamAdaptParamsGroup" ?hidden=${form !== 'corner_badge' && form !== 'auto_zocalo'}>
      <div class="toolbar" id="ovCornerButtonsSubGroup" ?hidden=${form !== 'corner_badge'}>
        <h3>${label('📍 Esquina{ de la Pastilla en Stream}:')}</h3>
        ${corners(overlay, streamBadgeCfg)}
      </div>
      <div class="pairs">${controls(streamMeasures, streamBadgeCfg, ofBadge(overlay))}</div>
    </div>
  `
}
