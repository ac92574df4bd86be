/*
 * Reads chosen song files into one pending batch, asks in a modal how to cut the slides and treat
 * duplicates, and then imports the batch. `take` fills `waiting`, the radio buttons write the two
 * mode variables, and confirming hands all of these to `importSongs`. The library type is fixed
 * when the files are chosen and is not looked up again at the confirm. Cancelling goes through
 * `drop`, which forgets the batch, so nothing is left to import.
 */
import { html, nothing } from 'lit-html'
import { type CutMode, importSongs, readSongFiles } from '#library/songs/import/import-songs'
import type { ImportedSong } from '#library/songs/import/imported-song'
import { type DuplicateMode, findDuplicates } from '#library/songs/import/merge-songs'
import { libraryOf } from '#library/songs/song-library'
import { followImport } from '#live/worship/edit-song'
import type { SongType } from '#model/songs/worship-records'
import { showStatusHint } from '#state/status-hint'
import { fileButton } from '#ui/controls/chosen-file'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { hideModal, showModal } from '#ui/dialogs/modal'
import './import-dialog.css'
import { shownType } from './shown-songs'

const ID = 'holyricsImportOptionsModal'
const MOST_NAMES = 12

interface Batch {
  type: SongType
  items: ImportedSong[]
  duplicates: ImportedSong[]
  /** The files that bring nothing. */
  empty: string[]
}

/**
 * Set from the opening of the dialog until `drop`; undefined means that there is nothing to
 * import.
 */
let waiting: Batch | undefined
let cutMode: CutMode = 'original'
/**
 * This choice carries over to the next import until the page is loaded again, while `take` sets
 * the cut mode anew for each batch.
 */
let duplicateMode: DuplicateMode = 'overwrite'

function drop(): void {
  waiting = undefined
  hideModal(ID)
}

async function finalizePendingHolyricsImport(): Promise<void> {
  // Must be read before `drop` clears it. A second click while the import is running finds
  // `waiting` undefined and stops at the check below.
  const batch = waiting
  drop()
  if (!batch) return
  const { written, added, updated, skipped, isKept } = await importSongs(
    batch.type,
    batch.items,
    cutMode,
    duplicateMode,
  )
  // Needs the songs that were written, so it has to wait for the import to end.
  followImport(batch.type, written)
  const head = isKept ? '✅ Importación finalizada:' : NOT_KEPT
  const counts = [`• Nuevas agregadas: ${added}`, `• Actualizadas / Sobrescritas: ${updated}`]
  showAlert([head, ...counts, ...(skipped > 0 ? [`• Omitidas: ${skipped}`] : [])].join('\n'))
}

/**
 * A choice goes straight into the module variable without a redraw, because the browser itself
 * unticks the other radios of the same `name`.
 */
const option = <V extends string>(name: string, value: V, chosen: V, choose: (value: V) => void, text: unknown) => html`
  <label class="import-option">
    <input type="radio" name=${name} value=${value} .checked=${value === chosen} @change=${() => choose(value)} />
    <span>${text}</span>
  </label>
`

const duplicateOption = (value: DuplicateMode, text: string) =>
  option('holyricsImpDupMode', value, duplicateMode, (chosen) => (duplicateMode = chosen), text)

const cutOption = (value: CutMode, text: string, note: string) =>
  option('holyricsImpCutMode', value, cutMode, (chosen) => (cutMode = chosen), html`${text}<small>${note}</small>`)

/**
 * With 15 names, the first 12 are joined and "(+3 más)" follows; with 12 or fewer nothing is
 * added.
 */
const firstOf = (names: readonly string[]) =>
  names.slice(0, MOST_NAMES).join(' · ') + (names.length > MOST_NAMES ? ` (+${names.length - MOST_NAMES} más)` : '')

/**
 * Without duplicates the question is left out, and `duplicateMode` still goes to `importSongs`
 * with its last value.
 */
function duplicatesBlock({ type, duplicates }: Batch) {
  if (duplicates.length === 0) return nothing
  return html`
    <fieldset id="holyricsImpDupWrap">
      <legend id="holyricsImpDupTitle">
        ⚠️ ${duplicates.length} ${type === 'text' ? 'texto(s)' : 'canción(es)'} ya existe(n) en tu base de datos. ¿Qué
        querés hacer?
      </legend>
      <p id="holyricsImpDupNames">${firstOf(duplicates.map(({ title }) => title))}</p>
      ${duplicateOption('overwrite', '🔄 Sobrescribir / Actualizar las existentes con la nueva versión')}
      ${duplicateOption('rename', '📝 Mantener ambas (renombrar la nueva como "(Copia)")')}
      ${duplicateOption('skip', '⏭ Omitir las repetidas (importar únicamente las nuevas)')}
    </fieldset>
  `
}

const content = (batch: Batch) => html`
  <div class="import-options">
    <header class="section-head">
      <h1 class="dialog-title">📂 Opciones de Importación</h1>
      <button class="btn quiet square" id="closeHolyricsImpModalBtn" aria-label="Cerrar" @click=${drop}>✕</button>
    </header>
    <p id="holyricsImpSummaryText">
      Se encontraron <b>${batch.items.length} ${batch.type === 'text' ? 'textos' : 'canciones'}</b> listas para importar a
      tu biblioteca.
    </p>
    ${
      batch.empty.length > 0
        ? html`<p id="holyricsImpEmptyNames">⚠️ Vacíos, dañados o sin letra: ${firstOf(batch.empty)}</p>`
        : nothing
    }
    ${duplicatesBlock(batch)}
    <fieldset>
      <legend>¿CÓMO QUERÉS IMPORTAR LAS DIAPOSITIVAS?</legend>
      ${cutOption(
        'original',
        'Mantener cortes originales del archivo',
        'Ideal para bases exportadas de Holyrics o Zolva VJ que ya están armadas slide por slide.',
      )}
      ${cutOption(
        'smart_short',
        '✂️ Dividir estrofas largas en Slides Cortos inteligentes',
        'Ideal para archivos .txt o letras con estrofas largas: corta respetando cada frase sin partir versos a la mitad.',
      )}
    </fieldset>
    <footer class="dialog-buttons">
      <button class="btn" id="cancelHolyricsImpModalBtn" @click=${drop}>Cancelar</button>
      <button class="btn btn-primary" id="confirmHolyricsImpModalBtn" @click=${finalizePendingHolyricsImport}>
        ✅ Importar Ahora
      </button>
    </footer>
  </div>
`

async function take(files: File[]): Promise<void> {
  const type = shownType()
  if (files.length > 1) showStatusHint(`📂 Leyendo ${files.length} archivos…`)
  // A failed read is logged and treated like files without songs, so it ends in the alert below
  // and leaves `waiting` alone.
  const { songs: items, empty } = await readSongFiles(files, type).catch((error) => {
    console.error('The files cannot be read:', error)
    return { songs: [], empty: [] }
  })
  if (items.length === 0) {
    showAlert('No se encontraron canciones o textos válidos en el archivo seleccionado.')
    return
  }
  // One .txt file is enough to preselect the smart cut for the whole batch: "base.json" with
  // "letra.TXT" gives 'smart_short', "base.json" alone 'original'. It has to be set before
  // `content` is drawn, which reads it for the ticked radio.
  cutMode = files.some(({ name }) => /\.txt$/i.test(name)) ? 'smart_short' : 'original'
  waiting = { type, items, duplicates: findDuplicates(libraryOf(type), items), empty }
  // With the focus on the confirm button, Enter imports with the preselected options.
  showModal(ID, content(waiting), drop).querySelector<HTMLElement>('#confirmHolyricsImpModalBtn')?.focus()
}

/**
 * The `accept` list only filters the file picker; whether a file brings songs is found out by
 * `readSongFiles`.
 */
export const importButton = fileButton({
  id: 'importHolyricsInput',
  text: '📂 Importar',
  title: 'Importar base de canciones del Ministerio (.json Holyrics / Zolva VJ, .xml OpenLyrics, .txt, .csv)',
  look: 'btn small',
  accept: '.json,.xml,.txt,.csv,.orod,.cho,.pro',
  isForMany: true,
  take,
})
