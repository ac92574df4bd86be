/*
 * Draws the settings of one screen: its place in the current view, bus, links, lock, blending,
 * scaler and layers. Each control writes a small set of changed fields by the screen's id, through
 * editScreen or, for the blending numbers, editScreenLightly. Places are stored as fractions of
 * the master picture and shown in its pixels, so the fields convert both ways. Fields absent from
 * a screen get their defaults where they are read, and the two views have separate places and
 * locks.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addBus } from '#live/screens/buses'
import { blendOverlaps, deleteScreen, editScreen, editScreenLightly } from '#live/screens/edit-screens'
import { clamp } from '#model/arithmetic'
import type { OutputScreen } from '#model/output-records'
import { busName } from '#model/screens/buses'
import { isLocked, lockOf } from '#model/screens/places'
import { getEffectiveProgramScene } from '#model/shown-state'
import { masterSize } from '#outputs/master-size'
import { tagOf } from '#outputs/screen-slices'
import { state } from '#state/state'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { fold } from '#ui/fold'
import { label } from '#ui/label'
import { numberField } from '#ui/number-field'
import { copyLinkButton, ndiButton } from '#ui/output-link'

/**
 * Marks the last entry of the bus list. chooseBus catches it, so it is not stored as the tag of a
 * screen.
 */
const NEW_BUS = '__NEW_BUS__'

/**
 * An existing bus is stored at once. For a new one the name is asked for, and the screen changes
 * only if a usable name comes back.
 */
async function chooseBus(screen: OutputScreen, select: HTMLSelectElement): Promise<void> {
  const { value } = select
  if (value !== NEW_BUS) {
    editScreen(screen.id, { tag: value })
    return
  }
  // Put back before the question is asked: if it is called off, nothing is edited, and the list
  // would otherwise go on showing the entry for a new bus.
  select.value = tagOf(screen)
  const tag = busName(await zolvaPromptModal('Nombre del nuevo Bus para esta pantalla:', 'LOBBY'))
  if (!tag) return
  // The bus enters the list before the screen refers to it.
  addBus(tag)
  editScreen(screen.id, { tag })
}

/** A screen may listen to a bus that is no longer in the list. */
const busSelect = (screen: OutputScreen) => html`
  <select
    class="field small"
    title="Bus de esta pantalla"
    @change=${({ target }: Event) => chooseBus(screen, target as HTMLSelectElement)}
  >
    ${[...new Set([...state.SCREEN_TAGS, tagOf(screen)])].map(
      (tag) => html`<option value=${tag} .selected=${tag === tagOf(screen)}>Bus: ${tag}</option>`,
    )}
    <option value=${NEW_BUS}>+ Crear Bus...</option>
  </select>
`

/**
 * The keys are the values of state.setupViewMode, so a further view needs an entry here.
 */
const locks = {
  output: {
    on: '🔒 {Output Bloq.}',
    off: '🔓 {Lock Output}',
    title: 'Bloquea mover/editar esta pantalla SOLO en el Mapa de Recorte Output',
  },
  stage: {
    on: '🔒 {Previo Bloq.}',
    off: '🔓 {Lock Previo}',
    title: 'Bloquea mover/editar esta pantalla SOLO en la Vista Previa de Escenario',
  },
}

/**
 * Shows and switches the lock of the current view only. lockOf names the field to write, so
 * locking the output leaves the stage free, and the other way round.
 */
function lockButton(screen: OutputScreen) {
  const { on, off, title } = locks[state.setupViewMode]
  const locked = isLocked(screen, state.setupViewMode)
  return html`
    <button
      class=${classMap({ btn: true, small: true, quiet: !locked, active: locked })}
      title=${title}
      aria-pressed=${locked}
      @click=${() => editScreen(screen.id, { [lockOf(state.setupViewMode)]: !locked })}
    >
      ${label(locked ? on : off)}
    </button>
  `
}

/** The slice in pixels of the master picture. Typed numbers are not held against each other: a slice may reach past the edge. */
function sliceFields({ id, x, y, w, h, lockOutput }: OutputScreen) {
  const [masterWidth, masterHeight] = masterSize(state)
  // The value shown is rounded to whole pixels, but the stored fraction changes only when a number
  // is typed. An x of 0.25 on a master 1920 wide shows 480.
  const field = (text: string, name: 'x' | 'y' | 'w' | 'h', part: number, whole: number, least: number) =>
    numberField({
      text,
      value: Math.round(part * whole),
      step: 1,
      disabled: lockOutput,
      // Typed pixels become a fraction again and are held between least and 1: at 1920 wide, 960
      // gives 0.5 and 3000 gives 1.
      set: (pixels) => editScreen(id, { [name]: clamp(pixels / whole, least, 1) }),
    })
  // A slice may begin at 0 but not shrink below 0.05 of the master, which is 96 pixels of 1920.
  // This also keeps width and height from becoming 0.
  return html`
    ${field('Recorte X', 'x', x, masterWidth, 0)} ${field('Recorte Y', 'y', y, masterHeight, 0)}
    ${field('Ancho px', 'w', w, masterWidth, 0.05)} ${field('Alto px', 'h', h, masterHeight, 0.05)}
  `
}

/**
 * Until a stage place is stored, the screen stands where its slice lies, as stageX and stageY fall
 * back to x and y. Typing Vista X stores only stageX, so from then on that axis no longer follows
 * the slice while the other still does.
 */
function stageFields({ id, x, y, stageX = x, stageY = y, stageScale = 1, stageRot = 0, lockStage }: OutputScreen) {
  const [masterWidth, masterHeight] = masterSize(state)
  const field = (text: string, value: number, step: number, change: (typed: number) => Partial<OutputScreen>) =>
    numberField({ text, value, step, disabled: lockStage, set: (typed) => editScreen(id, change(typed)) })
  // Unlike the slice, the place is not clamped, so a screen may stand partly or wholly outside the
  // picture. Only the scale has a floor, 0.2.
  return html`
    ${field('Vista X', Math.round(stageX * masterWidth), 1, (typed) => ({ stageX: typed / masterWidth }))}
    ${field('Vista Y', Math.round(stageY * masterHeight), 1, (typed) => ({ stageY: typed / masterHeight }))}
    ${field('Escala', stageScale, 0.1, (typed) => ({ stageScale: Math.max(0.2, typed) }))}
    ${field('Rotación°', stageRot, 5, (typed) => ({ stageRot: typed }))}
  `
}

/**
 * These four are stored just as typed, without conversion to fractions of the master. They are
 * held by the output lock, like the slice.
 */
function scalerFold({ id, outScaleX = 1, outScaleY = 1, outOffsetX = 0, outRot = 0, lockOutput }: OutputScreen) {
  const field = (
    text: string,
    name: 'outScaleX' | 'outScaleY' | 'outOffsetX' | 'outRot',
    value: number,
    step: number,
  ) => numberField({ text, value, step, disabled: lockOutput, set: (typed) => editScreen(id, { [name]: typed }) })
  // Compared after the defaults are filled in, so a screen that never had these fields counts as
  // unchanged.
  const isPlain = outScaleX === 1 && outScaleY === 1 && outOffsetX === 0 && outRot === 0
  return fold(
    {
      key: 'zolvavj_setup_scaler',
      title: 'Escalador{ interno de salida}',
      summary: isPlain ? 'sin cambios' : 'con cambios',
    },
    html`
      <div class="four-fields">
        ${field('Estirar X', 'outScaleX', outScaleX, 0.05)} ${field('Estirar Y', 'outScaleY', outScaleY, 0.05)}
        ${field('Despl. X', 'outOffsetX', outOffsetX, 5)} ${field('Rotar Out°', 'outRot', outRot, 90)}
      </div>
    `,
  )
}

function blendFold(screen: OutputScreen) {
  const { id, blendGamma, showBlendGuide = false } = screen
  // The texts serve twice: whole as the names of the fields, and cut to three letters in the
  // summary.
  const sides = [
    ['Izq %', 'blendLeft'],
    ['Der %', 'blendRight'],
    ['Arr %', 'blendTop'],
    ['Abj %', 'blendBottom'],
  ] as const
  // A side that is absent or 0 drops out. With 12 on the left and 5 at the top the summary reads
  // "Izq 12% · Arr 5%"; with none left the joined text is empty and the fallback shows.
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
        <label class="check">
          <input
            type="checkbox"
            .checked=${showBlendGuide}
            @change=${() => editScreen(id, { showBlendGuide: !showBlendGuide })}
          />
          Guía Costura
        </label>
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

function layersFold({ id, enabledLayers = {} }: OutputScreen) {
  // The list follows the scene that is in effect on the program, so it changes with that scene.
  // Ticking a layer copies the other entries along, including those of layers not in this scene.
  const { layers } = getEffectiveProgramScene(state)
  // Only an explicit false hides a layer. One without an entry is shown, so layers added later
  // appear on each screen until they are unticked.
  const hidden = layers.filter((layer) => enabledLayers[layer.id] === false).length
  return fold(
    {
      key: 'zolvavj_setup_layers',
      title: 'Capas{ individuales en esta pantalla}',
      summary: hidden > 0 ? `sin ${hidden}` : 'todas',
    },
    layers.map(
      (layer) => html`
        <label class="check">
          <input
            type="checkbox"
            .checked=${enabledLayers[layer.id] !== false}
            @change=${({ target }: Event) =>
              editScreen(id, { enabledLayers: { ...enabledLayers, [layer.id]: (target as HTMLInputElement).checked } })}
          />
          ${layer.name}
        </label>
      `,
    ),
  )
}

/** All that can be set of a screen in the view on show. */
export const screenDetails = (screen: OutputScreen) => html`
  <div class="screen-details">
    <div class="four-fields">${state.setupViewMode === 'output' ? sliceFields(screen) : stageFields(screen)}</div>
    <div class="screen-tools">
      ${busSelect(screen)} ${copyLinkButton(`screen/${screen.id}`, true)} ${ndiButton(`screen/${screen.id}`, true)}
      ${lockButton(screen)}
      <button
        class="btn quiet square small"
        title=${screen.lockOutput ? 'Desbloqueá Output para borrar' : 'Eliminar pantalla'}
        aria-label="Eliminar pantalla"
        ?disabled=${screen.lockOutput}
        @click=${() => deleteScreen(screen.id)}
      >
        ✕
      </button>
    </div>
    ${blendFold(screen)}
    <div class="rare-folds">
      ${state.setupViewMode === 'output' ? scalerFold(screen) : nothing} ${layersFold(screen)}
    </div>
  </div>
`
