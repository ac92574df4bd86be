/*
 * Draws every automation rule as a card with its trigger, target, delay, protocol and the fields
 * of that protocol, and the bar that adds, exports and imports rules. Cards keep nothing
 * themselves: each input calls editRule with the rule's place in state.extAutomationRules, and the
 * next drawing reads the result from there. The kind of fields comes from a table keyed by
 * protocol, so a new protocol needs an entry both in that table and in the list of choices.
 */
import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addRule, deleteRule, editRule, exportedRules, importRules } from '#control/automation/edit-rules'
import { executeSingleAutomationRule } from '#control/automation/send'
import { reasonOf } from '#model/basics/reason-of'
import type { AutomationRule } from '#model/control/automation-records'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { textFileButton } from '#ui/controls/chosen-file'
import { label, signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'
import { sectionHead } from '#ui/frame/section-head'
import { emptyState } from '#ui/lists/empty-state'
import { isElsewhere } from '../main-alone'
import { type Field, ruleChoice, ruleField } from './rule-fields'
import { allTargets, type Targets, targetSelect } from './target-select'
import { AUTOMATION_TRIGGER_OPTIONS } from './triggers'

/**
 * The first part of each pair is stored on the rule and picks its entry in settings; the second is
 * only shown.
 */
const protocols = [
  ['osc', '📡 OSC UDP'],
  ['midi', '🎹 MIDI Out'],
  ['http', '🌐 HTTP REST'],
  ['ws', '🔌 WebSocket / OBS'],
] as const

/**
 * Serves only as the placeholder of the message field: it is neither stored nor filled in by this
 * card.
 */
const example =
  '{"op":6,"d":{"requestType":"SetCurrentProgramScene","requestId":"1","requestData":{"sceneName":"Camaras"}}}'

/** What a cue of each kind is made of. */
const settings: Record<AutomationRule['protocol'], (place: number, rule: AutomationRule) => TemplateResult> = {
  // Host and port show the common output settings as placeholders. While the rule leaves them
  // empty the user sees which values those are, and they change along with the settings.
  osc(place, rule) {
    const { oscHost, oscPort } = state.extOutputConfig
    const fields: Field[] = [
      { field: 'oscHost', title: 'IP destino OSC', placeholder: oscHost || '127.0.0.1', look: 'host' },
      { field: 'oscPort', title: 'Puerto UDP OSC', placeholder: oscPort || 8000, look: 'port' },
      { field: 'oscAddress', title: 'Dirección OSC', placeholder: '/cue/1', look: 'wide' },
      { field: 'oscArg', title: 'Valor. {name} es el nombre del ítem', placeholder: 'Sin valor' },
    ]
    // An emptied field is stored as empty text, and its placeholder comes back into view.
    return html`${fields.map((field) => ruleField(place, rule, field))}`
  },
  // The ranges are those of MIDI itself: channels are counted from 1 to 16, numbers and values go
  // from 0 to 127. Text typed by hand is still passed to editRule as it stands, as min and max on
  // an input do not stop typing.
  midi: (place, rule) => html`
    ${ruleChoice(place, rule, 'midiType', 'Tipo de mensaje', [
      ['note', '🎹 Note On'],
      ['cc', '🎛 Control CC'],
    ])}
    <label>Canal: ${ruleField(place, rule, { field: 'midiCh', title: 'Canal', placeholder: 1, look: 'port', range: [1, 16] })}</label>
    <label>
      Nota/CC: ${ruleField(place, rule, { field: 'midiNum', title: 'Nota o controlador', placeholder: 60, look: 'port', range: [0, 127] })}
    </label>
    <label>
      Valor/Vel: ${ruleField(place, rule, { field: 'midiVal', title: 'Valor o fuerza', placeholder: 127, look: 'port', range: [0, 127] })}
    </label>
  `,
  // The body field is drawn for GET as well, so switching the method hides nothing that was typed.
  http: (place, rule) => html`
    ${ruleChoice(place, rule, 'httpMethod', 'Método', [
      ['GET', 'GET'],
      ['POST', 'POST'],
    ])}
    ${ruleField(place, rule, { field: 'httpUrl', title: 'Dirección. {name} es el nombre del ítem', placeholder: 'http://IP:PUERTO/endpoint', look: 'wide' })}
    ${ruleField(place, rule, { field: 'httpBody', title: 'Cuerpo del POST. {name} es el nombre del ítem', placeholder: 'Body JSON opcional (POST)', look: 'wide' })}
  `,
  // One field is enough, because the address of the socket belongs to the common output settings
  // and not to the rule.
  ws: (place, rule) =>
    ruleField(place, rule, {
      field: 'wsPayload',
      title: 'Mensaje. {name} es el nombre del ítem',
      placeholder: example,
      look: 'wide',
    }),
}

/**
 * place must be the index of the rule in the state, as edits and deletion go by it and not by an
 * id. A protocol that settings does not know is drawn with the OSC fields, so the card still
 * appears. The trial button sends this one rule directly with "TestManual" as the item's name,
 * without waiting for its trigger, and is disabled on the second console.
 */
const card = (rule: AutomationRule, place: number, targets: Targets) => html`
  <article class=${classMap({ rule: true, off: !rule.enabled })}>
    <div class="rule-line">
      ${check({
        text: '',
        title: 'Activar / Desactivar esta regla automática',
        isOn: rule.enabled,
        set: (enabled) => editRule(place, { enabled }),
      })}
      ${ruleField(place, rule, { field: 'name', title: 'Nombre de la regla', placeholder: 'Regla', look: 'wide name' })}
      <button
        class="btn small"
        ?disabled=${isElsewhere()}
        title="Disparar ahora mismo este Cue de salida para probar conexión"
        @click=${() => executeSingleAutomationRule(rule, { name: 'TestManual' })}
      >
        ${signed('▶', 'Probar Cue')}
      </button>
      <button
        class="btn quiet square small"
        title="Eliminar regla"
        aria-label="Eliminar regla"
        @click=${pressOnce(() => deleteRule(place))}
      >
        ✕
      </button>
    </div>
    <div class="rule-line">
      ${ruleChoice(place, rule, 'trigger', 'Cuándo disparar en Zolva VJ', AUTOMATION_TRIGGER_OPTIONS)}
      ${targetSelect(rule.filterText ?? '', targets, (filterText) => editRule(place, { filterText }))}
      <label>
        ⏱
        ${ruleField(place, rule, { field: 'delayMs', title: 'Retardo en milisegundos antes de enviar el cue', placeholder: 0, look: 'port', range: [0, 30_000, 100] })}
        ms
      </label>
    </div>
    <div class="rule-line">
      ${ruleChoice(place, rule, 'protocol', 'Protocolo de salida', protocols)}
      ${(settings[rule.protocol] ?? settings.osc)(place, rule)}
    </div>
  </article>
`

/**
 * Shared by the button and the text for an empty list, so that the hint names the button exactly
 * as it is labelled.
 */
const newRuleLabel = '＋ Nueva Regla Paralela'

/**
 * The targets are gathered once per drawing and handed to every card, so ten rules do not collect
 * the same songs and files ten times. With no rules they are not gathered at all.
 */
export function ruleList() {
  const rules = state.extAutomationRules
  if (rules.length === 0)
    return emptyState(`No hay reglas creadas. Pulsá "${newRuleLabel}" arriba para automatizar luces, OBS o MIDI Out.`)
  const targets = allTargets()
  return rules.map((rule, place) => card(rule, place, targets))
}

/**
 * importRules returns how many rules it took, which goes into the message. Text it cannot use
 * makes it throw, and the reason is shown instead.
 */
function read(text: string): void {
  try {
    showAlert(`✅ ${importRules(text)} reglas de automatización importadas.`)
  } catch (error) {
    showAlert(`Archivo JSON inválido: ${reasonOf(error)}`)
  }
}

/**
 * Built once when the module loads, which works because nothing in it depends on the state.
 * Anything that changes would need a function here, as ruleList is.
 */
export const rulesBar = sectionHead(
  '⚡ Reglas',
  html`
    <button class="btn small" id="addExtAutomationRuleBtn" @click=${pressOnce(() => addRule())}>${label(newRuleLabel)}</button>
    <button class="btn quiet small" id="exportExtRulesBtn" @click=${() => download(exportedRules())}>
      ${label('⬇ Exportar{ Cues}')}
    </button>
    ${textFileButton({
      id: 'importExtRulesInput',
      text: '📂 Importar',
      title: 'Reglas de un archivo, en lugar de estas',
      look: 'btn quiet small',
      accept: '.json',
      read,
    })}
  `,
)
