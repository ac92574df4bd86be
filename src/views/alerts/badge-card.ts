/*
 * Builds the lit-html templates of the two badge cards, one for vehicles and one for the
 * children's room. Both cards take their values from state.mainNoticesState at each drawing and
 * hand edits and calls to actions, so a change shows once the card is drawn again from the state.
 * The builders they share take the notice's key, to find its record, and a prefix or an id, to
 * keep the element ids of the two cards apart. The one thing remembered here is the last plate,
 * which vehicleCard stores and switchNoPlate gets back through the input element.
 */
import { html, nothing } from 'lit-html'
import { type Called, callTemplate, isAutoAir, setAutoAir } from '#live/notices/requests'
import type { BadgeNotice, NoticeCorner } from '#model/notices/notice-records'
import { callWords } from '#model/notices/notice-text'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { type Alternative, choice } from '#ui/controls/choice'
import { fold } from '#ui/controls/fold'
import { type Control, controls } from '#ui/controls/rows'
import { textTo, typed } from '#ui/controls/typed'
import { sectionHead } from '#ui/frame/section-head'
import { iconPicker } from './icon-picker'
import { airSwitch, leavingControls, textField } from './parts'

/**
 * Each entry holds the stored value, the sign and the longer label. settings offers the entries as
 * choices and also puts the third part into the fold's summary, so the order inside an entry
 * matters.
 */
const corners: readonly Alternative<NoticeCorner>[] = [
  ['top-left', '↖', '↖ Sup. Izq.'],
  ['top-right', '↗', '↗ Sup. Der.'],
  ['bottom-left', '↙', '↙ Inf. Izq.'],
  ['bottom-right', '↘', '↘ Inf. Der.'],
]

/**
 * The prefix goes straight into the ids: 'veh' gives vehNeonChk and 'kids' gives kidsNeonChk. The
 * field names stay the same, because both notices are handled as a BadgeNotice.
 */
const looks = (prefix: string): Control<BadgeNotice>[] => [
  { kind: 'check', id: `${prefix}NeonChk`, field: 'neon', text: '✨ Neón' },
  { kind: 'check', id: `${prefix}StreamAlsoChk`, field: 'showInStream', text: '📡 En Stream' },
]

/**
 * A stored scale of 0 counts as missing and shows as 100. The summary in settings uses `scale ||
 * 100` for the same reason, so the two have to change together.
 */
const size = (prefix: string): Control<BadgeNotice>[] => [
  {
    kind: 'slider',
    id: `${prefix}ScaleSlider`,
    shownId: `${prefix}ScaleVal`,
    field: 'scale',
    text: '🔍 Tamaño',
    range: [60, 170, 1],
    usual: 100,
    zeroIsMissing: true,
    unit: 'percent',
  },
]

const colours = (prefix: string): Control<BadgeNotice>[] => [
  { kind: 'colour', id: `${prefix}BgColInput`, field: 'bgColor', text: 'Fondo', usual: '#0f172a' },
  { kind: 'colour', id: `${prefix}BorderColInput`, field: 'borderColor', text: 'Borde', usual: '#f59e0b' },
  { kind: 'colour', id: `${prefix}TextColInput`, field: 'textColor', text: 'Texto', usual: '#ffffff' },
]

/**
 * The `as const` keeps ids a pair, as leavingControls requires, instead of an array of unknown
 * length. There the seconds are cut to whole numbers and held between 3 and 180: 200 becomes 180,
 * 2.9 becomes 3, and 0 becomes the usual 18.
 */
const leaving = (prefix: string) => ({
  ids: [`${prefix}AutoHideChk`, `${prefix}AutoHideSecInput`] as const,
  text: '⏱ Auto:',
  least: 3,
  most: 180,
  usual: 18,
})

/**
 * Drawn once for each notice: settings adds it for vehicles alone, while kidsCard places it beside
 * the icon picker. Drawing it in settings for kids too would put the id kidsShowIconChk on the
 * page twice.
 */
const iconRow = (prefix: string, text: string): Control<BadgeNotice>[] => [
  { kind: 'check', id: `${prefix}ShowIconChk`, field: 'showIcon', text },
]

/**
 * Wraps the edit as the writers object that controls expects. The action is looked up at the
 * moment of the change, and while none is registered the optional call does nothing.
 */
const edit = (key: Called) => ({ drag: (changes: Partial<BadgeNotice>) => actions.editNotice?.(key, changes) })

/** Where and how a badge shows, and who may put it on air. */
function settings(key: Called, prefix: string) {
  // Typing the record as the common BadgeNotice lets one set of controls serve both keys. Fields
  // that only one of them has, such as plate or number, are out of reach here.
  const notice: BadgeNotice = state.mainNoticesState[key]
  const writers = edit(key)
  // Skips the value and the sign and takes the label, so 'top-left' gives '↖ Sup. Izq.'. The empty
  // array and the default give an empty label when no corner matches, where destructuring
  // undefined would throw.
  const [, , corner = ''] = corners.find(([value]) => value === notice.corner) ?? []
  // The 15 agrees with what leavingControls shows for a missing or zero number of seconds. The 18
  // in leaving is a different case: it is what an emptied field turns into. With autoHide on and
  // 30 seconds the summary gains ' · Auto: 30s'.
  const leaves = notice.autoHide ? ` · Auto: ${notice.autoHideSec || 15}s` : ''
  return fold(
    {
      key: `zolvavj_notice_fold_${key}`,
      title: '',
      summary: `${corner} · ${notice.scale || 100}%${leaves}${isAutoAir(key) ? ' · ⚡ Auto-Aire' : ''}`,
      isOpenAtFirst: innerHeight >= 960,
    },
    html`
      <div class="toolbar">
        ${choice({
          name: 'Esquina',
          attribute: `data-${prefix}-corner`,
          alternatives: corners,
          chosen: notice.corner || 'top-right',
          choose: (place) => actions.editNotice?.(key, { corner: place }),
        })}
        ${controls(looks(prefix), notice, writers)}
      </div>
      ${controls(size(prefix), notice, writers)}
      <div class="toolbar">${controls(colours(prefix), notice, writers)}</div>
      <div class="toolbar">
        ${leavingControls(leaving(prefix), notice, writers.drag)}
        ${key === 'vehicles' ? controls(iconRow(prefix, '🚗 Ícono'), notice, writers) : nothing}
        ${check({
          id: `${prefix}RemoteAutoAirChk`,
          text: '⚡ Auto-Aire',
          title: 'Lo que piden los teléfonos sale al aire sin preguntar',
          isOn: isAutoAir(key),
          set: (isOn) => setAutoAir(key, isOn),
        })}
      </div>
    `,
  )
}

/** What was on air last, offered again. */
function lastCall(key: Called, id: string, name: string) {
  const { lastValue } = state.mainNoticesState[key]
  // Without a last value the button is disabled and shows a dash. The template is asked for on the
  // press, not while drawing, so the call uses the one in force at that moment.
  return html`
    <span class="remark">${name}</span>
    <button
      class="btn small last-call"
      id=${id}
      title="Volver a usarlo"
      ?disabled=${!lastValue}
      @click=${() => actions.callValue?.(key, lastValue, callTemplate(key))}
    >
      ${callWords(lastValue) || '—'}
    </button>
  `
}

/**
 * The output is left empty on purpose: the frame job in clocks.ts finds it by its id and writes
 * the seconds left. A new badgeId must therefore also be entered in timesLeft there. As the
 * template has no binding inside the element, drawing the card again leaves that text alone.
 */
const head = (title: string, badgeId: string) =>
  sectionHead(title, html`<output class="time-left" id=${badgeId}></output>`)

const noticeText = (key: Called, id: string) =>
  textField({
    id,
    name: 'Texto del aviso',
    value: state.mainNoticesState[key].text,
    set: (text) => actions.editNotice?.(key, { text }),
  })

/**
 * Id of the input, field of the car and placeholder, which also serves as the accessible name.
 * Because of `as const` the field names stay literal types, so `car[field]` and the computed key
 * in vehicleCard are checked by the compiler.
 */
const carFields = [
  ['vehBrandInput', 'brand', 'Marca (ej: Toyota)'],
  ['vehModelInput', 'model', 'Modelo (ej: Hilux)'],
  ['vehColorInput', 'colorDesc', 'Color (ej: Blanco)'],
] as const

/**
 * Makes a new call in the other form instead of setting noPlate itself. Switching on sends the
 * brand, model and colour that the state holds, with empty texts for missing ones. Switching off
 * sends whatever the plate input holds.
 */
function switchNoPlate(isOn: boolean): void {
  const { brand = '', model = '', colorDesc = '' } = state.mainNoticesState.vehicles
  const template = callTemplate('vehicles')
  // The plate input is only hidden in the mode without a plate, never taken out of the template,
  // so it can be read here. If it held 'AB 123 CD' when the box was ticked, unticking calls that
  // plate again.
  if (isOn) actions.callCar?.({ brand, model, colorDesc }, template)
  else actions.callPlate?.((document.getElementById('vehPlateInput') as HTMLInputElement).value, template)
}

/** The plate field keeps what it had while the car has no plate. */
let plate = ''

/** The ushers call the owner of a car. */
export function vehicleCard() {
  const { vehicles } = state.mainNoticesState
  const { noPlate = false, brand = '', model = '', colorDesc = '' } = vehicles
  // Has to run before the template reads plate. While noPlate is true the remembered text stays as
  // it was, whatever vehicles.plate holds by then, and that is what switchNoPlate finds in the
  // hidden input.
  if (!noPlate) plate = vehicles.plate
  // Each of the three text fields sends the whole car with its own part replaced. With brand
  // 'Toyota' and the rest empty, typing 'Hilux' as the model sends 'Toyota', 'Hilux' and an empty
  // colour. Sending the typed field alone would leave out the other two.
  const car = { brand, model, colorDesc }
  return html`
    ${head('🚗 Ujieres — Vehículos', 'vehCountdownBadge')}
    <div class="call">
      <input
        class="field"
        id="vehPlateInput"
        aria-label="Patente"
        placeholder="AB 123 CD"
        autocomplete="off"
        ?hidden=${noPlate}
        .value=${typed(plate)}
        @input=${textTo((text) => actions.callPlate?.(text, callTemplate('vehicles')))}
      />
      <div class="car" ?hidden=${!noPlate}>
        ${carFields.map(([id, field, placeholder]) =>
          textField({
            id,
            name: placeholder,
            placeholder,
            value: car[field],
            set: (text) => actions.callCar?.({ ...car, [field]: text }, callTemplate('vehicles')),
          }),
        )}
      </div>
      ${airSwitch('vehToggleLiveBtn', vehicles.visible, (isOn) => actions.toggleNotice?.('vehicles', isOn))}
    </div>
    ${noticeText('vehicles', 'vehPreviewTextInput')}
    <div class="toolbar">
      ${lastCall('vehicles', 'vehLastSuggBtn', '💡 Última:')}
      <span class="push">
        ${check({ id: 'vehNoPlateChk', text: '🚘 Sin patente', isOn: noPlate, set: switchNoPlate })}
      </span>
    </div>
    ${settings('vehicles', 'veh')}
  `
}

/** The children's room calls parents by their child's number. */
export function kidsCard() {
  // The number is handled as text all the way, so leading zeros survive the field. The icon
  // checkbox stands here and not in settings because picking an icon next to it also switches
  // showIcon on.
  const { kids } = state.mainNoticesState
  return html`
    ${head('🧸 Kids — Sala de Niños', 'kidsCountdownBadge')}
    <div class="call">
      ${textField({
        id: 'kidsNumInput',
        name: 'Número del niño',
        placeholder: 'Ej: 142',
        value: kids.number,
        set: (text) => actions.callChild?.(text, callTemplate('kids')),
      })}
      ${airSwitch('kidsToggleLiveBtn', kids.visible, (isOn) => actions.toggleNotice?.('kids', isOn))}
    </div>
    ${noticeText('kids', 'kidsPreviewTextInput')}
    <div class="toolbar">
      ${lastCall('kids', 'kidsLastSuggBtn', '💡 Último:')}
      <span class="toolbar push">${controls(iconRow('kids', 'Ícono:'), kids, edit('kids'))} ${iconPicker()}</span>
    </div>
    ${settings('kids', 'kids')}
  `
}
