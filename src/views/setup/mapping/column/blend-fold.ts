/*
 * Builds the fold with a screen's edge blending: a percentage for each side, the gamma of the
 * curve, the seam guide and a button that fits the overlaps of the screens. It keeps no values
 * itself; each field shows the given screen and writes back by id, with percentages held between 0
 * and 50.
 */
import { html } from 'lit-html'
import { blendOverlaps, editScreen, editScreenLightly } from '#live/screens/edit-screens'
import { clamp } from '#model/basics/arithmetic'
import type { OutputScreen } from '#model/screens/output-records'
import { check } from '#ui/controls/check'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { numberField } from '#ui/controls/number-field'

/** How far the edges darken where projectors overlap. Open to change while the screen is locked. */
export function blendFold(screen: OutputScreen) {
  // A missing guide setting counts as off, and a gamma that is missing or 0 is shown as 2.2.
  const { id, blendGamma, showBlendGuide = false } = screen
  // `as const` keeps the field names as literal types, so that they can index the screen.
  const sides = [
    ['Izq %', 'blendLeft'],
    ['Der %', 'blendRight'],
    ['Arr %', 'blendTop'],
    ['Abj %', 'blendBottom'],
  ] as const
  // Sides at 0 or unset drop out of the summary. Left 12 and right 0 give "Izq 12%", the first
  // three letters of the text being the name; with no side left, the fallback text stands.
  const blended = sides.filter(([, name]) => screen[name])
  return fold(
    {
      key: 'zolvavj_setup_blend',
      title: '🌗 Solapado / Edge Blending{ (Unir Proyectores)}',
      summary: blended.map(([text, name]) => `${text.slice(0, 3)} ${screen[name]}%`).join(' · ') || 'sin solapado',
      isOpenAtFirst: true,
    },
    html`
      <div class="four-fields">
        ${sides.map(([text, name]) =>
          numberField({
            text,
            value: screen[name] ?? 0,
            step: 1,
            least: 0,
            most: 50,
            atOnce: true,
            set: (percent) => editScreenLightly(id, { [name]: clamp(percent, 0, 50) }),
          }),
        )}
      </div>
      <div class="toolbar blend-tools">
        ${numberField({
          text: '{Curva }Gamma:',
          value: blendGamma || 2.2,
          step: 0.1,
          least: 1,
          most: 3.2,
          atOnce: true,
          set: (gamma) => editScreenLightly(id, { blendGamma: gamma }),
        })}
        ${check({ text: 'Guía Costura', isOn: showBlendGuide, set: (isOn) => editScreen(id, { showBlendGuide: isOn }) })}
        <button
          class="btn small"
          title="Ajustar el solapado de todas las pantallas a lo que se superponen, para que no se note la unión"
          @click=${blendOverlaps}
        >
          ${label('🧩 {Según recorte}')}
        </button>
      </div>
    `,
  )
}
