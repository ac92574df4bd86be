/*
 * Lists the functions in state.midiMappings, each with its learning buttons and a button that
 * tries it out, under a heading with a button that resets the bindings. It only builds the
 * template from the present state, so it has to be called again to show a newly learned key or
 * note.
 */
import { html } from 'lit-html'
import { resetBindings } from '#control/learning'
import { executeExternalTrigger } from '#control/verbs'
import type { MidiMapping } from '#model/control/control-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label, signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { sectionHead } from '#ui/frame/section-head'
import { bindingButtons } from './bindings'

/**
 * A mapping carries its own key and note, so it is passed whole as the binding, and its id is what
 * gets learned. The trial runs the mapping's action through executeExternalTrigger without any
 * MIDI message.
 */
const row = (mapping: MidiMapping) => html`
  <li class="binding">
    <span class="binding-name" title=${mapping.label}>${label(mapping.label)}</span>
    ${bindingButtons(mapping.id, mapping, ['--', '--'])}
    <button
      class="btn quiet square small"
      title="Probar disparo"
      aria-label="Probar disparo: ${mapping.label}"
      @click=${pressOnce(() => executeExternalTrigger(pressedHere(), mapping.action))}
    >
      ▶
    </button>
  </li>
`

/** The desk's main functions, each with its key and MIDI note. */
export const mappingsCard = () => html`
  ${sectionHead(
    '🎛 Funciones principales',
    html`
      <button class="btn quiet small" id="resetMidiDefaultsBtn" @click=${pressOnce(resetBindings)}>
        ${signed('↺', 'Restaurar Atajos')}
      </button>
    `,
  )}
  <ul class="list" id="midiMappingsList">${state.midiMappings.map(row)}</ul>
  <p class="remark">
    Los disparos MIDI de Slide Siguiente / Anterior funcionan en segundo plano incluso mientras editás otra canción,
    buscás citas bíblicas o armás presets.
  </p>
`
