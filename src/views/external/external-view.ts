/*
 * Lays out the view for outside control and fills it. A fixed skeleton of empty sections is
 * rendered once, then each section is given its own content, most of them with the topics that
 * redraw them. Two tabs switch between the incoming and the outgoing side, and the chosen one is
 * kept in this module.
 */
import { html, render } from 'lit-html'
import { findMidiOutputs } from '#control/midi/outputs'
import { raise } from '#state/hub'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountTabs } from '#ui/frame/tabs'
import { mountCueTable } from './inputs/cue-table'
import { mappingsCard } from './inputs/mappings-card'
import { midiCard } from './inputs/midi-card'
import { serverCard } from './inputs/server-card'
import { mountQuickStrip } from './outputs/quick-strip'
import { ruleList, rulesBar } from './outputs/rules'
import { outputSettings, sentCard } from './outputs/settings-card'
import './external.css'

/**
 * The ids are the link to the mounting code below: sections are looked up by them and the tabs
 * name their panes by them. Renaming one means changing both places.
 */
const layout = html`
  <div class="external-head" id="externalTabs"></div>
  <div class="external-pane" id="extSubInputsWrap">
    <div class="external-column">
      <section id="serverCard"></section>
      <section id="midiCard"></section>
    </div>
    <section class="external-column" id="mappingsCard"></section>
    <section class="external-main" id="cueTable"></section>
  </div>
  <div class="external-pane" id="extSubOutputsWrap">
    <div class="external-column">
      <section id="outputSettings"></section>
      <section id="sentCard"></section>
    </div>
    <div class="external-main">
      ${rulesBar}
      <section id="quickStrip"></section>
      <section id="extAutomationRulesList"></section>
    </div>
  </div>
`

/**
 * Kept outside the mounting function, so the choice does not depend on one mounting.
 */
let shown: 'in' | 'out' = 'in'

/** Who drives the desk from outside, and what the desk tells others. */
export function mountExternalView(root: HTMLElement): void {
  // Has to come first, because all the lookups below need these elements on the page.
  render(layout, root)
  mountTabs(element('externalTabs'), {
    name: 'Control Externo',
    attribute: 'data-ext-sub',
    tabs: [
      {
        value: 'in',
        label: '📥 1. Entradas{ (Recibir MIDI / OSC / Companion)}',
        panes: ['extSubInputsWrap'],
      },
      {
        value: 'out',
        label: '📤 2. Salida de Cues{ & Acciones Paralelas (Iluminación, OBS, MIDI Out, OSC, HTTP & WS)}',
        panes: ['extSubOutputsWrap'],
      },
    ],
    // A function, so the tabs can ask for the current value and are not tied to the one at
    // mounting.
    shown: () => shown,
    choose(tab: typeof shown) {
      // Set before 'view' is raised, so that whatever redraws on it already finds the new tab.
      shown = tab
      raise('view')
      // Outputs are looked for when the outgoing tab is chosen, not at mounting. The search is not
      // awaited, so the tab changes at once.
      if (tab === 'out') void findMidiOutputs()
    },
  })
  keepDrawn(element('serverCard'), 'control', serverCard)
  keepDrawn(element('midiCard'), 'midi', midiCard)
  keepDrawn(element('mappingsCard'), 'control', mappingsCard)
  mountCueTable(element('cueTable'))
  // Redrawn on 'midi' as well as 'control', while the sent cues beside it follow a topic of their
  // own.
  keepDrawn(element('outputSettings'), ['control', 'midi'], outputSettings)
  keepDrawn(element('sentCard'), 'sentCues', sentCard)
  mountQuickStrip(element('quickStrip'))
  // 'view' is among its topics, so changing the tab redraws the rules too.
  keepDrawn(element('extAutomationRulesList'), ['control', 'view'], ruleList)
}
