/*
 * Sets up the shared call page for cars, which are called by plate or, with the box ticked, by
 * brand, model and colour. The closure holds the plate, the look and the mode; typing changes them
 * and redraws, and the page asks for the value to send and for the preview through functions that
 * read the same state.
 */
import { html } from 'lit-html'
import { type CarLook, carCode, carWords, formatVehicleNoPlateMessage, usualCalls } from '#model/notices/notice-text'
import { textTo } from '#ui/controls/typed'
import { openCallPage } from './call-page'
import { filledCall } from './filled-call'

/**
 * Ties each input to its key in CarLook; the order here is the order on the page.
 */
const lookFields: readonly (readonly [id: string, look: keyof CarLook, placeholder: string])[] = [
  ['brandInp', 'brand', 'Marca (ej: TOYOTA)'],
  ['modelInp', 'model', 'Modelo (ej: HILUX)'],
  ['colorInp', 'colorDesc', 'Color (ej: BLANCO)'],
]

/** The ushers call the owner of a car by its plate, or by what it looks like. */
export function openUshersPage(): void {
  let plate = ''
  let car: CarLook = { brand: '', model: '', colorDesc: '' }
  let hasNoPlate = false

  // Gives an empty string while nothing describes the car. The call page then sends no request to
  // show it and puts the focus on the first field instead.
  function buildEffectivePayloadValue(): string {
    if (!hasNoPlate) return plate
    return carWords(car) ? carCode(car) : ''
  }

  function formatPreview(template: string): string {
    if (!hasNoPlate) return filledCall(template, plate)
    return carWords(car) ? formatVehicleNoPlateMessage(car, template) : 'Vehículo — acercarse a informes'
  }

  const field = (id: string, placeholder: string, value: string, type: (typed: string) => void) => html`
    <input
      id=${id}
      class="field large"
      placeholder=${placeholder}
      aria-label=${placeholder}
      autocomplete="off"
      .value=${value}
      @input=${textTo(type)}
    />
  `

  function fields(tokenButton: unknown, draw: () => void) {
    const typePlate = (typed: string) => {
      plate = typed
      draw()
    }
    // Makes a handler for one key and replaces the object, so the other two values stay as typed.
    const typeLook = (look: keyof CarLook) => (typed: string) => {
      car = { ...car, [look]: typed }
      draw()
    }
    // Switching the mode clears nothing: the plate and the look each wait in their own variable
    // until their fields are drawn again.
    const toggleNoPlateMode = ({ target }: Event) => {
      hasNoPlate = (target as HTMLInputElement).checked
      draw()
    }
    return html`
      <div class="title">
        <strong id="fieldTitleLbl">${hasNoPlate ? 'Datos del Vehículo:' : 'Patente del Vehículo:'}</strong>${tokenButton}
      </div>
      <label class="check">
        <input type="checkbox" id="noPlateChk" .checked=${hasNoPlate} @change=${toggleNoPlateMode} />🚘 No tiene patente
      </label>
      ${
        hasNoPlate
          ? html`
            <div class="look">
              ${lookFields.map(([id, look, placeholder]) => field(id, placeholder, car[look], typeLook(look)))}
            </div>
          `
          : field('mainValueInput', 'Ej: AB 123 CD', plate, typePlate)
      }
    `
  }

  // Without takeSuggestion and takeCall, a suggestion is sent as it is and the room's answers
  // leave the typed fields alone.
  openCallPage({
    target: 'vehicles',
    template: 'vehicleTemplate',
    suggestion: 'lastVehiclePlate',
    usualTemplate: usualCalls.vehicles,
    sign: '🚗',
    heading: 'Control Ujieres — Vehículos',
    subline: 'Zolva Control de Producción v7.3',
    tokenQuestion: 'Ingresá la Clave / Sala de tu Iglesia:',
    suggestionCaption: '💡 Último enviado:',
    suggestionSign: '🚘 ',
    fields,
    typed: buildEffectivePayloadValue,
    preview: formatPreview,
  })
}
