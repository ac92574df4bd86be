/*
 * Builds the panel that edits the chosen overlay: its name and menu, then folds for place, box and
 * picture, then the text lines. inspector finds the overlay and its plate once per drawing and
 * passes both down. The parts read their values from these two, and the writes made here go
 * through changePreset with the overlay's id and a function that works out the changed overlay.
 */
import { html, nothing } from 'lit-html'
import { placeBlock } from '#layers/plates/place-block'
import { reducedPicture } from '#library/reduced-picture'
import { changePreset } from '#live/editor/change-preset'
import {
  deleteOverlay,
  duplicateOverlay,
  editOverlayLayers,
  getOrEnsureSelectedOverlayScene,
} from '#live/editor/edit-overlay'
import type { Layer } from '#model/scenes/layer'
import { getPrimaryPlacaLayerOfOverlay, withPlate } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'
import { choice } from '#ui/controls/choice'
import { fileButton } from '#ui/controls/chosen-file'
import { fold } from '#ui/controls/fold'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { control, controls, whatIsSet } from '#ui/controls/rows'
import { textTo, typed } from '#ui/controls/typed'
import { askToDelete, showAlert } from '#ui/dialogs/messages'
import { paletteRow } from './palette'
import * as rows from './rows'
import { textLines } from './text-lines'
import { newPlate, ofPlate } from './writers'

/**
 * Only the id comes from the drawn preset. The change is laid over the overlay that changePreset
 * hands in; building on the drawn one would write back whatever its other fields held at that
 * time.
 */
const setPlate = ({ id }: ScenePreset, changes: Partial<Layer>) =>
  void changePreset(id, (overlay) => withPlate(overlay, changes))

/**
 * The overlay is the one the menu was drawn for, so choosing another while the question stands
 * open does not alter which one is deleted.
 */
async function askToDeleteOverlay(overlay: ScenePreset): Promise<void> {
  if (await askToDelete(`¿Eliminar el Overlay "${overlay.name}"?`)) deleteOverlay(overlay)
}

/**
 * Clearing the field gives the name 'Overlay', so the row in the list keeps a label. A name of
 * blanks alone counts as a name here.
 */
const rename = ({ id }: ScenePreset, name: string) =>
  void changePreset(id, (overlay) => ({ ...overlay, name: name || 'Overlay' }))

const head = (overlay: ScenePreset) => html`
  <div class="toolbar overlay-head">
    <input
      class="field small"
      id="ovStudioNameInput"
      aria-label="Nombre del Overlay"
      autocomplete="off"
      .value=${typed(overlay.name)}
      @input=${textTo((text) => rename(overlay, text))}
    />
    <button
      class="btn small square"
      id="ovStudioDupBtn"
      title="Duplicar este Overlay"
      aria-label="Duplicar este Overlay"
      @click=${pressOnce(() => duplicateOverlay(overlay))}
    >
      ⧉
    </button>
    ${menu(
      { id: 'ovStudioMenu', title: 'Ajustes avanzados y eliminar' },
      html`
        ${menuItem({
          id: 'ovStudioOpenAdvancedBtn',
          text: '🔧 Ajustes Multicapa Avanzados',
          title: 'Abrir este Overlay en el editor multicapa avanzado',
          act: () => editOverlayLayers(overlay),
        })}
        ${menuItem({
          id: 'ovStudioDeleteBtn',
          text: '🗑 Eliminar',
          title: 'Eliminar este Overlay',
          act: () => askToDeleteOverlay(overlay),
          isDestructive: true,
        })}
      `,
    )}
  </div>
`

/** Where the whole block can be put at once. */
const places = {
  top: [0, -215],
  center: [0, 0],
  lower: [0, 205],
  bot_left: [-310, 205],
  bot_right: [310, 205],
} as const
type Place = keyof typeof places

function quickPlaces(overlay: ScenePreset, plate: Layer) {
  // Missing offsets count as 0, so a plate without them is compared as one that stands at 0, 0.
  const { blockOffX = 0, blockOffY = 0 } = plate
  // The same function finds the chosen place and works out where a click puts the block, so a
  // click writes just the offsets by which its button is recognised afterwards.
  const placed = placeBlock(plate, ...masterSize(state))
  return choice<Place | undefined>({
    name: 'Posición',
    attribute: 'data-ov-qpos',
    alternatives: [
      ['top', '⬆ {Superior}'],
      ['center', '⏺ {Centro}'],
      ['lower', '⬇ {Zócalo Inf.}'],
      ['bot_left', '↙ {Inf. Izq.}'],
      ['bot_right', '↘ {Inf. Der.}'],
    ],
    chosen: (Object.keys(places) as Place[]).find((each) => {
      // No name of a place is stored on the plate; the choice is found by working out each place
      // again. The comparison uses the result of placeBlock, not the table, since the two may
      // differ. Both offsets must match exactly: a block that was moved elsewhere leaves no button
      // chosen, and if two places gave the same offsets, the first key would win.
      const place = placed(places[each])
      return place.blockOffX === blockOffX && place.blockOffY === blockOffY
    }),
    // A call without a value puts the block in the centre.
    choose: (chosen = 'center') => setPlate(overlay, placed(places[chosen])),
  })
}

const general = (overlay: ScenePreset, plate: Layer) =>
  fold(
    {
      key: 'zolvavj_overlay_place',
      title: '🎨 1. Paleta{ General}, Posición & Movimiento',
      summary: whatIsSet(rows.place, plate, newPlate),
      // In a low window the texts come first.
      isOpenAtFirst: innerHeight >= 900,
    },
    html`
      ${paletteRow(overlay)} ${quickPlaces(overlay, plate)} ${controls(rows.place, plate, ofPlate(overlay))}
    `,
  )

const box = (overlay: ScenePreset, plate: Layer) => {
  const writers = ofPlate(overlay)
  // Only an explicit false means no box. A plate that lacks the field counts as having one, so
  // this must not become a test for truth.
  const isOn = plate.blockBoxEnabled !== false
  // Switching the box off hides its settings but leaves them in the page, and the summary then
  // says 'sin fondo' instead of listing measures that have no effect. The angle is hidden in the
  // same way while there is no gradient.
  return fold(
    {
      key: 'zolvavj_overlay_box',
      title: '📦 2. Fondo / Placa, Borde & Glow',
      summary: isOn ? whatIsSet([rows.boxMode, ...rows.boxMeasures], plate, newPlate) : 'sin fondo',
    },
    html`
      ${control(rows.boxSwitch, plate, writers)}
      <div class="sheet" id="ovBoxSettingsBody" ?hidden=${!isOn}>
        ${control(rows.boxMode, plate, writers)}
        <div class="toolbar">${controls(rows.boxColours, plate, writers)}</div>
        <div id="ovBoxGradAngleRow" ?hidden=${!plate.blockBoxGrad}>${control(rows.gradientAngle, plate, writers)}</div>
        ${controls(rows.boxMeasures, plate, writers)}
      </div>
    `,
  )
}

/** It stands beside the texts and never fills more than a third of the height. */
const LARGEST = 1 / 3

/**
 * The picture and its switch are written in one change, after the file has been reduced, so the
 * plate is not switched to a picture that is still being read. Another overlay may be chosen by
 * then; the one passed in still gets the picture.
 */
async function takePicture(overlay: ScenePreset, [file]: File[]): Promise<void> {
  if (!file) return
  try {
    setPlate(overlay, { qrDataUrl: await reducedPicture(file, LARGEST), showQr: true })
  } catch {
    // When reading fails, setPlate has not been reached and the plate keeps the picture it had.
    showAlert(`No se pudo leer la imagen "${file.name}".`)
  }
}

/**
 * The switch and the picture are separate fields. Switched on without data, the summary says 'sin
 * imagen todavía'; switched off, it says 'ninguna' even if data is stored. The ✕ button resets
 * both at once.
 */
const picture = (overlay: ScenePreset, plate: Layer) => {
  const writers = ofPlate(overlay)
  return fold(
    {
      key: 'zolvavj_overlay_picture',
      title: '🖼 3. Imagen / Logo / Ícono / QR',
      summary: plate.showQr ? (plate.qrDataUrl ? 'activa' : 'sin imagen todavía') : 'ninguna',
    },
    html`
      <div class="toolbar">
        ${control(rows.pictureSwitch, plate, writers)}
        ${fileButton({
          id: 'ovStudioQrFileInput',
          text: '📂 Subir Img',
          title: 'Subir cualquier imagen PNG, Logo transparente, flyer o código QR',
          look: 'btn small',
          accept: 'image/*',
          take: (files) => void takePicture(overlay, files),
        })}
        <button
          class="btn quiet small square"
          id="ovStudioClearImgBtn"
          title="Quitar imagen subida"
          aria-label="Quitar imagen subida"
          @click=${() => setPlate(overlay, { qrDataUrl: '', showQr: false })}
        >
          ✕
        </button>
      </div>
      <div class="sheet" id="ovImgSettingsBody" ?hidden=${!plate.showQr}>
        ${controls(rows.picture, plate, writers)}
      </div>
    `,
  )
}

/** All that can be set of the chosen overlay but its form on the stream. */
export function inspector() {
  const overlay = getOrEnsureSelectedOverlayScene()
  const plate = overlay && getPrimaryPlacaLayerOfOverlay(overlay)
  // Without an overlay there is no plate either, so this one test covers both, and all parts below
  // can rely on having the two.
  if (!plate) return nothing
  return html`
    ${head(overlay)}
    <div class="sheet">
      ${general(overlay, plate)} ${box(overlay, plate)} ${picture(overlay, plate)} ${textLines(overlay)}
    </div>
  `
}
