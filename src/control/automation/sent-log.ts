import { createLog } from '../log'

/** What went out to other programs. */
export const sentCues = createLog<{ protocolTag: string; summary: string; ok: boolean }>('sentCues', 50)

export const appendExtOutLog = (protocolTag: string, summary: string, ok = true): void =>
  sentCues.add({ protocolTag, summary, ok })
