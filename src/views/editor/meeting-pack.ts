/*
 * Runs the dialog that builds a set of scenes for a meeting. Options and logo live in this module,
 * and content reads both anew at each drawing. Every edit replaces the options and redraws the
 * dialog. Generating closes the dialog first, then waits for the scenes and reports how many were
 * made or why they are not kept.
 */
import { html } from 'lit-html'
import { reducedPicture } from '#library/reduced-picture'
import { generateMeetingPack } from '#live/editor/meeting-pack'
import { type MeetingPackOptions, type PackLogo, packLooks } from '#model/scenes/meeting-pack'
import { store } from '#state/store'
import { fileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, controls } from '#ui/controls/rows'
import { namedTableOf } from '#ui/controls/table'
import { showAlert } from '#ui/dialogs/messages'
import { hideModal, redrawModal, showModal } from '#ui/dialogs/modal'

/**
 * The same name must be used to show, redraw and hide the dialog.
 */
const ID = 'meetingPackModal'

type Options = MeetingPackOptions
type Row = Control<Options>

/** As it was left, for as long as the desk runs. */
let options: Options = {
  eventName: 'Reunión Domingo · 10:00 AM',
  look: 'ocean',
  hasCountdown: true,
  hasBackgrounds: true,
  hasWelcome: true,
  hasOffering: true,
  hasClosing: true,
  hasLogo: true,
  countdownText: 'COMENZAMOS EN',
  countdownSec: 300,
  welcomeText: '¡BIENVENIDOS A CASA!',
  welcomeDetail: 'QUÉ BUENO VERTE DE NUEVO',
  offeringText: 'DIEZMOS Y OFRENDAS',
  offeringAlias: 'ALIAS: IGLESIA.OFRENDAS',
  closingText: '¡DIOS TE BENDIGA!',
  closingDetail: 'NOS VEMOS LA PRÓXIMA REUNIÓN',
}

/**
 * Undefined until a picture has been read. It outlives the dialog, so the next pack uses it too.
 */
let logo: (PackLogo & { name: string }) | undefined

/**
 * The text helper below does not accept the has… flags or countdownSec as a field, so a tick or a
 * number cannot be bound to a text box by mistake.
 */
const { check, list } = namedTableOf<Options>()
const text = (id: string, name: string, field: Exclude<keyof Options, `has${string}` | 'countdownSec'>): Row => ({
  kind: 'text',
  id,
  text: name,
  field,
})

/**
 * The looks are taken from packLooks, key as value and label as text, so a look added there is
 * offered here without a change.
 */
const general: readonly Row[] = [
  text('mpEventName', 'Nombre del Evento:', 'eventName'),
  list(
    'mpVisualTheme',
    'Estilo Visual:',
    'look',
    Object.entries(packLooks).map(([value, look]) => [value, look.label] as const),
    'ocean',
  ),
]

/** Each part of the meeting, with what it says. */
const parts: readonly (readonly [Row, ...Row[]])[] = [
  [
    check('mpIncCountdown', '⏱ Cuenta Regresiva', 'hasCountdown', true),
    text('mpTxtCountdown', 'Texto', 'countdownText'),
    {
      kind: 'number',
      id: 'mpCountdownSec',
      text: 'Segundos',
      field: 'countdownSec',
      range: [0, 1e6, 30],
      usual: 300,
      emptied: 300,
      // Whole seconds above zero, or else 300: 90.7 gives 90, while 0.5, -5 and something that is
      // not a number all end at 300.
      read: (typed) => Math.max(0, Math.trunc(typed)) || 300,
    },
  ],
  [
    check('mpIncWelcome', '👋 Placa Bienvenidos', 'hasWelcome', true),
    text('mpTxtWelcome', 'Título', 'welcomeText'),
    text('mpTxtWelcomeSub', 'Subtítulo', 'welcomeDetail'),
  ],
  [
    check('mpIncOffering', '💝 Diezmos y Ofrendas', 'hasOffering', true),
    text('mpTxtOffering', 'Título', 'offeringText'),
    text('mpTxtAlias', 'Alias', 'offeringAlias'),
  ],
  [
    check('mpIncClosing', '🙏 Placa de Cierre', 'hasClosing', true),
    text('mpTxtClosing', 'Título', 'closingText'),
    text('mpTxtClosingSub', 'Subtítulo', 'closingDetail'),
  ],
  [check('mpIncBg', '🌌 Fondo Adoración', 'hasBackgrounds', true)],
  [check('mpIncLogo', '🖼 Loop Logo Iglesia', 'hasLogo', true)],
]

/**
 * There is only drag, so every change takes this one path. The object itself never changes; it
 * assigns the module's options, which is why content must read them at drawing time.
 */
const writers = {
  drag(changes: Partial<Options>) {
    options = { ...options, ...changes }
    // draw is defined further down. That works because this runs on an edit, when the module has
    // long been loaded.
    draw()
  },
}

const close = () => hideModal(ID)

/**
 * Both sizes are finished before logo is assigned. If either fails, the earlier logo stays,
 * together with its name in the dialog.
 */
async function takeLogo([file]: File[]): Promise<void> {
  // Nothing chosen leaves the earlier logo in place.
  if (!file) return
  try {
    // Above a plate it is small, and each scene has a copy of its own.
    logo = { name: file.name, small: await reducedPicture(file, 1 / 3), large: await reducedPicture(file) }
    // Nothing else redraws the dialog after a file is read, so without this the new name would not
    // appear.
    draw()
  } catch {
    showAlert(`No se pudo leer la imagen "${file.name}".`)
  }
}

async function generate(): Promise<void> {
  // A name of only spaces becomes 'Reunión Especial'. The replacement goes into the pack and the
  // message, but not into the options, so the field keeps what was typed.
  const eventName = options.eventName.trim() || 'Reunión Especial'
  // Closed before the work starts, so the result is told in an alert and not in the dialog.
  close()
  const { count, isKept } = await generateMeetingPack({ ...options, eventName }, logo)
  // isKept decides between the two messages. When the pack was not stored, store.trouble is read
  // after the attempt and gives the reason.
  showAlert(
    isKept
      ? `✅ Paquete "${eventName}" creado con ${count} escenas en Biblioteca, Setlist y cargado en el Editor.`
      : `⚠️ El paquete todavía no está guardado. ${store.trouble}`,
  )
}

/**
 * A function, not a fixed template: a template made once would go on showing the first options and
 * logo.
 */
const content = () => html`
  <div class="meeting-pack">
    <header class="section-head">
      <h1 class="dialog-title">⛪ Generador de Paquete de Reunión</h1>
      <button class="btn quiet square" id="closeMeetingPackModalBtn" aria-label="Cerrar" @click=${close}>✕</button>
    </header>
    ${controls(general, options, writers)}
    ${parts.map((rows) => html`<fieldset>${controls(rows, options, writers)}</fieldset>`)}
    <div class="toolbar">
      ${fileButton({
        id: 'mpChurchLogoInput',
        text: '📂 Subir Logo PNG',
        title: 'Subir Logo PNG',
        accept: 'image/*',
        take: takeLogo,
      })}
      <span class="remark" id="mpChurchLogoName">${logo ? `✅ ${logo.name}` : 'Sin logo adicional'}</span>
    </div>
    <footer class="dialog-buttons">
      <button class="btn" id="cancelMeetingPackBtn" @click=${close}>Cancelar</button>
      <button class="btn btn-primary" id="generateMeetingPackConfirmBtn" @click=${pressOnce(generate)}>
        ${label('✨ Generar Paquete Completo')}
      </button>
    </footer>
  </div>
`

const draw = (): void => redrawModal(ID, content)

/** Opens what makes a whole meeting in one click. */
export const meetingPackButton = () => html`
  <button class="btn quiet small" id="openMeetingPackModalBtn" @click=${() => showModal(ID, content(), close)}>
    ${label('⛪ Paquete{ Reunión}')}
  </button>
`
