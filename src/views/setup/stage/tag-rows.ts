/*
 * Draws one row for each song tag, with a tick, a colour, a font and a size. The tick goes back
 * through the `enable` callback as a new map of enabled tags, so it belongs to the profile that
 * was handed in. Colour, font and size go to `editTag` or `editTagLightly` by the tag's code and
 * change the shared tag. The button that deletes a tag is drawn while more than one tag is left.
 */
import { html, nothing } from 'lit-html'
import { getAllAvailableFonts } from '#library/fonts'
import { editTag, editTagLightly } from '#live/stage/tags'
import { clamp } from '#model/basics/arithmetic'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import type { CustomSlideTag } from '#model/songs/worship-records'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { colourField } from '#ui/controls/colour-field'
import { colourStyle } from '#ui/frame/colour'
import { askForNewTag, askToDeleteTag } from './profile-questions'

type EnabledTags = SecondaryOutputProfile['enabledTags']

/** Percent of the size of the words; what can't be read counts as the usual. */
function scaleOf(typed: string): number {
  // parseInt reads the leading digits and drops the rest, so "120.7" gives 120.
  const percent = Number.parseInt(typed, 10)
  // 300 becomes 180, 5 becomes 20, and a cleared field becomes 56. The row writes this result back
  // into its input itself: when 400 follows 300 the tag stays at 180, and lit-html doesn't set a
  // bound value again that hasn't changed since the last drawing.
  return Number.isNaN(percent) ? 56 : clamp(percent, 20, 180)
}

/**
 * The choice is marked on the options and not as a value on the select, because a select can't
 * take a value before its options exist. A tag without a font of its own marks the first option.
 */
const fontSelect = ({ code, font = '' }: CustomSlideTag) => html`
  <select
    class="field small"
    title=${`Tipografía propia para #${code}`}
    @change=${({ target }: Event) => editTag(code, { font: (target as HTMLSelectElement).value })}
  >
    <option value="" .selected=${!font}>(Auto / Letra)</option>
    ${getAllAvailableFonts().map((family) => html`<option value=${family} .selected=${family === font}>${family}</option>`)}
  </select>
`

/** The notes that songs carry for the people on the platform. Only the tick is this display's own; their look is shared by all. */
export const tagRows = ({ enabledTags = {} }: SecondaryOutputProfile, enable: (tags: EnabledTags) => void) => html`
  <div class="toolbar tags-head">
    <span class="remark">#TAGS (visibilidad, color, tipografía propia, escala %)</span>
    <button class="btn small" id="addCustomSlideTagBtn" title="Crear nuevo #TAG personalizado para canciones" @click=${askForNewTag}>
      + #TAG
    </button>
  </div>
  ${state.customSlideTags.map(
    (tag) => html`
      <div class="tag-row">
        ${check({
          text: html`<b style=${colourStyle(tag.color)}>#${tag.code}</b>`,
          title: `#${tag.code}`,
          isOn: enabledTags[tag.code] === true,
          set: (isOn) => enable({ ...enabledTags, [tag.code]: isOn }),
        })}
        ${colourField({
          title: 'Color del #TAG',
          value: tag.color,
          drag: (color) => editTagLightly(tag.code, { color }),
          set: (color) => editTag(tag.code, { color }),
        })}
        ${fontSelect(tag)}
        <input
          class="field small"
          type="number"
          min="25"
          max="160"
          step="5"
          title="Escala en porcentaje respecto al tamaño de la letra"
          .value=${String(tag.scalePct ?? 56)}
          @change=${({ target }: Event) => {
            const field = target as HTMLInputElement
            const scalePct = scaleOf(field.value)
            field.value = String(scalePct)
            editTag(tag.code, { scalePct })
          }}
        />
        ${
          state.customSlideTags.length > 1
            ? html`
              <button
                class="btn quiet square small"
                title="Eliminar este #TAG"
                aria-label="Eliminar este #TAG"
                @click=${() => askToDeleteTag(tag.code)}
              >
                ✕
              </button>
            `
            : nothing
        }
      </div>
    `,
  )}
`
