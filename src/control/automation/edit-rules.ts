import { jsonFile } from '#library/json-file'
import { uniqueStamp } from '#model/basics/chance'
import { isRecord } from '#model/basics/plain-data'
import { type AutomationRule, type ExternalOutputConfig, newRule } from '#model/control/automation-records'
import { readAutomationRules, readOutputSettings } from '#model/control/read-control'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import type { Cue } from '../cues/cue'

function saveExtOutState(): void {
  save('extOutputConfig', 'extAutomationRules')
  raise('control')
}

function setRules(rules: AutomationRule[]): void {
  state.extAutomationRules = rules
  saveExtOutState()
}

/** By its place in the list: rules of a file may share an id. */
export const editRule = (place: number, changes: Partial<AutomationRule>): void =>
  setRules(state.extAutomationRules.map((rule, index) => (index === place ? { ...rule, ...changes } : rule)))

export const deleteRule = (place: number): void =>
  setRules(state.extAutomationRules.filter((_, index) => index !== place))

export function editOutputSettings(changes: Partial<ExternalOutputConfig>): void {
  state.extOutputConfig = { ...state.extOutputConfig, ...changes }
  saveExtOutState()
}

/** Puts a new rule before all others. */
export function addRule(about: Partial<AutomationRule> = {}): void {
  const { extAutomationRules: rules, extOutputConfig } = state
  const name = `⚡ Nuevo Cue Paralelo #${rules.length + 1}`
  setRules([{ ...newRule(`rule_${uniqueStamp()}`, extOutputConfig), name, ...about }, ...rules])
}

export const addRuleFor = ({ name, outTrigger, filterName }: Cue): void =>
  addRule({ name: `Cue → ${name.slice(0, 28)}`, trigger: outTrigger, filterText: filterName || name })

/** The rules and settings as a file for another machine. */
export const exportedRules = (): File =>
  jsonFile('zolvavj_cues_automatizacion', {
    type: 'ZOLVAVJ_AUTOMATION_RULES_V50',
    extOutputConfig: state.extOutputConfig,
    extAutomationRules: state.extAutomationRules,
  })

/** Takes over what such a file has, and answers how many rules there are now. What is no JSON throws. */
export function importRules(text: string): number {
  const file: unknown = JSON.parse(text)
  const { extOutputConfig, extAutomationRules } = isRecord(file) ? file : {}
  state.extOutputConfig = { ...state.extOutputConfig, ...readOutputSettings(extOutputConfig) }
  setRules(readAutomationRules(extAutomationRules) ?? state.extAutomationRules)
  return state.extAutomationRules.length
}
