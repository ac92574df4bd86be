/*
 * Draws the card on which a church's name, schedules, font, palette and logo are edited. It keeps
 * no values of its own: the templates read the shared state when they are called, and the controls
 * hand changes to the ministry functions, so a new value shows once the card is drawn again.
 * Saving the profile to a file and reading it back are left to the two handlers of share-profile.
 */
import { html, type TemplateResult } from 'lit-html'
import { getAllAvailableFonts } from '#library/fonts'
import { editMinistry, keepLogo, takeLogo } from '#live/ministry/edit-ministry'
import { ZOLVA_FAVICON_DATA_URL } from '#model/basics/product'
import type { MinistryProfile } from '#model/ministry/ministry-records'
import { state } from '#state/state'
import { fileButton, textFileButton } from '#ui/controls/chosen-file'
import { colourField } from '#ui/controls/colour-field'
import { label } from '#ui/controls/label'
import { type Control, controls, type Writers } from '#ui/controls/rows'
import { showAlert } from '#ui/dialogs/messages'
import { sectionHead } from '#ui/frame/section-head'
import { exportProfile, readProfile } from './share-profile'

const texts: readonly Control<MinistryProfile>[] = [
  { kind: 'text', id: 'minChurchName', field: 'churchName', text: 'Nombre de la Iglesia / Ministerio:' },
  { kind: 'text', id: 'minSchedules', field: 'schedules', text: 'Días y Horarios de Reunión:', lines: 2 },
  {
    kind: 'list',
    id: 'minPreferredFont',
    field: 'preferredFont',
    text: 'Tipografía Preferida:',
    // A function, so the fonts are asked for when the list needs them and not when the module
    // loads. Each family serves as both members of its pair.
    options: () => getAllAvailableFonts().map((family) => [family, family] as const),
  },
]

/** Each letter counts; blanks around a text go when its field is left. */
const writers: Writers<MinistryProfile> = {
  drag: editMinistry,
  // drag passes a change on as typed; this one rebuilds it first, so { churchName: ' Luz ' } goes
  // out as { churchName: 'Luz' }. Each value must be a string, or trim throws: a control for
  // another kind of field needs its own writer.
  set: (changes) =>
    editMinistry(Object.fromEntries(Object.entries(changes).map(([field, text]) => [field, (text as string).trim()]))),
}

/** What a button that reads a picture does when the file is none. */
export const orTell =
  (take: (file: File) => Promise<void>) =>
  async ([file]: File[]): Promise<void> => {
    // An empty list leaves file undefined; then nothing is taken and no message appears.
    if (!file) return
    // The rejection ends here, so callers need no handler of their own for a picture that cannot
    // be read.
    await take(file).catch(() => showAlert(`No se pudo leer la imagen "${file.name}".`))
  }

/**
 * Without a logo the favicon stands in the preview only, state is left alone, and the button that
 * removes the logo is disabled.
 */
const logo = () => html`
  <div class="toolbar">
    <span class="church-logo">
      <img id="minLogoPreviewImg" src=${state.ministryLogoDataUrl || ZOLVA_FAVICON_DATA_URL} alt="Logo" />
    </span>
    ${fileButton({
      id: 'minLogoUploadInput',
      text: '📂 Cargar Logo PNG Transparente',
      title: 'Lo muestran "Ir a Logo", las placas y el Stream',
      accept: 'image/png,image/webp,image/svg+xml',
      take: orTell(takeLogo),
    })}
    <button
      class="btn quiet"
      id="minClearLogoBtn"
      ?disabled=${!state.ministryLogoDataUrl}
      @click=${() => void keepLogo('')}
    >
      Quitar Logo
    </button>
  </div>
`

/**
 * In the order of the palette: the index that finds a name here also says which colour is
 * replaced.
 */
const colourNames = ['Fondo Caja', 'Secundario', 'Acento/Borde', 'Texto']

function palette(): TemplateResult {
  const { palette: colours } = state.ministryInfo
  // with() gives a copy, so the array in state is not altered in place. paint(1)('#ff0000') sends
  // the whole palette with only its second colour replaced.
  const paint = (index: number) => (colour: string) => void editMinistry({ palette: colours.with(index, colour) })
  return html`
    <div class="toolbar" id="minPalettePickers" role="group" aria-label="Paleta Institucional">
      ${colours.map(
        (value, index) => html`
          <label class="named-colour">
            ${colourField({ title: colourNames[index] ?? '', value, drag: paint(index), set: paint(index) })}
            ${colourNames[index]}
          </label>
        `,
      )}
    </div>
  `
}

/** Who the church is. */
export const profileCard = (): TemplateResult => html`
  ${sectionHead('🏛 Datos Generales, Logo & Estilo')} ${controls(texts, state.ministryInfo, writers)}
  <h3>Paleta Institucional:</h3>
  ${palette()}
  <h3>Logo:</h3>
  ${logo()}
  <div class="toolbar profile-file">
    <button class="btn small" id="exportMinistryJsonBtn" @click=${exportProfile}>
      ${label('⬇ Exportar Info Iglesia (.json)')}
    </button>
    ${textFileButton({
      id: 'importMinistryJsonInput',
      text: '📂 Importar Info Iglesia',
      title: 'Importar Info Iglesia',
      look: 'btn small',
      accept: '.json,application/json',
      read: readProfile,
    })}
  </div>
`
