import { clamp } from '#model/basics/arithmetic'
import type { AutomationEventName, AutomationMeta, AutomationRule } from '#model/control/automation-records'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { state } from '#state/state'
import { executeSingleAutomationRule } from './send'

/** Milliseconds: with more a timer would run out at once. */
const LONGEST_DELAY = 2 ** 31 - 1

const isAbout = ({ filterText }: AutomationRule, name: string) =>
  name.toLowerCase().includes((filterText ?? '').trim().toLowerCase())

/** A delayed cue goes out as its rule stands by then. */
function sendLater(rule: AutomationRule, delay: number, meta: AutomationMeta): void {
  setTimeout(() => {
    const now = state.extAutomationRules.find(({ id }) => id === rule.id) ?? rule
    void executeSingleAutomationRule(now, meta)
  }, delay)
}

function follow(event: AutomationEventName, meta: AutomationMeta): void {
  if (state.extOutputConfig.enabled === false) return
  for (const rule of state.extAutomationRules) {
    if (!rule.enabled || rule.trigger !== event || !isAbout(rule, meta.name ?? '')) continue
    const delay = clamp(Number.parseInt(String(rule.delayMs), 10) || 0, 0, LONGEST_DELAY)
    if (delay > 0) sendLater(rule, delay, meta)
    else void executeSingleAutomationRule(rule, meta)
  }
}

/** Sends the operator's cues when something happens on the desk. */
export const followRules = (): void => onAutomationEvent(follow)

/** In the second console, which sends none of its own. What the main one does for it that one tells by itself. */
export const tellRules = (): void => onAutomationEvent((event, meta) => actions.tellEvent?.(event, meta))
