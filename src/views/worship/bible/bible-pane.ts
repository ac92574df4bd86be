/*
 * Lays out the Bible pane and ties its changing parts to the state. The template is fixed and
 * holds empty containers; mountBible finds them by their ids and hands each one to the code that
 * fills it, so the template has to be in the document before mountBible runs.
 */
import { html } from 'lit-html'
import { importBibleFiles } from '#library/bible/install'
import { getOrderedBibleBooksInDb } from '#library/bible/verse-table'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { fileButton } from '#ui/controls/chosen-file'
import { menu, menuItem } from '#ui/controls/menu'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import './bible.css'
import { openCatalogue } from './catalogue-dialog'
import { amount, askToReplace, importedMessage } from './install-messages'
import { joinedVerses } from './joined-verses'
import { keepEntryTrue, quickEntry } from './quick-entry'
import { verseLength } from './verse-length'
import { mountVerseList } from './verse-list'
import { versionsBar } from './versions-bar'

/**
 * The alert waits for the import to end, because its text is made from the awaited result.
 */
const importFiles = async (files: File[]) => showAlert(importedMessage(await importBibleFiles(files, askToReplace)))

/**
 * Passed on as a function and not as a finished text, so both figures are read anew at each call.
 */
const count = () =>
  `📚 Base local: ${amount(state.bibleDb.length)} versículos · ${getOrderedBibleBooksInDb().length} libros`

export const biblePane = html`
  <div class="toolbar" id="bibleVersionPillsContainer"></div>
  ${quickEntry}
  <div class="toolbar" id="bibleBreadcrumbBar"></div>
  <ul class="list" id="bibleVersesList"></ul>
  <div id="verseLength" title="Divide automáticamente los versículos bíblicos largos en varias diapositivas al superar esta cantidad de caracteres"></div>
  <div class="toolbar bible-foot">
    <div id="joinedVerses"></div>
    ${menu(
      { id: 'bibleMenu', title: 'Más de la Biblia', look: 'btn quiet square small' },
      html`
        ${menuItem({
          id: 'openGithubBibleModalBtn',
          text: '🔍 Buscar Web',
          title: 'Buscar archivos XML/JSON en repositorios públicos de GitHub o pegar un enlace externo propio',
          act: openCatalogue,
        })}
        ${fileButton({
          id: 'importBibleJsonInput',
          text: '📂 XML/JSON',
          title: 'Importar archivos locales XML / JSON',
          look: 'row-button',
          accept: '.xml,.json,.xmm',
          isForMany: true,
          take: importFiles,
        })}
        <p id="bibleDbCountBadge"></p>
        <p>Acepta Zefania XML (estándar Holyrics) y JSON</p>
      `,
    )}
  </div>
`

export function mountBible(): void {
  keepEntryTrue()
  // The names say which changes concern a part. One that comes to read other state needs the name
  // of that state here too, or it would go on showing old values.
  keepDrawn(element('bibleVersionPillsContainer'), ['bible', 'worship'], versionsBar)
  keepDrawn(element('bibleDbCountBadge'), 'bible', count)
  keepDrawn(element('joinedVerses'), 'bible', joinedVerses)
  keepDrawn(element('verseLength'), ['bible', 'worship'], verseLength)
  mountVerseList(element('bibleBreadcrumbBar'), element('bibleVersesList'))
  // Comes last, when the parts above are registered and can answer to it.
  raise('bible')
}
