/*
 * Builds the cards at the right of the editor, which edit what holds for the whole scene: palette,
 * master effects, texture and frame, and beside them the safe margins, which live outside the
 * scene. Tables of rows describe the sliders, lists and checks, and `controls` turns a table, the
 * present values and the writers into fields. Values are read from the state at each draw. Scene
 * changes go out through editScene or dragScene; margins are written to the state and announced
 * with raise. The caption and the last chosen picture are kept in this module, so they outlive a
 * change of scene.
 */
import { html, type TemplateResult } from 'lit-html'
import { loadLocalSystemFonts } from '#library/fonts'
import { reducedPicture } from '#library/reduced-picture'
import { dragScene, editScene } from '#live/editor/edit-scene'
import { noFrame } from '#model/scenes/blank-scene'
import { PALETTES } from '#model/scenes/palettes'
import type { ScenePreset, SceneVignette } from '#model/scenes/scene'
import { surprisePalette } from '#model/scenes/surprise-palette'
import { raise } from '#state/hub'
import { type State, state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { fileButton } from '#ui/controls/chosen-file'
import { colourField } from '#ui/controls/colour-field'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { type Control, controls, whatIsSet } from '#ui/controls/rows'
import { select } from '#ui/controls/select'

/** Fields that a new scene lacks are shown at their usual value. */
const newScene: ScenePreset = { id: '', name: '', layers: [] }

interface Card {
  /**
   * Must differ from card to card, as it becomes the key of the fold.
   */
  key: string
  title: string
  summary: string
  /**
   * Drawn after the fold and not inside its content; when left out, lit-html draws nothing there.
   */
  tools?: unknown
  isOpenAtFirst?: boolean
}

const card = ({ key, title, summary, tools, isOpenAtFirst = false }: Card, content: unknown) =>
  html`
    <div class="scene-card">
      ${fold({ key: `zolvavj_editor_${key}`, title, summary, isOpenAtFirst }, content)}
      ${tools}
    </div>
  `

const resetButton = (id: string, reset: () => void) => html`
  <button class="btn quiet small" id=${id} @click=${reset}>${label('↺ Reset')}</button>
`

/**
 * Falls back to an empty list, so an empty PALETTES gives no colour fields instead of an error at
 * load.
 */
const usualPalette = PALETTES[0]?.colors ?? []

function paletteCard(): TemplateResult {
  // A scene without these fields is shown with the usual palette and four colours, and nothing is
  // written until the operator changes something.
  const { palette = usualPalette, paletteCount = 4 } = state.editorScene
  // `with` returns a copy, so neither the scene's palette nor the shared usual one is changed in
  // place. The copy keeps the colours that are not shown: with a count of 2 and four colours,
  // changing index 1 leaves the third and fourth as they were, and they come back when the count
  // is raised.
  const setColour = (index: number) => (colour: string) => editScene({ palette: palette.with(index, colour) })
  return card(
    { key: 'palette', title: '🎨 Paleta Escena', summary: '', isOpenAtFirst: true },
    html`
      <div class="toolbar">
        ${select({
          id: 'paletteCountSelect',
          title: 'Cuántos colores usa la escena',
          options: [1, 2, 3, 4].map((count) => [count, `${count} Color${count > 1 ? 'es' : ''}`] as const),
          chosen: paletteCount,
          choose: (count) => editScene({ paletteCount: count }),
        })}
        <span class="scene-palette" id="masterPalettePickers">
          ${palette
            .slice(0, paletteCount)
            .map((value, index) =>
              colourField({ title: `Color ${index + 1}`, value, drag: setColour(index), set: setColour(index) }),
            )}
        </span>
        <button
          class="btn quiet square small"
          id="surprisePaletteBtn"
          title="Paleta sorpresa"
          @click=${() => editScene({ palette: surprisePalette() })}
        >
          ${label('🎲')}
        </button>
      </div>
    `,
  )
}

// biome-ignore format: it reads as a table
const masterRows: readonly Control<ScenePreset>[] = [
  { kind: 'slider', id: 'edSpeedSlider', shownId: 'edSpeedVal', text: 'Velocidad Global', field: 'speed', range: [0, 2.5, 0.05], usual: 1, unit: 'times' },
  { kind: 'slider', id: 'edGlowSlider', shownId: 'edGlowVal', text: 'Glow Aditivo', field: 'masterGlow', range: [0, 200, 5], usual: 0, unit: 'percent' },
  { kind: 'slider', id: 'edBlurSlider', shownId: 'edBlurVal', text: 'Blur General', field: 'masterBlur', range: [0, 20, 1], usual: 0, unit: 'px' },
  { kind: 'slider', id: 'edBrightSlider', shownId: 'edBrightVal', text: 'Brillo', field: 'masterBright', range: [50, 160, 2], usual: 100, unit: 'percent' },
  { kind: 'slider', id: 'edContrastSlider', shownId: 'edContrastVal', text: 'Contraste', field: 'masterContrast', range: [50, 160, 2], usual: 100, unit: 'percent' },
  { kind: 'slider', id: 'edSatSlider', shownId: 'edSatVal', text: 'Saturación', field: 'masterSat', range: [0, 200, 5], usual: 100, unit: 'percent' },
  { kind: 'slider', id: 'edDarkVigSlider', shownId: 'edDarkVigVal', text: 'Viñeta Oscura', field: 'darkVig', range: [0, 0.95, 0.05], usual: 0.3, unit: 'share' },
]

/**
 * Repeats the `usual` values of masterRows, and the two must be kept alike, or Reset would leave a
 * slider away from its usual place. The numbers are written into the scene; the fields are not
 * removed.
 */
const masterAsNew = {
  speed: 1,
  masterGlow: 0,
  masterBlur: 0,
  masterBright: 100,
  masterContrast: 100,
  masterSat: 100,
  darkVig: 0.3,
}

/**
 * Shared by the master and texture cards: running changes go to dragScene, settled ones to
 * editScene, and newScene is what the values are compared with.
 */
const sceneWriters = { drag: dragScene, set: editScene, asNew: newScene }

/**
 * The summary is worked out from the same rows and the same new scene as the controls, so a row
 * added to the table reaches both.
 */
const masterCard = () =>
  card(
    {
      key: 'master',
      title: '🎛 Master Escena{ (Post-Proceso)}',
      summary: whatIsSet(masterRows, state.editorScene, newScene),
      tools: resetButton('resetMasterBtn', () => editScene(masterAsNew)),
      isOpenAtFirst: true,
    },
    controls(masterRows, state.editorScene, sceneWriters),
  )

/**
 * Pairs of the stored value and the words shown for it. The list row and the card's summary both
 * read them.
 */
const textures = [
  ['none', 'Sin Textura Global'],
  ['film_grain', '🎞 Grano Fílmico / Sónico (Anillos)'],
  ['fine_noise', '✨ Ruido Digital Fino'],
  ['scanlines', '📺 Líneas CRT / Scanlines'],
  ['halftone', '⠿ Trama Puntos Halftone'],
  ['linen', '🧶 Lienzo / Papel Texturado'],
] as const

/**
 * A scene that has no texType counts as untextured, so amount, scale and animation stay hidden
 * until a texture is chosen.
 */
const hasTexture = ({ texType = 'none' }: Readonly<ScenePreset>) => texType !== 'none'

/** A texture that is chosen is seen. */
const incidence = (texType: string): Partial<ScenePreset> =>
  texType !== 'none' && !state.editorScene.texAmt ? { texAmt: 0.25 } : {}

// biome-ignore format: it reads as a table
const textureRows: readonly Control<ScenePreset>[] = [
  { kind: 'list', id: 'edTexTypeSelect', text: '', field: 'texType', options: textures, usual: 'none', along: incidence },
  { kind: 'slider', id: 'edTexAmtSlider', shownId: 'edTexAmtVal', text: 'Incidencia', field: 'texAmt', range: [0, 1, 0.05], usual: 0, unit: 'share', when: hasTexture },
  { kind: 'slider', id: 'edTexScaleSlider', shownId: 'edTexScaleVal', text: 'Escala Grano', field: 'texScale', range: [0.5, 3, 0.1], usual: 1, unit: (scale) => `${scale.toFixed(1)}x`, when: hasTexture },
  { kind: 'check', id: 'edTexAnimChk', text: 'Animar ruido cuadro a cuadro', field: 'texAnim', usual: true, when: hasTexture },
]

/**
 * Finds the words for a stored value; a value that is not in the list gives an empty summary and
 * no error.
 */
const nameIn = (options: readonly (readonly [string, string])[], value: string) =>
  options.find(([each]) => each === value)?.[1] ?? ''

/**
 * Reset also puts texAmt back to 0. The next texture chosen from the list therefore gets 0.25 from
 * `incidence`, while an amount already set above 0 is kept when one texture is swapped for
 * another.
 */
const textureCard = () =>
  card(
    {
      key: 'texture',
      title: '🪨 Textura Global{ (Noise / Grano)}',
      summary: nameIn(textures, state.editorScene.texType ?? 'none'),
      tools: resetButton('resetTexBtn', () => editScene({ texType: 'none', texAmt: 0, texScale: 1, texAnim: true })),
    },
    controls(textureRows, state.editorScene, sceneWriters),
  )

/**
 * The part from the first bracket on is cut from the card's summary, so 'Ninguna (Pantalla
 * Completa)' reads 'Ninguna' there but stays whole in the list.
 */
const frames = [
  ['none', 'Ninguna (Pantalla Completa)'],
  ['color_vignette', '🌑 Viñeta de Color Estándar'],
  ['png_frame', '🖼 Marco PNG Personalizado'],
  ['rounded', 'Bordes Redondeados'],
  ['super8', 'Película Super 8'],
  ['vhs', 'Cinta VHS'],
  ['polaroid', 'Polaroid Instantánea'],
  ['cinema', 'Cinemascope 2.39:1'],
  ['arch', 'Ventana Arco Catedral'],
  ['oval_lens', 'Óvalo / Lente'],
] as const

type Frame = SceneVignette
/**
 * A colour vignette passes this test and isFrame as well, so it shows its own four rows and the
 * four for scale, position and blur.
 */
const isColour = ({ type }: Readonly<Frame>) => type === 'color_vignette'
const isFrame = ({ type }: Readonly<Frame>) => type !== 'none'
/**
 * The stored types whose caption can be edited; a type added to `frames` has to be added here too
 * if it is to offer the text row.
 */
const hasCaption = ({ type = 'none' }: Readonly<Frame>) => ['polaroid', 'super8', 'vhs', 'cinema'].includes(type)

// biome-ignore format: it reads as a table
const frameRows: readonly Control<Frame>[] = [
  { kind: 'list', id: 'vignetteTypeSelect', text: '', field: 'type', options: frames, usual: 'none' },
  { kind: 'colour', id: 'vigColorInput', text: 'Color Viñeta', field: 'color', usual: '#000000', when: isColour },
  { kind: 'slider', id: 'vigFeatherSlider', shownId: 'vigFeatherVal', text: 'Fundido', field: 'feather', range: [0.05, 1, 0.05], usual: 0.55, unit: 'share', when: isColour },
  { kind: 'slider', id: 'vigAspectSlider', shownId: 'vigAspectVal', text: 'Óvalo', field: 'aspect', range: [0.5, 1.6, 0.05], usual: 1, unit: 'times', when: isColour },
  { kind: 'slider', id: 'vigOpacitySlider', shownId: 'vigOpacityVal', text: 'Opacidad', field: 'opacity', range: [0, 1, 0.05], usual: 0.85, unit: 'share', when: isColour },
  { kind: 'slider', id: 'vigScaleSlider', shownId: 'vigScaleVal', text: 'Escala / Radio', field: 'scale', range: [0.4, 1.5, 0.02], usual: 1, unit: 'times', when: isFrame },
  { kind: 'slider', id: 'vigXSlider', shownId: 'vigXVal', text: 'Posición X', field: 'x', range: [-400, 400, 5], usual: 0, when: isFrame },
  { kind: 'slider', id: 'vigYSlider', shownId: 'vigYVal', text: 'Posición Y', field: 'y', range: [-250, 250, 5], usual: 0, when: isFrame },
  { kind: 'slider', id: 'vigBlurSlider', shownId: 'vigBlurVal', text: 'Blur Marco', field: 'blur', range: [0, 25, 1], usual: 0, unit: 'px', when: isFrame },
  { kind: 'text', id: 'vigTextInput', text: 'Texto', field: 'text', when: hasCaption },
]

/** The operator's running caption: it stays when another scene is opened, and goes into each frame that is set. */
let caption = 'ADORACIÓN EN VIVO'
/** The picture that was last chosen serves each scene that gets a frame of one's own. */
let lastPicture: string | undefined

/**
 * Later spreads win: the blank frame fills the gaps, the scene's own vignette goes over it, and
 * the running caption replaces whatever text the scene holds. A scene without a vignette adds
 * nothing in the middle.
 */
const shownFrame = (): Frame => ({ ...noFrame(), ...state.editorScene.vignette, text: caption })

/**
 * The way by which the rows and the chosen file change the frame. It brings the two remembered
 * values up to date and then writes a whole frame, so fields that the change doesn't name keep
 * their shown value.
 */
function editFrame(changes: Partial<Frame>): void {
  // `??` and not `||`, so that an emptied text field really clears the caption. This has to come
  // before shownFrame, which reads the caption.
  caption = changes.text ?? caption
  lastPicture = changes.pictureUrl ?? lastPicture
  const frame = { ...shownFrame(), ...changes }
  // Fills a gap and no more: a picture that came with the change or is already in the scene stays.
  // If none was chosen so far, the field remains undefined.
  if (frame.type === 'png_frame') frame.pictureUrl ??= lastPicture
  editScene({ vignette: frame })
}

async function takeFramePicture(file: File): Promise<void> {
  try {
    // Choosing a file also switches the frame type, so the picture shows at once. The picture is
    // awaited before editFrame runs, so one that can't be read leaves the frame, the caption and
    // the remembered picture untouched.
    editFrame({ type: 'png_frame', pictureUrl: await reducedPicture(file) })
  } catch {
    showStatusHint(`⚠️ No se pudo abrir "${file.name}".`)
  }
}

/**
 * Reset writes a blank frame past editFrame, so the caption and the last picture survive it. The
 * rows get editFrame as their one writer, and the present caption counts as new, so it isn't taken
 * for a setting of this scene.
 */
const frameCard = () =>
  card(
    {
      key: 'frame',
      title: '🎞 Marco / Viñeta{ Video}',
      summary: nameIn(frames, state.editorScene.vignette?.type ?? 'none').replace(/ \(.*/, ''),
      tools: resetButton('resetVigBtn', () => editScene({ vignette: noFrame() })),
    },
    [
      controls(frameRows, shownFrame(), { drag: editFrame, asNew: { ...noFrame(), text: caption } }),
      fileButton({
        id: 'vigPngInput',
        text: '📂 Subir PNG Marco',
        title: '',
        look: 'btn quiet small',
        accept: 'image/png,image/webp',
        // Choosing no file gives undefined and does nothing. The promise can be dropped, because
        // takeFramePicture handles a failed reading itself.
        take: ([file]) => file && void takeFramePicture(file),
      }),
    ],
  )

/**
 * Taken from State, so the rows and the writer follow its fields when they change.
 */
type Margins = State['safeMargins']

const marginRows: readonly Control<Margins>[] = [
  { kind: 'check', id: 'showSafeGuidesChk', text: 'Guías', field: 'showGuides' },
  {
    kind: 'slider',
    id: 'safeMarginXSlider',
    shownId: 'safeMarginXVal',
    text: 'Margen Horiz. (X)',
    field: 'x',
    range: [0, 25, 1],
    usual: 10,
    unit: 'percent',
  },
  {
    kind: 'slider',
    id: 'safeMarginYSlider',
    shownId: 'safeMarginYVal',
    text: 'Margen Vert. (Y)',
    field: 'y',
    range: [0, 25, 1],
    usual: 10,
    unit: 'percent',
  },
]

/**
 * Puts a new object in place of the old one, with the unnamed fields carried over. As the margins
 * belong to the state and not to the scene, editScene is not involved and the redraw has to be
 * raised here.
 */
function setMargins(changes: Partial<Margins>): void {
  state.safeMargins = { ...state.safeMargins, ...changes }
  raise('editor')
}

/**
 * The label tells whether fonts are loaded: an empty list invites to load them, 12 fonts read '✅
 * 12 PC'. A further press calls the loader again.
 */
const fontsButton = () => html`
  <button class="btn quiet small" id="loadLocalFontsGlobalBtn" @click=${loadLocalSystemFonts}>
    ${label(state.localSystemFonts.length > 0 ? `✅ ${state.localSystemFonts.length} PC` : '🔤 Fuentes PC')}
  </button>
`

/**
 * The summary shows the margins while the card is folded: guides on with x 10 and y 5 give 'Guías
 * · 10% · 5%', guides off just the two numbers.
 */
function marginsCard(): TemplateResult {
  const { x, y, showGuides } = state.safeMargins
  return card(
    {
      key: 'margins',
      title: '📐 Márgenes{ & Fuentes PC}',
      summary: `${showGuides ? 'Guías · ' : ''}${x}% · ${y}%`,
      tools: fontsButton(),
    },
    controls(marginRows, state.safeMargins, { drag: setMargins }),
  )
}

/** What belongs to the whole scene. */
export const sceneInspector = () => [paletteCard(), masterCard(), textureCard(), frameCard(), marginsCard()]
