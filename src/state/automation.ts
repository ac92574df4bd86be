import type { AutomationEventName, AutomationMeta } from '#model/control/automation-records'

type Listener = (event: AutomationEventName, meta: AutomationMeta) => void

let listener: Listener | undefined

/** Whoever runs the operator's rules hears of every event. */
export function onAutomationEvent(rules: Listener): void {
  listener = rules
}

/** Tells what just happened on the desk, so that lights, cameras and other programs can follow. */
export const emitInternalEventForAutomation = (event: AutomationEventName, meta: AutomationMeta = {}): void =>
  listener?.(event, meta)
