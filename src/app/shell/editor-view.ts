/*
 * Builds the editor view: a head with tabs, and a workspace with places for each studio at the
 * side, in the centre and below the monitors. The table `studios` ties a tab to its ids, its mount
 * function and what stands beside the program. Choosing a tab writes it to the state and raises
 * `view`, and on that topic a studio is mounted the first time it is seen. The places must be in
 * the page by then, as they are looked up by id.
 */
import { html, render } from 'lit-html'
import { comingScene } from '#live/switcher/take'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { creatorButton } from '#ui/controls/packs-button'
import { element } from '#ui/frame/element'
import { mountTabs } from '#ui/frame/tabs'
import { mountWorkspace, type WorkspacePlaces } from '#ui/frame/workspace'
import { mountSceneEditor } from '#views/editor/editor'
import { mountOverlaysStudio } from '#views/overlays-studio/overlays-studio'
import { mountStreamStudio } from '#views/stream-studio/stream-studio'
import { mountTextStudio } from '#views/text-studio/text-studio'
import { editorMonitors } from './editor-monitors'
import './editor-view.css'

type StudioTab = typeof state.activeEditorMainSubTab

interface Studio {
  tab: StudioTab
  label: string
  /** Begins the ids of its places. */
  id: string
  /** Fills its places when it is first shown. */
  mount: (places: WorkspacePlaces) => void
  /** What the monitor beside the program shows. */
  beside: 'preview' | 'stream'
  /** Whether the take stands below the monitors. Where edits go out by themselves it would send something else. */
  hasTake?: boolean
}

/** The tabs of the editor view, from the left. */
const studios: readonly Studio[] = [
  {
    tab: 'fondos',
    label: '🌌 Fondos',
    id: 'editorSubFondosWrap',
    mount: mountSceneEditor,
    beside: 'preview',
    hasTake: true,
  },
  {
    tab: 'texto_temas',
    label: '🔤 Estilos de Texto',
    id: 'editorSubTextoTemasWrap',
    mount: mountTextStudio,
    beside: 'stream',
  },
  {
    tab: 'salida_stream',
    label: '📡 Salida Stream',
    id: 'editorSubSalidaStreamWrap',
    mount: mountStreamStudio,
    beside: 'stream',
  },
  {
    tab: 'overlays',
    label: '💬 Overlays',
    id: 'editorSubOverlaysWrap',
    mount: mountOverlaysStudio,
    beside: 'stream',
  },
]

/**
 * A tab that no studio has falls back to the first one. The cast holds as long as the list is not
 * empty.
 */
const openStudio = () => (studios.find(({ tab }) => tab === state.activeEditorMainSubTab) ?? studios[0]) as Studio

/**
 * The part ends the id: "Side" gives `editorSubFondosWrapSide` for the first studio, and the empty
 * part gives the bare id for the centre. `mountOpenStudio` and the panes of the tabs build the
 * same ids, so all three must change together.
 */
const places = (part: 'Side' | '' | 'Below') =>
  studios.map(({ id }) => html`<section class="studio-place" id=${id + part}></section>`)

/**
 * Studios are not taken out again, so each is mounted at most once and is only shown or hidden
 * afterwards.
 */
const mounted = new Set<Studio>()

function mountOpenStudio(): void {
  const studio = openStudio()
  // While another view is open nothing is mounted; the `view` topic brings the studio here again
  // later.
  if (state.activeView !== 'editor' || mounted.has(studio)) return
  // Noted before mounting, so that a `view` raised from within `mount` cannot mount it twice.
  mounted.add(studio)
  const { id, mount } = studio
  mount({ side: element(`${id}Side`), centre: element(id), below: element(`${id}Below`) })
}

const layout = html`
  <nav class="toolbar editor-head">
    <div id="editorTabs"></div>
    <span class="remark long">
      Configuración visual rápida: <b>Estilos de Texto</b>, <b>Salida Stream</b>, <b>Overlays</b>
    </span>
    ${creatorButton('edTopOpenOnlineCreatorBtn')}
  </nav>
  <div id="editorWorkspace"></div>
`

/** The scene editor and the studios, in tabs around one stage column. */
export function mountEditorView(root: HTMLElement): void {
  render(layout, root)
  mountWorkspace(element('editorWorkspace'), {
    side: html`${places('Side')}`,
    centre: html`${places('')}`,
    stage: {
      id: 'editorStagePanel',
      resizerId: 'editorResizer',
      width: { key: 'zolvavj_editor_stage_w', least: 300, most: 780, mostStored: 780 },
      monitors: editorMonitors(() => openStudio().beside),
      take: { view: 'editor', prefix: 'editorTake', coming: comingScene },
      below: html`${places('Below')}`,
    },
  })
  // `editorTakePlace` is among the panes only where `hasTake` is set, which is the first tab
  // alone.
  mountTabs(element('editorTabs'), {
    name: 'Estudio',
    attribute: 'data-ed-sub',
    tabs: studios.map(({ tab, label, id, hasTake }) => ({
      value: tab,
      label,
      panes: [id, `${id}Side`, `${id}Below`, ...(hasTake ? ['editorTakePlace'] : [])],
    })),
    shown: () => openStudio().tab,
    choose(tab: StudioTab) {
      state.activeEditorMainSubTab = tab
      // Raised after the state is written, because `mountOpenStudio` reads the tab from there.
      raise('view')
    },
  })
  on('view', mountOpenStudio)
  // Called once by hand too, as the editor may already be the open view.
  mountOpenStudio()
}
